using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

public sealed class ShopModelTests
{
    private static ShopModel Shop => ShopModel.Instance;

    private static ShopOffersModel Deals => ShopOffersModel.Instance;

    private static Play Start(int hour = 9, int minute = 0) =>
        Play.StartVeteran(
            new PlayOptions { Pictures = false, Date = new DateTime(2030, 1, 7, hour, minute, 0, DateTimeKind.Utc) });

    private static List<string> Listen(IEventDispatcher model, params string[] events)
    {
        var heard = new List<string>();
        foreach (var name in events)
            model.Subscribe((EventType)model.GetType().GetField(name)!.GetValue(null)!, () => heard.Add(name));
        return heard;
    }

    [Fact]
    public void Empty_refusal_leaves_shop_and_wallet_unchanged() => FreshProgram.Run(() =>
    {
        using var play = Start();
        string[] expected =
        [
            nameof(ShopModel.BuyingSpellOffer), nameof(ShopModel.UpdatedSpellOffers), nameof(ShopModel.BoughtSpellOffer),
            nameof(ShopModel.ChestOfferUpdated), nameof(ShopModel.OnBuyChestResponse), nameof(ShopModel.BoughtGoldFailed),
        ];
        var heard = Listen(Shop, expected);
        var failures = Listen(Deals, nameof(ShopOffersModel.BuyingFailed));
        foreach (var code in new[]
            {
                MessageCodeZL.BUY_SPELL_OFFER, MessageCodeZL.BUY_CHEST_OFFER, Handlers.BuyGold.Code,
                Handlers.BuySpecialOffer.Code,
            })
        {
            play.FaultInjector.Plan("world", code, FaultKind.Refuse);
        }
        var card = Shop.SpellOfferInfos[0];
        var wallet = WalletModel.Instance;
        Shop.BuySpellOffer(card);
        Shop.BuyChestOffer(Shop.GetChestOffers()[0]);
        Shop.BuyGoldOffer(Shop.GetGoldOffers()[0]);
        Deals.Purchase(Deals.GetOffers()[0]);
        Assert.Equal((true, 100, 135),
            (Shop.IsBeingBought(card.offerId), wallet.SoftCurrency.ReservedAmount, wallet.HardCurrency.ReservedAmount));
        play.Until(() => failures.Count > 0, "the last refusal");
        Assert.Equal(expected, heard);
        Assert.Equal((false, false, 6, 3),
            (card.bought, Shop.IsBeingBought(card.offerId), Shop.SpellOfferInfos.Count, Shop.GetChestOffers().Count));
        Assert.Equal((100_000, 5000), (wallet.SoftCurrency.AmountWithReservations, wallet.HardCurrency.AmountWithReservations));
    });

    [Fact]
    public void Card_offers_are_fetched_once_at_midnight_and_old_ones_cannot_be_bought() => FreshProgram.Run(() =>
    {
        using var play = Start(23, 59);
        var yesterday = Shop.SpellOfferInfos[0];
        Shop.NumOfNotification = 0;
        play.Until(() => Shop.NumOfNotification == 1, "new cards", seconds: 70).Step(5);
        CardInfoPopup.ShowBuy(
            DeckPlay.Owned((SpellType)yesterday.spellType), yesterday, MainMenuController.Instance!.GetComponent<NComponent>()!);
        play.HasInfo().Step(1).Tap(DeckPlay.MainButton).Wait("The cards could not be bought*");
        Assert.False(Shop.IsBeingBought(yesterday.offerId));
        var asked = play.FaultInjector.Steps.Select(step => step.Code)
            .Where(code => code is MessageCodeZL.REFRESH_SPELL_OFFERS or MessageCodeZL.BUY_SPELL_OFFER);
        Assert.Equal([MessageCodeZL.REFRESH_SPELL_OFFERS], asked);
    });

