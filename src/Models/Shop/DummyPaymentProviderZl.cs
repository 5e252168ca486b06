namespace Gloamcraft.Models;

/// <summary>Products that debug commands make up. They lend their prices to made-up deals, but nothing sells them.</summary>
public class DummyPaymentProviderZl : GenericSingleton<DummyPaymentProviderZl>
{
    public List<TokenOffer> TokenOffers { get; } = [];

    public TokenOffer? GetTokenOfferForIdentifier(string? productId) =>
        TokenOffers.Find(offer => productId != null && offer.ProductId == productId);

    public TokenOffer? GetPromotionOffer(int promotionId) =>
        TokenOffers.Find(offer => offer.IsPromotion && offer.PromotionInfo!.PromotionId == promotionId);

    /// <summary>For tests only: the shop hears of a success, although nothing is paid and nothing granted.</summary>
    public void Purchase(string productId) => ShopModel.Instance.Dispatch(
        ShopModel.TransactionEvent, new BuyGemsOfferEventArgs(ShopModel.Instance, true, GetTokenOfferForIdentifier(productId)));
}
