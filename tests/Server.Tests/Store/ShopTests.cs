using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

public sealed class ShopTests : IDisposable
{
    private static readonly Serializer codec = new();

    private readonly TestWorld world = new();

    public void Dispose() => world.Dispose();

    private static BuySpellOfferRequest RequestFor(SpellOfferInfo offer) =>
        new()
        {
            offerId = offer.offerId,
            currency = offer.prices!.ProperCurrency,
            expectedPrice = offer.prices!.Value(offer.prices!.ProperCurrency),
        };

    private static BuySpellOfferResponse Buy(TestPlayer player, SpellOfferInfo offer) =>
        player.Ask<BuySpellOfferResponse>(MessageCodeZL.BUY_SPELL_OFFER, RequestFor(offer));

    private static SpellShopInfo Refresh(TestPlayer player) =>
        player.Ask<RefreshShopOffersResponse>(
            MessageCodeZL.REFRESH_SPELL_OFFERS, new RefreshShopOffersRequest()).shopInfo!.spell!;

    private static BuyVipResponse BuyVip(TestPlayer player, int id, int price) =>
        player.Ask<BuyVipResponse>(MessageCodeZL.BUY_VIP_OFFER, new BuyVipRequest { id = id, expectedPrice = price });

    /// <summary>Returns all stored data of the newest player.</summary>
    private static string Stored(Database database) =>
        database.Read("SELECT hex(state) || hex(wallet) || records FROM players WHERE id = (SELECT max(id) FROM players)",
            row => row.GetString(0))[0];

    private static (int Code, object Request) Purchase(string what, TestPlayer player, int wrongBy = 0)
    {
        var card = RequestFor(player.Login.shop!.spell!.offers[0]);
        card.expectedPrice += wrongBy;
        return what switch
        {
            "card" => (MessageCodeZL.BUY_SPELL_OFFER, card),
            "chest" => (MessageCodeZL.BUY_CHEST_OFFER,
                new BuyChestRequest
                {
                    chestType = ChestType.QuartzChest,
                    currency = CurrencyType.Hard,
                    expectedPrice = 80 + wrongBy,
                }),
            "vip" => (MessageCodeZL.BUY_VIP_OFFER, new BuyVipRequest { id = 0, expectedPrice = 60 + wrongBy }),
            "gold" => (Handlers.BuyGold.Code, new BuyGoldRequest { goldAmount = 1000, priceInGems = 55 + wrongBy }),
            _ => (Handlers.BuySpecialOffer.Code, new BuySpecialOfferRequest { dealId = 1 + 100 * wrongBy }),
        };
    }

    private TestPlayer Veteran()
    {
        world.Restart(options => options with { MakesVeterans = true });
        return world.Join("ann");
    }

    public static TheoryData<string> Purchases => ["card", "chest", "vip", "gold", "deal"];

    /// <summary>A killed server leaves a write-ahead log that may end anywhere.</summary>
    [Theory]
    [MemberData(nameof(Purchases))]
    public void Purchase_is_atomic_if_the_server_is_killed(string what)
    {
        var ann = Veteran();
        var (code, request) = Purchase(what, ann);
        var before = Stored(world.Server.Database);
        var gems = ann.Wallet.hardCurrency;
        var gold = ann.Wallet.softCurrency;
        var start = new FileInfo(world.CopyFiles() + "-wal").Length;
        ann.Ask<EmptyMessage>(code, request);
        var file = world.CopyFiles();
        var after = Stored(world.Server.Database);
        Assert.True(ann.Wallet.hardCurrency < gems || ann.Wallet.softCurrency < gold);

        byte[] main = File.ReadAllBytes(file), log = File.ReadAllBytes(file + "-wal");
        var found = new List<string>();
        for (var length = start; length < log.Length + 1000; length += 1000)
        {
            File.WriteAllBytes(file, main);
            File.WriteAllBytes(file + "-wal", log[..(int)Math.Min(length, log.Length)]);
            using var database = new Database(file);
            found.Add(Stored(database));
        }
        Assert.Equal([before, after], found.Distinct());
    }

    [Theory]
    [MemberData(nameof(Purchases))]
    public void Refused_purchase_changes_nothing(string what)
    {
        var ann = Veteran();
        foreach (var wrongBy in new[] { -1, 1, 0 })
        {
            if (wrongBy == 0)
                ann.Change(player => player.Wallet.softCurrency = player.Wallet.hardCurrency = 24);
            ann.Client.TakePushes();
            var before = Stored(world.Server.Database);
            var (code, request) = Purchase(what, ann, wrongBy);
            ann.Ask<EmptyMessage>(code, request);
            Assert.Equal(before, Stored(world.Server.Database));
            Assert.Empty(ann.Client.TakePushes());
        }
    }

    [Fact]
    public async Task Two_logins_cannot_spend_the_same_gold_twice()
    {
        for (var round = 0; round < 10; round++)
        {
            using var first = new TestClient(world.Server.WorldPort);
            var login = first.Login(TestClient.Guest($"ann{round}"))!;
            var offers = TestClient.StateIn(login).shop!.spell!.offers;
            world.Server.World.Transact(
                transaction => transaction.Find(login.loginId)!.Wallet.softCurrency = offers[0].prices!.softCurrency);
            using var second = new TestClient(world.Server.WorldPort);
            await Task.WhenAll(
                Task.Run(() =>
                    first.Write(MessageType.Request, 9, MessageCodeZL.BUY_SPELL_OFFER, codec.Serialize(RequestFor(offers[0])))),
                Task.Run(() => second.Login(login.loginInfoList[0], true)));
            second.Ask<BuySpellOfferResponse>(MessageCodeZL.BUY_SPELL_OFFER, RequestFor(offers[1]));

            var ann = world.Join($"ann{round}");
            Assert.Single(ann.Login.shop!.spell!.offers, offer => offer.bought);
            var copies = ann.State.cards.Sum(card => card.count) - TestClient.StateIn(login).cards.Sum(card => card.count);
            Assert.Equal((0, 10), (ann.Wallet.softCurrency, copies));
        }
    }

