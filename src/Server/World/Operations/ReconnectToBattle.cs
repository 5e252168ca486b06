using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class ReconnectToBattle()
    : PlayerOperation<ReconnectToBattleRequest, SimpleResponse>(Handlers.ReconnectToBattle)
{
    protected override SimpleResponse? Answer(ReconnectToBattleRequest request, Player player, Transaction transaction)
    {
        // After the login, bots may have replaced the battle.
        if (transaction.Server.Battles.ParticipantIn(request.battleId, player.Id) is not { Battle: { HasEnded: false } battle })
            return null;
        transaction.Server.Battles.SendTicket(player, battle.Info);
        return Success;
    }
}
