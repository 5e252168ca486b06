using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Returns the player to the calendar's event, in which the player starts from the beginning.</summary>
internal sealed class DeleteTestEvents() : PlayerOperation<SimpleRequest, SimpleResponse>(Handlers.DeleteLiveEventsForTest)
{
    public override bool IsCheat => true;

    protected override SimpleResponse Answer(SimpleRequest request, Player player, Transaction transaction)
    {
        LiveEvents.Replace(player, LiveEvents.Running(player));
        LiveEvents.Tell(player);
        return Success;
    }
}
