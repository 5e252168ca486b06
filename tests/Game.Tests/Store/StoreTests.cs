using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Platform;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

/// <summary>Tests purchases for money, from the models through the store to the server.</summary>
public sealed class StoreTests
{
    private static ShopModel Shop => ShopModel.Instance;

    private static int Gems => WalletModel.Instance.HardCurrency.Amount;

    private sealed class ScriptedStore : IStore
    {
        public bool Agrees { get; set; } = true;
        public List<string> Asked { get; } = [];
        public int BillingVersion { get; init; } = 3;

        public void RequestProducts(IReadOnlyList<string> ids, Action<IReadOnlyList<StoreProduct>> answer)
        {
            Asked.AddRange(ids);
            answer([.. ids.Where(id => id != "unknown").Select(id => new StoreProduct(id, 4.99m, "EUR", $"price of {id}"))]);
        }

        public void Buy(string productId, Action<StorePurchase> answer) =>
            answer(new StorePurchase(Agrees, Guid.NewGuid().ToString()));
    }

    private sealed class NotedAttribution : IAttribution
    {
        public List<string> Notes { get; } = [];

        public void Start(string developerKey, string applicationId) => Notes.Add("start");

        public void SetCustomer(string id) => Notes.Add("customer");

        public void TrackLaunch() => Notes.Add("launch");

        public void Track(string name, IReadOnlyDictionary<string, string> values) =>
            Notes.Add(string.Join(' ', values.Values.Prepend(name)));
    }

    private static Play Start(Func<ServerOptions, ServerOptions>? atServer = null, Action? before = null)
    {
        var play = Play.StartVeteran(new PlayOptions { Pictures = false, AtServer = atServer, BeforeStart = before });
        return play.Until(
            () => PaidPremiumCurrencyModel.Instance.NativePaymentProvider!.State == ProviderState.Ready, "the store");
    }

    private static BuyGemsOfferEventArgs Buy(Play play, Action purchase)
    {
        BuyGemsOfferEventArgs? heard = null;
        Shop.Subscribe(ShopModel.TransactionEvent, args => heard = (BuyGemsOfferEventArgs)args);
        purchase();
        play.Until(() => heard != null, "the store's answer").Step(1);
        return heard!;
    }

    [Fact]
    public void Bought_gems_are_granted_only_by_the_server_and_once() => FreshProgram.Run(() =>
    {
        using var play = Start();
        var pack = Shop.GetGemsOffers()[0];
        Assert.Equal((10, NLocalization.Get("store_no_charge")), (pack.Amount, pack.Price));

        // The server grants the purchase, but its answer is lost.
        var verification = new ServerStep("web", PretendPurchases.Step);
        play.FaultInjector.Plan(verification, new Fault(FaultKind.CutAfter));
        var bought = Buy(play, () => Shop.BuyTokenOffer(pack));
        Assert.Equal((true, pack, 5010), (bought.SuccessBuy, bought.TokenOffer, Gems));
        Assert.Equal([true, false, false], Shop.GetGemsOffers().Select(offer => offer.Wait > TimeSpan.Zero));
        Assert.True(play.FaultInjector.Steps.Count(step => step == verification) > 1);

        // The store accepts the purchase, but the server never gets the request.
        play.FaultInjector.Plan(verification, new Fault(FaultKind.Cut), times: 100);
        Assert.False(Buy(play, () => Shop.BuyTokenOffer(pack)).SuccessBuy);
        play.Wait(NLocalization.Get(PaidPremiumCurrencyModel.FailureKey)).Tap("Confirm");

        // The player cancels the purchase.
        play.FaultInjector.Clear();
        Services.Store = new ScriptedStore { Agrees = false };
        Assert.False(Buy(play, () => Shop.BuyTokenOffer(pack)).SuccessBuy);
        Assert.DoesNotContain(verification, play.FaultInjector.Steps);
        Assert.Equal(5010, Gems);
    });

    [Fact]
    public void Free_pack_is_labelled_in_the_current_language() => FreshProgram.Run(() =>
    {
        using var play = Start();
        play.Tap("Shop").Find("Free").Speak("vi_VN").Find("Miễn phí");
    });

    [Theory]
    [InlineData(false, 3, 0)]
    [InlineData(true, 2, 2)]
    public void Gem_packs_need_the_servers_permission_and_a_supported_billing_version(bool hasLeave, int version, int stored) =>
        FreshProgram.Run(() =>
    {
        using var play = Start(
            options => options with { AllowsPretendPurchases = hasLeave }, () =>
                Services.Store = new ScriptedStore { BillingVersion = version });
        Assert.Empty(Shop.GetGemsOffers());
        Assert.Equal(stored, GoogleWalletPaymentProvider.GoogleWalletSupportedVersion);
    });

