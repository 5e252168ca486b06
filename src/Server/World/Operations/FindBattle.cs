using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class FindBattle() : PlayerOperation<FindBattleRequest, FindBattleResponse>(MessageCodeZL.FIND_BATTLE)
{
    protected override FindBattleResponse Answer(FindBattleRequest request, Player player, GameServer server)
    {
        if (server.Battles.ActiveBattleOf(player.Id) is { } battle)
        {
            server.Battles.SendTicket(player, battle);
            return new FindBattleResponse { status = BattleStatus.AlreadyInBattle };
        }
        server.MatchMaker.Enter(player, request.wizardType);
        return new FindBattleResponse { status = BattleStatus.WaitingForBattle };
    }
}
