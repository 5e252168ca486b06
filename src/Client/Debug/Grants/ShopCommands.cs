using System.IO;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Creates test offers and products for display. The server does not know them.</summary>
public static class ShopCommands
{
    private const string OfferTestFile = "Assets/offerJsonTest.txt";

    private static List<TokenOffer> Products => DummyPaymentProviderZl.Instance.TokenOffers;

    [ExecutableCommand]
    public static void AddStarterPack()
    {
        var offer = Deal(OfferType.StarterPack, 432_000, "Deals/Satchel.svg", Money(CurrencyType.RealMoney, 0));
        offer.ClientConfig!.ChestItemInfo = new() { ChestType = ChestType.GoldChest, Level = 5 };
        offer.Localizations =
            new() { Title = "STARTER PACK", LimitedOfferDescription = "Limited offer", XValueLabel = " X5 \nValue" };
        AddProduct(offer, "starterpack", "100$", "100").PromotionInfo =
            new PromotionInfo { PromotionId = (int)offer.DealId, IsOnSale = true, SecondsUntilEnd = 3600 };
        ShopOffersModel.Instance.AddSpeciialOffer(offer);
    }

    [ExecutableCommand]
    public static void AddSpecialOffer()
    {
        var offer = Deal(OfferType.ChestOffer, 600_000, "Deals/Caravan.svg", Money(CurrencyType.Hard, 500));
        MakeSeries(offer, ChestType.BigQuestChest, 5);
        offer.Localizations = new()
        {
            Title = "LEGENDARY CHEST",
            Description = "Contains 1 Legendary Card",
            LimitedOfferDescription = "Limited offer!"
        };
        AddProduct(offer, "specialoffer", "123$", "232");
        ShopOffersModel.Instance.AddSpeciialOffer(offer);
    }

    [ExecutableCommand]
    public static void AddArenaOffer(int arenaLevel)
    {
        var offer = Deal(OfferType.ArenaOffer, 432_000_000, "Deals/Welcome.svg", Money(CurrencyType.Soft, 5000));
        offer.ClientConfig!.Currencies![1] = Money(CurrencyType.Soft, 1_000_000);
        var chest = arenaLevel switch
        {
            3 => ChestType.ChestArena3,
            4 => ChestType.ChestArena4,
            5 => ChestType.ChestArena5,
            _ => ChestType.ChestArena2,
        };
        MakeSeries(offer, chest, arenaLevel);
        offer.Localizations = new()
        {
            Title = $"ARENA {arenaLevel} OFFER",
            Description = $"Contains at least one epic Arena {arenaLevel} card",
            LimitedOfferDescription = "Limited ONE time offer",
        };
        ShopOffersModel.Instance.AddSpeciialOffer(offer);
    }

    [ExecutableCommand]
    public static void AddGemsOffers() =>
        Products.Add(new TokenOffer { Amount = 100, Price = "0.99 $", PriceCurrency = "$", Order = 5, ImageId = "1" });

    [ExecutableCommand]
    public static void RemoveShopOffers() => ShopOffersModel.Instance.RemoveAllOffers();

    [ExecutableCommand]
    public static void TestOfferJsonSerialization()
    {
        var offers = SpecialOfferUtil.ParseOffers(File.ReadAllText(OfferTestFile));
        EngineLog.Error($"Count from list = {offers.Count}");
        foreach (var offer in offers)
        {
            EngineLog.Error($"Success parsing of shop offer with deal id {offer.DealId}");
            if (offer.ClientConfig != null)
                EngineLog.Error($"Sucess parsing client config with product id {offer.ProductId}");
        }
    }

    [ExecutableCommand]
    public static void SimulateShopOffersUnicast() =>
        Handlers.PaymentOfferBroadcast.Simulate(new PaymentOffer { offer = File.ReadAllText(OfferTestFile) });

    [ExecutableCommand]
    public static void SimulateOfferBoughtUnicast()
    {
        if (ShopOffersModel.Instance.GetOffers() is not [var offer, ..])
        {
            EngineLog.Error("Not stored special offers!");
            return;
        }
        Handlers.PaymenOfferBoughtBroadcast.Simulate(new PaymentRewards
        {
            dealId = offer.DealId,
            rewards = { TestRewards.Money(offer.GoldReward, offer.GemReward) },
            chestRewards = new()
            {
                chestType = ChestType.DiamondChest,
                chestLevel = 3,
                contents = { TestRewards.Cards(SpellType.Freeze, 5) }
            },
        });
    }

    // The store of this game keeps no state on the device. These three commands have no effect, but exist because scripts may
    // call them.
    [ExecutableCommand]
    public static void PopulateAllTokenOffers()
    {
    }

    [ExecutableCommand]
    public static void ClearAllUnfinishedTransactions()
    {
    }

    [ExecutableCommand]
    public static void ClearSavedDataForTransaction(string productid)
    {
    }

    private static CurrencyItemInfo Money(CurrencyType type, int amount) => new() { CurrencyItemType = type, Amount = amount };

    private static SpecialOfferWrapper Deal(OfferType type, long milliseconds, string picture, CurrencyItemInfo price) => new()
    {
        DealId = RandomUtil.GetRandomInt(10, 10_000),
        EndTime = TestTime.FromNow(milliseconds),
        ClientConfig = new()
        {
            OfferType = type,
            BackgroundImage = LocationSettings.Instance.CdnAddress + picture,
            Price = price,
            Currencies = [Money(CurrencyType.Soft, 1000), Money(CurrencyType.Hard, 100)],
        },
    };

    private static void MakeSeries(SpecialOfferWrapper offer, ChestType chest, int level)
    {
        offer.ClientConfig!.ChestItemInfo =
            new() { ChestType = chest, Level = level, CardsCount = RandomUtil.GetRandomInt(1, 4) * 100 };
        offer.NextDealIds = [1];
        offer.TotalPieces = 3;
    }

    private static TokenOffer AddProduct(SpecialOfferWrapper offer, string kind, string price, string value)
    {
        var id = offer.ClientConfig!.ProductId = $"example.gloamcraft.test.{kind}{RandomUtil.GetRandomInt(0, 100)}";
        Products.Add(new TokenOffer { ProductId = id, Amount = 42, Price = price, PriceValue = value, PriceCurrency = "USD" });
        return Products[^1];
    }
}
