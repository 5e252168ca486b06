namespace Gloamcraft.Framework;

/// <summary>
/// Shows videos that pay the player. One that derives from it calls <see cref="OnOfferClosed"/> when its video ends.
/// </summary>
public abstract class VideoAdProvider(string name) : PaymentProvider(name)
{
    private Action<bool>? offerClosed;

    public virtual bool HasOffersForCurrency(int currencyType) => HasOffers;

    /// <summary>The moment to fetch the next video.</summary>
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
        // Taken first: the callback may start the next video.
        (var callback, offerClosed) = (offerClosed, null);
        callback?.Invoke(completed);
    }
}
