using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class ReconnectToBattle() : PlayerOperation<ReconnectToBattleRequest, SimpleResponse>(MessageCodeZL.RECONNECT_TO_BATTLE)
{
    protected override SimpleResponse? Answer(ReconnectToBattleRequest request, Player player, GameServer server)
    {
        if (server.Battles.ActiveBattleOf(player.Id) is not { } battle || battle.Info.id != request.battleId)
            return null;
        server.Battles.SendTicket(player, battle);
        return Success;
    }
}