    [Fact]
    public void Promotions_show_old_prices_and_end_by_their_rules() => FreshProgram.Run(() =>
    {
        const string payments = """
            { "Payments": { "PaidPremiumCurrency": { "Providers": { "Order": ["Tapjoy", "Google"] } },
              "GooglePayment": { "OffersV3": [
              { "ProductId": "own", "Amount": 9, "Order": 3,
                "PromotionInfo": { "OldPriceFakeProductId": "old", "RemoveWhenThisOfferIsBought": true } },
              { "ProductId": "plain", "Amount": 5, "Order": 1 },
              { "ProductId": "any", "Amount": 5, "Order": 2,
                "PromotionInfo": { "SecondsUntilEnd": -1, "RemoveWhenSomethingIsBought": true } },
              { "ProductId": "ended", "Amount": 5, "Order": 4,
                "PromotionInfo": { "SecondsUntilEnd": 0, "OldPriceFakeProductId": "old" } },
              { "ProductId": "timed", "Amount": 5, "Order": 5, "PromotionInfo": { "SecondsUntilEnd": 20 } },
              { "ProductId": "unknown", "Amount": 7, "Order": 6 } ] } } }
            """;
        var store = new ScriptedStore();
        var attribution = new NotedAttribution();
        using var play = Start(
            options => options with
            {
                PaymentSettings = payments,
                GeneralSettings =
                    options.GeneralSettings.Replace("\"EnableDebugMenu\"", "\"AppsFlyerEnabled\": true, \"EnableDebugMenu\""),
            },
            () =>
            {
                Services.Store = store;
                Services.Attribution = attribution;
            });
        string Listed() => string.Join(' ', Shop.GetGemsOffers().Select(offer => offer.ProductId));
        Assert.Equal("plain any own old ended timed unknown", string.Join(' ', store.Asked));
        Assert.Equal("plain any own timed", Listed());
        Assert.Equal([null, "price of plain", "price of old", "price of plain"],
            Shop.GetGemsOffers().Select(offer => offer.PromotionInfo?.OldValue));

        Shop.GetGemsOffers()[^1].PromotionInfo!.StartCountdown();
        Buy(play, () => Shop.BuyTokenOffer(Shop.GetGemsOffers()[0]));
        Assert.Equal("plain own timed", Listed());
        Buy(play, () => Shop.BuyTokenOffer(Shop.GetGemsOffers()[1]));
        play.Step(20);
        Assert.Equal(("plain", 5014), (Listed(), Gems));
        Assert.Equal(
            ["start", "launch", "customer", "login", "af_purchase EUR 4.99 5", "af_purchase EUR 4.99 9"], attribution.Notes);
    });

    [Fact]
    public void Offer_for_money_is_bought_at_the_store() => FreshProgram.Run(() =>
    {
        using var play = Start(options =>
        {
            var plan = options.Mechanics!.GetSettings<ShopSettings>(nameof(ShopSettings))!.Deals[0];
            plan.Price.CurrencyItemType = CurrencyType.RealMoney;
            plan.Product = "starter";
            plan.OldPriceProduct = "gems_month";
            return options with
            {
                PaymentSettings =
                    options.PaymentSettings.Replace("\"OffersV3\": [", "\"OffersV3\": [{ \"ProductId\": \"starter\" },"),
            };
        }, () => Services.Store = new ScriptedStore());
        Assert.Equal("price of gems_month", play.Tap("Shop").Read("ItemRenderer000/OldPrice"));
        play.Tap("Home");
        var deal = ShopOffersModel.Instance.GetOffers().Single(offer => offer.ShouldBuyForRealMoney);
        Assert.DoesNotContain(deal.MyTokenOffer, Shop.GetGemsOffers());
        var deliveries = new List<long>();
        ShopOffersModel.Instance.Subscribe(
            ShopOffersModel.SpecialOfferBought, args => deliveries.Add(((SpecialOfferBoughtEvent)args).PaymentRewards.dealId));
        Assert.True(Buy(play, () => ShopOffersModel.Instance.Purchase(deal)).SuccessBuy);
        Assert.False(Buy(play, () => ShopOffersModel.Instance.Purchase(deal)).SuccessBuy);
        Assert.Equal([deal.DealId], deliveries);
    });
}
