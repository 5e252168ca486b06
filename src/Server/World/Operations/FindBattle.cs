using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class FindBattle() : PlayerOperation<FindBattleRequest, FindBattleResponse>(MessageCodeZL.FIND_BATTLE)
{
    protected override FindBattleResponse Answer(FindBattleRequest request, Player player, Transaction transaction) =>
        transaction.Server.MatchMaker.Enter(player, request.wizardType);
}