    [Fact]
    public void Card_offers_are_sold_once_and_change_only_daily()
    {
        var ann = Veteran();
        var today = ann.Login.shop!.spell!;
        Assert.Equal((true, 6), (today.hasNewOffers, today.offers.DistinctBy(offer => offer.spellType).Count()));
        Assert.Equal(today.offers[5].spellType, Buy(ann, today.offers[5]).spell!.spellType);
        var again = Buy(ann, today.offers[5]);
        Assert.Equal(
            (BuyStatus.FailedBuy, true, 4970), (again.status, again.newOffer!.offers[5].bought, ann.Wallet.hardCurrency));

        ann.Change(player => player.Info.arenaLevel++);
        world.Pass(TimeSpan.FromMilliseconds(today.expireTimestamp - world.Now - 1));
        var same = Refresh(ann);
        Assert.False(same.hasNewOffers);
        Assert.Equal(today.offers.Select(offer => offer.spellType), same.offers.Select(offer => offer.spellType));

        world.Time.Advance(TimeSpan.FromMilliseconds(1));
        var late = Buy(ann, today.offers[0]);
        Assert.Equal((BuyStatus.ExpiredOffer, world.Now + UnixTime.Day), (late.status, late.newOffer!.expireTimestamp));
        var next = Refresh(ann);
        Assert.True(next.hasNewOffers);
        Assert.Equal(late.newOffer.offers.Select(offer => offer.spellType), next.offers.Select(offer => offer.spellType));
    }

    [Fact]
    public void Vip_purchases_add_up_and_a_short_gap_does_not_end_the_membership()
    {
        var ann = Veteran();
        var since = world.Now;
        BuyVip(ann, 0, 60);
        world.Pass(TimeSpan.FromDays(1));
        var vip = BuyVip(ann, 1, 120).newVipInfo!;
        Assert.Equal(
            (true, since, since + 10 * UnixTime.Day, 1), (vip.isActive, vip.memberSince, vip.expiresAt, vip.lastPackSlot));
        Assert.Equal(vip.expiresAt, BuyVip(ann, 7, 1).newVipInfo!.expiresAt);

        world.Pass(TimeSpan.FromDays(11));
        Assert.False(ann.State.vipInfo!.isActive);
        vip = BuyVip(ann, 0, 60).newVipInfo!;
        Assert.Equal((since, world.Now + 3 * UnixTime.Day), (vip.memberSince, vip.expiresAt));
        world.Pass(TimeSpan.FromDays(7));
        Assert.Equal(world.Now, BuyVip(ann, 0, 60).newVipInfo!.memberSince);
    }

    [Fact]
    public void Special_offers_appear_when_triggered_and_a_chain_is_bought_in_order()
    {
        var ann = world.Join("ann");
        List<SpecialOffer>? Pushed() => ann.Pushed<PaymentOffer>(Handlers.PaymentOfferBroadcast.Code)
            .Select(push => JsonText.Read<SpecialOffersList<SpecialOffer>>(push.offer)!.Offers).LastOrDefault();
        bool Buys(long deal) =>
            ann.Ask(Handlers.BuySpecialOffer, new BuySpecialOfferRequest { dealId = deal }).status == SimpleStatus.Success;
        ann.Change(player => player.State.tutorialsProgress!.numCompletedBattles = -1);
        ann.Change(player => player.Grant(Rewards.Gems(1000)));
        world.Pass(TimeSpan.FromSeconds(1));
        var deals = Pushed()!;
        Assert.Equal([OfferType.StarterPack, OfferType.ChestOffer], deals.Select(deal => deal.ClientConfig!.OfferType));

        Assert.True(Buys(deals[0].DealId));
        var delivery = Assert.Single(ann.Pushed<PaymentRewards>(Handlers.PaymenOfferBoughtBroadcast.Code));
        Assert.Equal(1000, Assert.Single(delivery.rewards).currencies!.softCurrency);
        Assert.Equal(
            deals[0].ClientConfig!.ChestItemInfo!.CardsCount, delivery.chestRewards!.contents.Sum(reward => reward.spellCount));
        var chain = deals[1].DealId;
        Assert.Equal(
            [false, false, true, false, true], new[] { deals[0].DealId, chain + 1, chain, chain, chain + 1 }.Select(Buys));
        world.Pass(TimeSpan.FromSeconds(1));
        Assert.Null(Pushed());

        // The offer for an arena appears only the first time that the arena is reached.
        foreach (var (arena, isNew) in new[] { (2, true), (1, false), (2, false) })
        {
            ann.Change(player => player.Info.arenaLevel = arena);
            world.Pass(TimeSpan.FromSeconds(1));
            Assert.Equal(isNew ? [chain + 2, chain + 3] : null, Pushed()?.Select(deal => deal.DealId));
        }
        world.Pass(TimeSpan.FromDays(7));
        Assert.Equal(chain + 4, Assert.Single(Pushed()!).DealId);
        Assert.False(Buys(chain + 2));
    }

    [Fact]
    public void Gems_hidden_in_the_credits_are_paid_once()
    {
        world.Join("ann").Ask(Handlers.ClaimCreditsEasterEgg);
        world.Restart();
        var ann = world.Join("ann");
        Assert.Equal((SimpleStatus.Failed, 70), (ann.Ask(Handlers.ClaimCreditsEasterEgg).status, ann.Wallet.hardCurrency));
    }
}
