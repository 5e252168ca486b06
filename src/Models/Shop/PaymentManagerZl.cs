using System.Globalization;

namespace Gloamcraft.Models;

/// <summary>Access to the products that the store sells for real money.</summary>
public class PaymentManagerZl : GenericSingleton<PaymentManagerZl>
{
    private static DirectPaymentProvider? Store => PaidPremiumCurrencyModel.Instance.NativePaymentProvider;

    /// <summary>The offers that can currently be bought.</summary>
    public List<TokenOffer> GetTokenOffers() =>
        Store is { HasOffers: true } store ? ReturnValideTokenOffer(store.TokenOffers) : [];

    public static List<TokenOffer> ReturnValideTokenOffer(List<TokenOffer> offers) => offers.FindAll(offer => offer.IsAvailable);

    public TokenOffer? GetTokenOfferForIdentifier(string? productId) =>
        GetTokenOffers().Find(offer => offer.ProductId == productId)
        ?? DummyPaymentProviderZl.Instance.GetTokenOfferForIdentifier(productId);

    /// <param name="dealId">The id of the special offer for which the product is bought.</param>
    public void Purchase(TokenOffer offer, long? dealId = null)
    {
        AnalyticsZlTracker.ClickOnPaymentPurchaseOffer(offer);
        var parameters = new Dictionary<string, string>
        {
            ["loginId"] = LoginModel.Instance.LoginId.ToString(CultureInfo.InvariantCulture),
        };
        if (dealId is { } deal)
            parameters["dealId"] = deal.ToString(CultureInfo.InvariantCulture);
        Store?.Purchase(offer.ProductId ?? "", offer.Amount, offer.PriceValue, offer.PriceCurrency, parameters);
    }
}
