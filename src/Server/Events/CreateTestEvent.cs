using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>An event for this player alone. When it is over the calendar holds again.</summary>
internal sealed class CreateTestEvent() : PlayerOperation<LiveEventSettings, SimpleResponse>(Handlers.CreateLiveEventForTest)
{
    protected override bool IsCheat => true;

    protected override SimpleResponse? Answer(LiveEventSettings request, Player player, Transaction transaction)
    {
        if (request.maxProgress < 1 || request.maxFails < 1 || request.chestRewards.Count == 0)
            return null;

        LiveEvents.Replace(player, request);
        LiveEvents.Tell(player);
        return Success;
    }
}
