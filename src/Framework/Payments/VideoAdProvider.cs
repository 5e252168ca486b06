namespace Gloamcraft.Framework;

/// <summary>Plays rewarded videos. Subclasses must call <see cref="OnOfferClosed"/> when a video ends.</summary>
public abstract class VideoAdProvider(string name) : PaymentProvider(name)
{
    private Action<bool>? offerClosed;

    public virtual bool HasOffersForCurrency(int currencyType) => HasOffers;

    /// <summary>Called when the next video should be loaded.</summary>
    public virtual void InitializeForCurrency(int currencyType)
    {
    }

    public virtual void ShowOffers(int currencyType, Action<bool> onClosed) => offerClosed = onClosed;

    public override void Clear()
    {
        base.Clear();
        offerClosed = null;
    }

    protected void OnOfferClosed(bool completed)
    {
        if (completed)
        {
            VideoAdsModel.Instance.UpdateSequenceAndRewardsGiven(Name);
            AnalyticsUtilTracker.WatchVideoClosed(GetType().FullName!);
        }
        else
        {
            AnalyticsUtilTracker.WatchVideoFailed(GetType().FullName!);
        }
        // The field is cleared first, because the callback may start the next video.
        var callback = offerClosed;
        offerClosed = null;
        callback?.Invoke(completed);
    }
}
