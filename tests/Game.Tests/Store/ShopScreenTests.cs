using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

/// <summary>Tests the shop with the mouse. The player has 100,000 gold and 5,000 gems.</summary>
public sealed class ShopScreenTests
{
    private const string StarterPack = "Offers/ItemRenderer000/Buy", Caravan = "Quartz Caravan";
    private const string ConfirmDeal = "BuyOfferConfirmationPopup/Buy";

    private static int Copies => CardModel.Instance.UnlockedCards.Sum(card => card.Count);

    private static List<T> All<T>()
        where T : Component => SceneBehaviourProxy.FindObjectsOfType<T>();

    private static int Sent(Play play, int code) => play.FaultInjector.Steps.Count(step => step == new ServerStep("world", code));

    [Fact]
    public void Every_kind_of_offer_is_bought_once_even_if_pressed_repeatedly() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(ShopPlay.Options).EnterShop();
        play.Pick("Sack of Gold").Tap("BuyGoldPopup/Buy").Maybe("BuyGoldPopup/Buy").Settles(102_500, 4890);
        play.Pick("Weekly Gems").Maybe("Weekly Gems").Settles(102_500, 4930);

        var card = ShopModel.Instance.SpellOfferInfos[0];
        var copies = Copies;
        play.Pick("Cards/ItemRenderer000/Buy").Tap("CardInfoPopup/Buy*").Until(() => Copies > copies, "the cards").Step(4).Back();
        play.Settles(102_400, 4930).Wait("Cards/ItemRenderer000/Bought");
        Assert.Equal((copies + card.spellCount, false), (Copies, play.CanPress("Cards/ItemRenderer000")));
        play.Pick("Quartz Chest").Tap("Action/Open").Reveal().Settles();

        copies = Copies;
        var gold = ShopPlay.Wallet.Gold;
        play.Pick(StarterPack).Tap(ConfirmDeal).Maybe(ConfirmDeal).Step(0.3);
        Assert.InRange(ApplicationHeaderController.Instance!.GoldGroup.Amount, gold, gold + 1000);
        play.Reveal().Settles().Wait("Offers/ItemRenderer000/Bought");
        Assert.True(Copies > copies);

