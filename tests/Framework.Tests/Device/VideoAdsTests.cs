/*
 * Tests how VideoAdsModel picks a provider for each video, from the configured sequence, the
 * counts so far and what is available. Two registered providers, A and B, note their names in a
 * shared list, and Watch returns the names that a number of requests produced. The model and its
 * providers are singletons, so Dispose resets the count and clears the model.
 */
using System.Linq;
using Gloamcraft.Client;

namespace Gloamcraft.Framework.Tests;

public sealed class VideoAdsTests : IDisposable
{
    private const int Currency = 2;

    private readonly TestHost host = TestHost.Start(HostMode.None, start: ClientProgram.Start);
    private readonly List<string> shown = [];
    private readonly VideoAds a = new(), b = new();

    public VideoAdsTests()
    {
        PaymentProviders.Instance.Register(new Provider("A", a, shown));
        PaymentProviders.Instance.Register(new Provider("B", b, shown));
        Populate();
    }

    private static VideoAdsModel Model => VideoAdsModel.Instance;

    public void Dispose()
    {
        Model.PopulateModelWithRewardsGiven(0);
        Model.Clear();
        host.Dispose();
    }

    private sealed class VideoAds
    {
        public bool IsAvailable { get; set; } = true;
        public bool AreWatched { get; set; } = true;

        public void Show(Action<bool> answer) => answer(AreWatched);
    }

    private sealed class Provider(string name, VideoAds ads, List<string> shown) : VideoAdProvider(name)
    {
        public override bool HasOffersForCurrency(int currencyType) => ads.IsAvailable;

        public override void ShowOffers(int currencyType, Action<bool> onClosed)
        {
            // The base call comes first, because Show answers at once through OnOfferClosed.
            base.ShowOffers(currencyType, onClosed);
            shown.Add(Name);
            ads.Show(OnOfferClosed);
        }
    }

    /// <summary>
    /// A stands twice in the sequence and so gets two videos for each one of B; Nobody isn't
    /// registered and is passed over. A's two zones are listed against their Order.
    /// </summary>
    private static void Populate() => Model.PopulateModel(SettingsDocument.Read<PaymentsSettings>("""
        { "Mediation": { "Limit": 9, "ProviderSequence": ["A", "A", "Nobody", "B"], "ProviderConfigs": [
          { "Name": "A", "Order": 2, "Limit": 2, "Zones": { "2": "late" } },
          { "Name": "A", "Order": 1, "Limit": 2, "Zones": { "2": "early" } } ] } }
        """)!, "payer");

    private string Watch(int count)
    {
        shown.Clear();
        for (var i = 0; i < count; i++)
            Model.PlayVideo(Currency, _ => { });
        return string.Concat(shown);
    }

    [Fact]
    public void Video_providers_alternate_until_the_limit_and_a_skipped_one_catches_up()
    {
        // Nothing is played until the model has been told how many rewards were given.
        Assert.Equal("", Watch(1));
        Model.PopulateModelWithRewardsGiven(0);
        Assert.Equal("AAB", Watch(3));
        a.IsAvailable = false;
        Assert.Equal("B", Watch(1));
        b.IsAvailable = false;
        Assert.Equal("", Watch(1));
        a.IsAvailable = true;
        b.IsAvailable = true;
        a.AreWatched = false;
        // The tuple is evaluated from left to right, so the total is read after both videos.
        // Unwatched ones are shown but not counted: it stays at 3 + 1.
        Assert.Equal(("AA", 4), (Watch(2), Model.TotalRewardsGiven));
        a.AreWatched = true;
        // A and B have two each, so A first catches up with two, then the usual AAB follows. These
        // five bring the total from 4 to the limit of 9, and the other requests show nothing.
        Assert.Equal("AAAAB", Watch(10));
    }

    [Fact]
    public void Video_zones_are_used_in_their_order()
    {
        Model.PopulateModelWithRewardsGiven(0);
        b.IsAvailable = false;
        // The zone is read after each video and is the one for the next. Early still has one left
        // after the first video; after four, both zones have used their limit of two.
        Assert.Equal(["early", "late", "late", null],
            Enumerable.Range(0, 4).Select(_ => Watch(1) is "A" ? Model.GetActiveZoneForProvider("A", Currency) : "none"));
    }

    [Fact]
    public void Stored_counts_determine_the_next_video_provider()
    {
        // A has already had its two turns, so B comes next and then A again.
        Storage.Instance.StoreStringForKey(VideoAdsModel.VideosWatchedJsonKey, """{"A":"2"}""");
        Model.Clear();
        Populate();
        Model.PopulateModelWithRewardsGiven(2);
        Assert.Equal("BA", Watch(2));
    }
}
