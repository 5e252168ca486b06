using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class CancelBattle() : PlayerOperation<CancelBattleRequest, SimpleResponse>(Handlers.CancelBattle)
{
    protected override SimpleResponse? Answer(CancelBattleRequest request, Player player, Transaction transaction) =>
        transaction.Server.MatchMaker.Leave(player) ? Success : null;
}
