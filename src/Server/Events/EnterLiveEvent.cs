/*
 * Starts the player's run in the current event for its entry price.
 */
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class EnterLiveEvent() : EventOperation<SimpleRequest, SimpleResponse>(Handlers.EnterLiveEvent)
{
    protected override SimpleResponse? Change(SimpleRequest request, Player player, LiveEventState run)
    {
        if (!run.CanEnter(player.Now) || !player.Pay(run.EntryPrice))
            return null;

        // From now on the calendar cannot replace the run until its chest is claimed.
        run.isActive = true;
        run.enterenceCount++;
        return Success;
    }
}
