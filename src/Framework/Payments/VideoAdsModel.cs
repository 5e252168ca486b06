/*
 * Chooses which provider plays the next rewarded video, and counts the finished ones.
 * PopulateModel builds the turn sequence and restores the stored counts, and
 * PopulateModelWithRewardsGiven supplies the server's total, which unlocks videos when third-party
 * mediation is off. PlayVideo checks the limit, picks a provider and shows its video. When a video
 * is completed, the provider calls UpdateSequenceAndRewardsGiven before the callback runs, so the
 * callback already sees the new counts.
 */
using System.Globalization;
using System.Linq;
using System.Text.Json;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>Selects the provider of the next rewarded video, and limits the number of rewards.</summary>
public class VideoAdsModel : BaseModel<VideoAdsModel>
{
    public const string VideosWatchedJsonKey = "VideosWatchedJSON";
    public const int GlobalVideoAdsLimit = 40;

    /// <summary>A provider that is listed twice gets two turns.</summary>
    private readonly List<VideoAdProvider> providers = [];
    /// <summary>
    /// Completed videos by provider name. The counts determine both the next turn and the active
    /// zone.
    /// </summary>
    private Dictionary<string, int> videosWatched = [];
    private bool knowsRewardsGiven;

    public int TotalRewardsGiven { get; private set; }

    /// <summary>
    /// The limit is checked last, so reaching it isn't reported while the server's total is still
    /// awaited. Reading this property can send an analytics event.
    /// </summary>
    public bool IsVideoOfferAllowed => (knowsRewardsGiven || Settings.UseThirdPartyMediation) && !IsLimitPassed();

    private static PaymentsSettings Settings => PaymentsSettings.Instance;

    public void PopulateModel(PaymentsSettings settings, string paymentId)
    {
        var keys = settings.UseThirdPartyMediation ? [PaymentProviders.FyberKey] : settings.Mediation.ProviderSequence;
        foreach (var key in keys)
            AddProvider(key, paymentId);
        if (settings.UseThirdPartyMediation)
            return;
        ReadStoredCounts();
        // Restored counts win; providers without one start at 0. GetActiveZoneForProvider needs
        // such an entry, as it returns null for an unknown name.
        providers.ForEach(provider => videosWatched.TryAdd(provider.Name, 0));
    }

    /// <summary>Sets the number of rewards that the server has counted. 0 also resets the number of watched videos.</summary>
    public void PopulateModelWithRewardsGiven(int total)
    {
        TotalRewardsGiven = total;
        knowsRewardsGiven = true;
        if (total != 0)
            return;
        // The stored counts must go too, or the next PopulateModel could restore them.
        Storage.Instance.ClearKey(VideosWatchedJsonKey);
        // Distinct is needed because a provider can have several turns, and ToDictionary throws on
        // a repeated key.
        videosWatched = providers.Distinct().ToDictionary(provider => provider.Name, _ => 0);
    }

    public bool HasVideosForCurrency(int currencyType) => IsVideoOfferAllowed && GetFirstProviderWithVideo(currencyType) != null;

    public void PrefetchAdsForCurrency(int currencyType)
    {
        foreach (var provider in providers.Distinct())
            provider.InitializeForCurrency(currencyType);
    }

    /// <summary>Returns whether a video was started. The callback gets whether the player has watched it to the end.</summary>
    public bool PlayVideo(int currencyType, Action<bool> onFinished)
    {
        if (!IsVideoOfferAllowed)
            return false;
        if (GetFirstProviderWithVideo(currencyType) is not { } provider)
        {
            AnalyticsUtilTracker.VideoNotAvailableOnPlay(currencyType);
            return false;
        }
        // The provider is told to load its next video before the caller learns the result, whether
        // or not this one was completed.
        provider.ShowOffers(currencyType, completed =>
        {
            provider.InitializeForCurrency(currencyType);
            onFinished(completed);
        });
        AnalyticsUtilTracker.WatchVideoConfirm(provider.Name, currencyType);
        return true;
    }

    public VideoAdProvider? GetFirstProviderWithVideo(int currencyType)
    {
        // With mediation only the first provider is asked, since the service behind it makes the
        // choice. Otherwise the turn sequence decides.
        var chosen = Settings.UseThirdPartyMediation
            ? providers.Take(1).FirstOrDefault(provider => provider.HasOffersForCurrency(currencyType))
            : LeastWatchedWithVideo(currencyType);
        if (chosen != null)
            AnalyticsUtilTracker.VideoAvailable(chosen.Name);
        else
            AnalyticsUtilTracker.VideoNotAvailable();
        return chosen;
    }

