/*
 * Sells an extra life for the player's current event run.
 */
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class BuyExtraLife() : EventOperation<SimpleRequest, SimpleResponse>(Handlers.BuyLiveEventExtraLife)
{
    protected override SimpleResponse? Change(SimpleRequest request, Player player, LiveEventState run)
    {
        // Payment comes last, so a run that cannot take the life costs nothing.
        if (!run.CanBuyExtraLife(player.Now) || !player.Pay(run.ExtraLifePrice))
            return null;

        run.hasExtraLife = true;
        return Success;
    }
}
