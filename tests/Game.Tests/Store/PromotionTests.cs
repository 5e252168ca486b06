using System.Linq;
using Gloamcraft.Platform;

namespace Gloamcraft.Game.Tests;

public sealed class PromotionTests
{
    private const string Payments = """
        { "Payments": { "PaidPremiumCurrency": { "Providers": { "Order": ["Google"] } },
          "GooglePayment": { "OffersV3": [
          { "ProductId": "small", "Amount": 100, "Order": 1, "ImageId": "1", "BestValue": true },
          { "ProductId": "middle", "Amount": 550, "Order": 2, "ImageId": "2", "MostPopular": true },
          { "ProductId": "large", "Amount": 1200, "Order": 3, "ImageId": "3" },
          { "ProductId": "sale", "Amount": 1200, "Order": 4, "ImageId": "3",
            "PromotionInfo": { "Percentage": "-40 %", "PackageOrderToReplace": 3, "SecondsUntilEnd": 300 } } ] } } }
        """;

    /// <summary>A store that takes money, so that the original prices can be shown crossed out.</summary>
    private sealed class PricedStore : IStore
    {
        public int BillingVersion => 3;

        public void RequestProducts(IReadOnlyList<string> ids, Action<IReadOnlyList<StoreProduct>> answer) =>
            answer([.. ids.Select(id => new StoreProduct(id, 1, "EUR", id == "sale" ? "5,99 €" : "9,99 €"))]);

        public void Buy(string productId, Action<StorePurchase> answer) => answer(new StorePurchase(true, productId));
    }

    [Fact]
    public void Promotion_replaces_its_gem_pack_until_it_ends() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions
        {
            Pictures = false,
            AtServer = options => options with { PaymentSettings = Payments },
            BeforeStart = () => Services.Store = new PricedStore(),
        });
        play.Tap("Shop").Find("5,99 €").Wait("Best value").Wait("Most popular").Wait("-40 %");
        Assert.Equal("9,99 €", play.Read("ItemRenderer002/OldPrice"));

        play.Step(300).Gone("-40 %").Gone("5,99 €").Gone("ItemRenderer002/OldPrice").Wait("x1,200");
    });
}