    public void UpdateSequenceAndRewardsGiven(string providerName)
    {
        TotalRewardsGiven++;
        videosWatched[providerName] = videosWatched.GetValueOrDefault(providerName) + 1;
        Storage.Instance.StoreStringForKey(VideosWatchedJsonKey, JsonText.Write(videosWatched));
    }

    /// <summary>Returns the first zone of the provider whose limit isn't reached.</summary>
    public string? GetActiveZoneForProvider(string providerName, int currencyType)
    {
        if (!videosWatched.TryGetValue(providerName, out var watched))
            return null;
        foreach (var config in Settings.Mediation.ProviderConfigs.Where(config => config.Name == providerName)
            .OrderBy(config => config.Order))
        {
            // Limits are used up in order. With 5 videos watched and limits of 3 and 4, the first
            // config leaves 2, which is below 4, so the second one's zone is returned. A config
            // without a zone for the currency is passed over and uses up nothing.
            if (watched >= config.Limit)
                watched -= config.Limit;
            else if (config.Zones.TryGetValue(currencyType.ToString(CultureInfo.InvariantCulture), out var zone))
                return zone;
        }
        return null;
    }

    public override void Clear()
    {
        base.Clear();
        providers.Clear();
        // Blocks videos until the server's total arrives again, unless third-party mediation is
        // on.
        knowsRewardsGiven = false;
    }

    private bool IsLimitPassed()
    {
        // A limit of 0 in the settings selects the global limit of 40.
        var limit = Settings.Mediation.Limit == 0 ? GlobalVideoAdsLimit : Settings.Mediation.Limit;
        if (TotalRewardsGiven >= limit)
            AnalyticsUtilTracker.LimitReached(limit);
        return TotalRewardsGiven >= limit;
    }

    private void AddProvider(string key, string paymentId)
    {
        var provider = PaymentProviders.Instance.GetProvider(key);
        if (provider is VideoAdProvider videos)
        {
            videos.Initialize(paymentId);
            providers.Add(videos);
        }
        else if (provider != null)
        {
            new NLogger(nameof(VideoAdsModel)).FatalError(key + " is not a video ad provider!");
        }
    }

    /// <summary>
    /// Goes through the sequence from the start and skips turns that were already used. Returns the first remaining provider that
    /// has a video.
    /// </summary>
    private VideoAdProvider? LeastWatchedWithVideo(int currencyType)
    {
        // Works on a copy, because the search uses up the counts. For the sequence A, B, A with
        // one video watched from each, the first A and B are skipped and the second A is returned
        // if it has a video.
        var turnsHad = new Dictionary<string, int>(videosWatched);
        // Another pass is needed only if this one skipped a turn. Each skip lowers a count, so the
        // loop ends, and a pass without skips has asked every provider in vain.
        for (var skipped = true; skipped;)
        {
            skipped = false;
            foreach (var provider in providers)
            {
                if (turnsHad.GetValueOrDefault(provider.Name) > 0)
                {
                    turnsHad[provider.Name]--;
                    skipped = true;
                }
                else if (provider.HasOffersForCurrency(currencyType))
                {
                    return provider;
                }
            }
        }
        return null;
    }

    private void ReadStoredCounts()
    {
        var stored = Storage.Instance.GetStringForKey(VideosWatchedJsonKey);
        if (string.IsNullOrWhiteSpace(stored))
            return;
        try
        {
            // Converting each value to text first accepts both 3 and "3". Anything that isn't a
            // whole number ends in the exception below.
            videosWatched = (JsonText.Read<Dictionary<string, JsonElement>>(stored) ?? throw new JsonException())
                .ToDictionary(entry => entry.Key, entry => int.Parse(entry.Value.ToString(), CultureInfo.InvariantCulture));
        }
        catch (Exception error) when (error is JsonException or FormatException or OverflowException)
        {
            throw new InvalidOperationException("Error while deserializing dictionary.", error);
        }
        // Never lowers the total: stored counts of 4 and 3 raise a total of 5 to 7, but leave 10
        // as it is.
        TotalRewardsGiven = Math.Max(TotalRewardsGiven, videosWatched.Values.Sum());
    }
}
