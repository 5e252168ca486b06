using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class ReconnectToBattle()
    : PlayerOperation<ReconnectToBattleRequest, SimpleResponse>(Handlers.ReconnectToBattle)
{
    protected override SimpleResponse? Answer(ReconnectToBattleRequest request, Player player, Transaction transaction)
    {
        if (transaction.Server.Battles.ActiveBattleOf(player.Id) is not { } battle || battle.Info.id != request.battleId)
            return null;
        transaction.Server.Battles.SendTicket(player, battle.Info);
        return Success;
    }
}