        foreach (var left in new[] { 2, 1, 0 })
        {
            play.Pick(Caravan).Tap(ConfirmDeal).Maybe(ConfirmDeal).Step(0.3).Back().Reveal();
            play.Settles().Find($"{left} of 3 left");
        }
        play.Pick(Caravan).Wait(NLocalization.Get("special_offer_bought_toast"));
        Assert.Equal(4, Sent(play, Handlers.BuySpecialOffer.Code));
    });

    [Fact]
    public void Offer_that_is_bought_again_during_an_interruption_is_sold_once() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(ShopPlay.Options with { HasWeakLine = true }).EnterShop();
        play.Pick(StarterPack).Wait(ConfirmDeal).TakeLineDown(isNoticed: false);

        play.Tap(ConfirmDeal).Step(1).Back().Step(1).Pick(StarterPack).Tap(ConfirmDeal).Step(1);
        play.BringLineBack().Wait("Click to turn a card").Step(1);

        Assert.False(play.Sees(NLocalization.Get("special_offer_buy_failed")));
        play.Reveal().Settles();
    });

    [Fact]
    public void Gems_are_not_spent_twice_during_an_interruption() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(ShopPlay.Options with { HasWeakLine = true }).SetWallet(0, 150).EnterShop();
        play.Pick("Sack of Gold").Wait("BuyGoldPopup/Buy").TakeLineDown(isNoticed: false);

        play.Tap("BuyGoldPopup/Buy").Step(1).Back().Step(1).Pick("Sack of Gold").Tap("BuyGoldPopup/Buy").Step(1);
        play.BringLineBack().Step(1);

        Assert.False(play.Sees(NLocalization.Get("buy_gold_fail_message")));
        play.Home().Settles(2500, 40);
    });

    [Theory]
    [InlineData(StarterPack)]
    [InlineData(Caravan)]
    public void Offer_is_revealed_although_its_popup_was_opened_again(string offer) => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(ShopPlay.Options with { HasWeakLine = true }).EnterShop();
        play.Pick(offer).Wait(ConfirmDeal).TakeLineDown(isNoticed: false);

        play.Tap(ConfirmDeal).Step(1).Back().Step(1).Pick(offer).Wait(ConfirmDeal).Step(1);

        play.BringLineBack().Reveal().Settles();
    });

    /// <summary>Tests a small screen, on which the pages shrink but the tabs do not.</summary>
    [Fact]
    public void Shop_tabs_cover_no_heading_on_a_narrow_screen() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(ShopPlay.Options with { Width = 1066, Height = 800 }).EnterShop();
        foreach (var heading in new[] { "shop_offers_title", "shop_gems_title" })
        {
            var words = VisibleGui.Components().Single(part => VisibleGui.TextOf(part) == NLocalization.Get(heading));
            var rail = VisibleGui.Components().Single(part => part.Name == "Rail");
            Assert.True(VisibleGui.MiddleOf(words).y > VisibleGui.MiddleOf(rail).y + 20, heading);
            play.Tap("Wallet/Gems").Step(2);
        }
    });

    [Fact]
    public void Offer_whose_popup_is_closed_early_still_gives_its_cards() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(ShopPlay.Options).EnterShop();
        var copies = Copies;
        play.Pick(Caravan).Tap(ConfirmDeal).Until(() => All<OrbOpeningPopup>().Count > 0, "the cards");
        play.Maybe("Wallet/Gems").Step(0.1);
        PopupManager.Instance.TopPopupAddon!.Close(forceClose: true);
        play.Home().Settles();
        Assert.Equal(copies + 88, Copies);
    });

    [Fact]
    public void Rewards_of_a_newer_game_are_left_out() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(ShopPlay.Options).Home().Expect("Unknown reward left out");
        var copies = Copies;
        Handlers.PaymenOfferBoughtBroadcast.Simulate(new PaymentRewards
        {
            dealId = ShopOffersModel.Instance.GetOffers()[0].DealId,
            chestRewards = new()
            {
                chestType = ChestType.GoldChest,
                contents =
                {
                    Rewards.Cards((SpellType)9999, 1),
                    new() { type = RewardType.UpgradeItem, upgradeCurrency = new() { upgradeClass = (UpgradeCurrencyClass)99 } },
                    Rewards.Cards(SpellType.Meteor, 3),
                },
            },
        });
        play.Reveal().Settles();
        Assert.Equal(copies + 3, Copies);
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Offer_delivered_during_matchmaking_is_revealed_afterwards(bool findsOpponent) =>
        FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(ShopPlay.Options).Home();
        var copies = Copies;
        play.Tap("MainScreen/Battle").Wait("Versus");
        Handlers.PaymenOfferBoughtBroadcast.Simulate(new PaymentRewards
        {
            dealId = ShopOffersModel.Instance.GetOffers()[0].DealId,
            chestRewards = new() { chestType = ChestType.GoldChest, contents = { Rewards.Cards(SpellType.Meteor, 3) } },
        });
        if (findsOpponent)
        {
            play.BattleStarted();
            SessionZl.BattleServer.Send(MessageCodeZL.SURRENDER);
            play.Wait("Click to continue").Tap("BackgroundDisabler");
        }
        else
        {
            play.Tap("Cancel");
        }
        play.Reveal().Settles();
        Assert.Equal(copies + 3, Copies);
    });

    [Fact]
    public void Offer_that_is_too_expensive_leads_to_the_gem_packs_without_a_request() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(ShopPlay.Options).SetWallet(0, 10).EnterShop();
        var here = NLocalization.Get("not_enough_gems_popup_description_already_in_shop");
        play.Pick(StarterPack).Tap(ConfirmDeal).Wait(here).Step(0.5).Back().Back().Settles(0, 10);
        play.Pick(Caravan).Tap(ConfirmDeal).Wait(here).Step(0.5).Back().Tap(ConfirmDeal).Tap("Get gems").Settles(0, 10);
        Assert.True(play.CanPress("Monthly Gems"));

        // The button works from the end of the page, and from the other tab.
        play.Pick("Stack of Gold").Tap("BuyGoldPopup/Buy").Tap("Get gems").Settles(0, 10);
        Assert.True(play.CanPress("Monthly Gems"));
        play.Tap(ShopPlay.VipTab).Tap("Guest for 3 days").Tap("BuyVIPPopup/Buy").Tap("Get gems").Settles(0, 10);
        int[] purchases = [Handlers.BuySpecialOffer.Code, Handlers.BuyGold.Code, MessageCodeZL.BUY_VIP_OFFER];
        Assert.Equal(0, purchases.Sum(code => Sent(play, code)));

        var price = All<ShopStarterPackHolder>()[0].GetComponentInChildren<BuyButton>()!.PriceLabel.Label!;
        Assert.Equal(Models.Game.GeneralSettings!.MissingCurrencyColor, (Color32)price.Color);
        play.Tap("Monthly Gems").Settles(0, 110);
        Assert.Equal(Color.White, price.Color);
    });

    [Fact]
    public void Refused_or_cancelled_purchase_restores_the_menu() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(ShopPlay.Options).EnterShop();
        play.FaultInjector.Plan("world", Handlers.BuyGold.Code, FaultKind.Refuse);
        play.Pick("Stack of Gold").Tap("BuyGoldPopup/Buy").Wait(NLocalization.Get("buy_gold_fail_message"));
        play.Settles(100_000, 5000);
        play.FaultInjector.Plan("world", Handlers.BuySpecialOffer.Code, FaultKind.Refuse);
        play.Pick(StarterPack).Tap(ConfirmDeal).Step(1).Settles(100_000, 5000);
        Assert.True(play.CanPress(StarterPack));

        // The popup is closed before the answer arrives. The chest opens anyway.
        play.Pick(Caravan).Wait(ConfirmDeal).Step(1);
        var popup = PopupManager.Instance.TopPopupAddon!;
        popup.GetComponentInChildren<BuyButton>()!.Subscribe(MouseEvents.OnClick, popup.PerformDefaultAction);
        play.Tap(ConfirmDeal).Reveal().Settles().Find("2 of 3 left");

        // The offer and the day end while the confirmation is open.
        var (gold, gems) = ShopPlay.Wallet;
        var yesterday = ShopModel.Instance.SpellOfferInfos[0].offerId;
        play.Pick("Champion's Welcome").Wait(ConfirmDeal).Later(49).Step(3).Tap(ConfirmDeal);
        play.Wait(NLocalization.Get("special_offer_buy_failed")).Settles(gold, gems).Gone("Champion's Welcome");
        Assert.DoesNotContain(All<ShopCardsRenderer>(), cell => cell.SpellOfferInfo.offerId == yesterday);

        play.FaultInjector.Plan("world", MessageCodeZL.BUY_VIP_OFFER, FaultKind.Refuse);
        play.Tap(ShopPlay.VipTab).Tap("Guest for 3 days").Tap("BuyVIPPopup/Buy").Settles(gold, gems);
    });

    [Fact]
    public void Incomplete_offers_cause_no_errors_and_only_one_store_request_runs_at_a_time() => FreshProgram.Run(() =>
    {
        var store = new SlowStore();
        using var play = Play.StartVeteran(ShopPlay.Options with { BeforeStart = () => Services.Store = store }).EnterShop();
        ShopOffersModel.Instance.RemoveAllOffers();
        foreach (var currency in new[] { CurrencyType.Hard, CurrencyType.Soft, CurrencyType.RealMoney })
        {
            var kind = currency == CurrencyType.Hard ? (OfferType)9 : OfferType.ChestOffer;
            var price = new CurrencyItemInfo { CurrencyItemType = currency, Amount = 7 };
            ShopOffersModel.Instance.AddSpeciialOffer(new SpecialOfferWrapper
            {
                EndTime = Models.Game.Clock.CurrentTime + UnixTime.Hour,
                ClientConfig = new() { OfferType = kind, ProductId = "gems_day", Price = price },
            });
        }
        play.Pick("Offers/ItemRenderer000").Wait(ConfirmDeal).Step(1).Back().Settles(100_000, 5000);

        play.Pick("Offers/ItemRenderer001").Tap("Offers/ItemRenderer001");
        Assert.Single(store.Waiting)(new StorePurchase(false));
        play.Tap("OK").Settles(100_000, 5000).Tap("Offers/ItemRenderer001").Until(() => store.Waiting.Count == 2, "a second try");
    });

    [Fact]
    public void VIP_membership_can_be_bought_and_renewed_and_its_end_is_announced_once() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(
            ShopPlay.Options with { AtServer = server => server with { AllowsPretendPurchases = false } });
        play.EnterShop();
        Assert.False(All<ShopGemsHolder>()[0].IncludeInLayout);
        var page = All<ShopBuyVipTab>()[0].Parent!;
        play.Tap(ShopPlay.VipTab).Tap("Guest for 3 days").Tap("BuyVIPPopup/Buy").Wait("Welcome, VIP!").Tap("Home")
            .Gone("Welcome, VIP!");
        Assert.True(MainMenuController.IsOnMainScreen);
        Assert.False(play.Sees("VipExpires"));
        play.EnterShop();
        Assert.Equal(0f, page.Y);

        var endsSoon = NLocalization.Get("MainMenu_VipIsAboutToExpireNotificationKey");
        play.Sleep(60).Wait(endsSoon).Tap("VipExpires").Gone("VipExpires").Gone(endsSoon);
        play.EnterShop().Tap("Patron for 7 days").Wait("BuyVIPPopup/Left/Caption");
        Assert.StartsWith("Your VIP ends in 11h", play.Read("BuyVIPPopup/Left/Caption"));
        play.Tap("BuyVIPPopup/Buy").Until(() => play.Sees("Left/Days") && play.Read("Left/Days") == "8", "eight days");
        var price = All<BuyButton>().Single(button => button.Parent?.Name == "BuyVIPPopup");
        Assert.Equal((false, ButtonZl.GreenSpriteDisabled), (price.GlobalIsEnabled, price.Background!.Sprite!.SpriteName));
        play.Settles(100_000, 4820);
        Assert.True(MainMenuController.IsOnShopScreen);

        var ended = NLocalization.Get("MainMenu_VipExpiredNotificationKey");
        play.Sleep(8 * 24).Wait(ended).Sleep(1);
        play.Until(() => MainMenuController.IsOnMainScreen && play.CanPress("Shop"), "the menu").Step(5);
        Assert.False(play.Sees(ended));
    });

    [Fact]
    public void Winner_is_asked_for_a_rating_once() => FreshProgram.Run(() =>
    {
        const string settings =
            """ "RateThisApp": { "Enabled": true }, "Locations": { "RateThisAppUrl": "https://example.org/rate" }, "Versions" """;
        var pages = new RecordedPages();
        using var play = Play.StartVeteran(ShopPlay.Options with
        {
            AtServer = server => server with { GeneralSettings = server.GeneralSettings.Replace("\"Versions\"", settings) },
            BeforeStart = () => Services.Pages = pages,
        });
        void ComeBackAfterWins()
        {
            RateThisAppModel.Instance.NumOfWinningStreak = 3;
            var prompt = All<RateThisAppController>()[0];
            prompt.TryShowPopup();
            prompt.TryShowPopup();
        }

        play.EnterShop();
        ComeBackAfterWins();
        Assert.False(play.Step(3).Sees("RateThisAppPopup"));
        play.Tap("Home").Wait("RateThisAppPopup").Step(1).Back().Tap("Not now").Settles(100_000, 5000);
        ComeBackAfterWins();
        play.Step(3).Settles(100_000, 5000).Later(73);
        ComeBackAfterWins();
        play.Tap("Rate it").Settles(100_000, 5000);
        Assert.Equal(["https://example.org/rate"], pages.Opened);
        Assert.True(RateThisAppModel.Instance.HasAlreadyRated);
    });

    [Fact]
    public void Where_no_gems_are_sold_no_button_leads_to_them() => FreshProgram.Run(() =>
    {
        var options = ShopPlay.Options with { AtServer = own => own with { AllowsPretendPurchases = false } };
        using var play = Play.StartVeteran(options).SetWallet(0, 0);
        var explanation = NLocalization.Get(NotEnoughGemsPopup.NoneSoldKey);
        play.Tap("Wallet/Gems").Wait(explanation).Gone(explanation).Wait("MainScreen/Battle");

        BuyVIPPopup.Show(VipModel.Instance.Offers[0]);
        play.Tap("Wallet/Gems").Wait(explanation).Gone(explanation);
        play.Tap("BuyVIPPopup/Buy").Wait(explanation).Tap("AlertPopup/Confirm").Gone(explanation).Wait("BuyVIPPopup/Buy");
    });

    private sealed class SlowStore : IStore
    {
        public List<Action<StorePurchase>> Waiting { get; } = [];
        public int BillingVersion => 3;

        public void RequestProducts(IReadOnlyList<string> ids, Action<IReadOnlyList<StoreProduct>> answer) =>
            answer([.. ids.Select(id => new StoreProduct(id, 1m, "EUR", "1 EUR"))]);

        public void Buy(string productId, Action<StorePurchase> answer) => Waiting.Add(answer);
    }
}
