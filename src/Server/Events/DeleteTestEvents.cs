using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Back to the calendar's event, as if the player had never entered it.</summary>
internal sealed class DeleteTestEvents() : PlayerOperation<SimpleRequest, SimpleResponse>(Handlers.DeleteLiveEventsForTest)
{
    protected override bool IsCheat => true;

    protected override SimpleResponse Answer(SimpleRequest request, Player player, Transaction transaction)
    {
        LiveEvents.Replace(player, LiveEvents.Running(player));
        LiveEvents.Tell(player);
        return Success;
    }
}
