using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Creates an event for this player alone. After it ends, the calendar applies again.</summary>
internal sealed class CreateTestEvent() : PlayerOperation<LiveEventSettings, SimpleResponse>(Handlers.CreateLiveEventForTest)
{
    public override bool IsCheat => true;

    protected override SimpleResponse? Answer(LiveEventSettings request, Player player, Transaction transaction)
    {
        if (request.maxProgress < 1 || request.maxFails < 1 || request.chestRewards.Count == 0)
            return null;

        LiveEvents.Replace(player, request);
        LiveEvents.Tell(player);
        return Success;
    }
}