    [Fact]
    public void Offers_are_new_until_seen_and_disappear_when_they_expire() => FreshProgram.Run(() =>
    {
        using var play = Start();
        Assert.Equal((3, true, false), (Deals.GetOffers().Count, Deals.MarkAllAsSeen(), Deals.MarkAllAsSeen()));

        long end = Models.Game.Clock.CurrentTime + 3000L;
        Handlers.PaymentOfferBroadcast.Simulate(new PaymentOffer
        {
            offer = $$"""
                { "Offers": [ { "DealId": 90, "EndTime": {{end}} }, null,
                  { "DealId": 91, "EndTime": {{end}},
                    "ClientConfig": { "ProductId": "unknown", "Price": { "CurrencyItemType": 3 } } },
                  { "DealId": 92, "EndTime": {{end}}, "NextDealIds": [93],
                    "ClientConfig": { "Price": { "CurrencyItemType": 1, "Amount": 5 } } } ] }
                """,
        });
        play.Frame();
        var deal = Assert.Single(Deals.GetOffers());
        Assert.Equal((92, 2, true), (deal.DealId, deal.NumAvailalbeOrders, Deals.HasNewOffers));
        Deals.MarkAllAsSeen();
        Deals.OnOfferBought(92);
        Assert.Equal((93, false), (deal.DealId, Deals.HasNewOffers));
        Deals.OnOfferBought(93);
        Assert.Equal((93, 0), (deal.DealId, deal.NumAvailalbeOrders));
        play.Step(5);
        Assert.Null(Deals.GetOfferByDealId(93));
    });

    [Fact]
    public void Read_and_answered_news_are_kept_after_a_new_login() => FreshProgram.Run(() =>
    {
        using var play = Start();
        MailWrapper Question() => MailModel.Instance.GetMessages(Mail.ChannelCommunityNews).Single(item => item.IsNPSQuestion);
        Assert.Equal(1, UserMessagesModel.Instance.NumOfUnreadMsgs);
        UserMessagesModel.Instance.MarkAllAsRead(true);
        var asked = Question();
        asked.SetScore("9");
        asked.SetAnswer("More \"dragons\"");
        asked.SetStatusComplete();
        play.Settle();

        // Invalid feeds don't change anything.
        var before = Question();
        foreach (var text in new[] { "", "{}", "[{\"id\":\"x\"}]" })
        {
            SessionZl.GameworldServer.SimulateResponse(
                HandlerCode.MAILS_BROADCAST, MessageType.Broadcast, new StringMessage { message = text });
        }
        play.Step(1);
        Assert.Same(before, Question());

        NavigationZL.Instance.Logout(false, false);
        play.Until(() => UserMessagesModel.Instance.UserMessages.Count == 0, "the logout");
        play.Until(() => UserMessagesModel.Instance.UserMessages.Count == 1, "the inbox");
        Assert.Equal(0, UserMessagesModel.Instance.NumOfUnreadMsgs);
        Assert.Equal((true, "9", "More \"dragons\""), (Question().IsCompleted, Question().Score, Question().OpenEndedAnswer));
    });

    [Fact]
    public void Rating_is_requested_after_several_victories_and_not_again_too_soon() => FreshProgram.Run(() =>
    {
        using var play = Start();
        var model = RateThisAppModel.Instance;
        var settings = RateThisAppSettingsZl.Instance!;
        settings.Enabled = true;
        bool ShowsAfter(string battles)
        {
            // The letters stand for a win, a loss, and a win in practice.
            foreach (var battle in battles)
                model.OnBattleEnded(new BattleEndArgs { UserIsWinner = battle != 'L', IsMultiplayer = battle != 'p' });
            return model.CanShow;
        }
        Assert.Equal((false, true), (ShowsAfter("WWLWpW"), ShowsAfter("W")));
        model.DeclineRating();
        model.DeclineTimestamp -= 3 * TimeSpan.MillisecondsPerDay - 1000;
        Assert.False(ShowsAfter("WWW"));
        model.DeclineTimestamp -= 1000;
        Assert.Equal((false, true), (ShowsAfter("WW"), ShowsAfter("W")));
        model.OnRatedAppConfirmed();
        model.LastRatedTimestamp -= 100 * TimeSpan.MillisecondsPerDay;
        Assert.False(ShowsAfter("WWW"));
        settings.DaysRepeatedRating = 100;
        Assert.True(ShowsAfter("WWW"));
    });
}
