namespace Gloamcraft.Models;

/// <summary>Products created by debug commands. They provide prices for test offers but cannot be bought.</summary>
public class DummyPaymentProviderZl : GenericSingleton<DummyPaymentProviderZl>
{
    public List<TokenOffer> TokenOffers { get; } = [];

    public TokenOffer? GetTokenOfferForIdentifier(string? productId) =>
        TokenOffers.Find(offer => productId != null && offer.ProductId == productId);

    public TokenOffer? GetPromotionOffer(int promotionId) =>
        TokenOffers.Find(offer => offer.IsPromotion && offer.PromotionInfo!.PromotionId == promotionId);

    /// <summary>For testing only. The shop is notified of a success, but nothing is paid or granted.</summary>
    public void Purchase(string productId) => ShopModel.Instance.Dispatch(
        ShopModel.TransactionEvent, new BuyGemsOfferEventArgs(ShopModel.Instance, true, GetTokenOfferForIdentifier(productId)));
}
