using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class FindBattle() : PlayerOperation<FindBattleRequest, FindBattleResponse>(Handlers.FindBattle)
{
    protected override FindBattleResponse Answer(FindBattleRequest request, Player player, Transaction transaction) =>
        transaction.Server.MatchMaker.Enter(player, request.wizardType);
}
