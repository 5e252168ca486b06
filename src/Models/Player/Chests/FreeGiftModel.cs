using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>The gift that becomes available at fixed intervals. A limited number of unclaimed gifts accumulates.</summary>
public class FreeGiftModel : BaseWizardModel<FreeGiftModel>
{
    /// <summary>Its arguments are <see cref="RewardsEventArgs"/>.</summary>
    public static readonly EventType ClaimedFreeGift = EventManager.CreateEventType();
    public static readonly EventType ClaimFreeGiftFailed = EventManager.CreateEventType();

    public ServerTime NextFreeGiftRestockTimestamp { get; private set; }
    public bool IsClaiming { get; private set; }

    /// <summary>Negative once a gift is available.</summary>
    public TimeSpan RemainingTime => TimeUntil(NextFreeGiftRestockTimestamp);
    public TimeSpan RemainingTimeSyncFree => TimeOnDeviceUntil(NextFreeGiftRestockTimestamp);
    public bool CanClaim => IsLoggedIn && !IsClaiming && RemainingTime < TimeSpan.Zero;
    public int NumStacked => Settings.NumStacked(NextFreeGiftRestockTimestamp, Game.Clock.CurrentTime);
    public int MaxStacked => Settings.MaxStacked;

    private static Battle.FreeGiftSettings Settings => Game.Settings.FreeGiftSettings!;

    public override void Initialize(WizardLoginResponse response) =>
        NextFreeGiftRestockTimestamp = response.nextFreeGiftRestockTimestamp;

    public override void Clear()
    {
        base.Clear();
        IsClaiming = false;
    }

    /// <summary>The timer is restarted immediately, and put back if the server refuses.</summary>
    public void ClaimFreeGift()
    {
        if (!CanClaim)
            throw new InvalidOperationException("Tried to claim free gift but it is not claimable!");
        IsClaiming = true;
        ReduceTimer(-Settings.RestockInterval);
        Handlers.ClaimFreeGift.Commit(
            new ClaimFreeRewardRequest(), putBack: () => ReduceTimer(Settings.RestockInterval), OnClaimed);
    }

    public void ReduceTimer(long milliseconds) =>
        NextFreeGiftRestockTimestamp = (long)NextFreeGiftRestockTimestamp - milliseconds;

    private void OnClaimed(ClaimFreeRewardResponse answer)
    {
        IsClaiming = false;
        if (answer.status == SimpleStatus.Success)
        {
            NextFreeGiftRestockTimestamp = answer.nextFreeGiftRestockTimestamp;
            UserModel.Instance.AwaitReveal(answer.rewards);
            Dispatch(ClaimedFreeGift, new RewardsEventArgs(this, answer.rewards));
        }
        else
        {
            Dispatch(ClaimFreeGiftFailed);
        }
        AnalyticsZlTracker.ClaimFreeGift(answer.status);
    }
}
