using System.Globalization;
using System.Linq;
using System.Text.Json;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>Sells the products of the payment settings through <see cref="GoogleBillingUtil"/>.</summary>
public class GoogleWalletPaymentProvider(string name) : DirectPaymentProvider(name)
{
    public const string PriceKey = "price", PriceValueKey = "priceDouble", PriceCurrencyKey = "priceCurrency";

    private const int SupportedBillingVersion = 3;

    /// <summary>The last version that the store has reported, or -1 if it hasn't reported one yet.</summary>
    public static int GoogleWalletSupportedVersion => StoredVersion.GetValueOrDefault(-1);

    private static IPlayerPrefsVariable<int> StoredVersion => PlayerPrefVariables.GetInt("GWVersion");

    public override void Initialize(string userId)
    {
        base.Initialize(userId);
        var settings = PaymentsSettings.Instance;
        TokenOffers = [.. settings.GooglePayment.OffersV3.OfType<TokenOffer>().OrderBy(offer => offer.Order)];
        State = ProviderState.Initializing;
        GoogleBillingUtil.StartBillingServiceCheck(settings, TokenOffers, userId);
        AnalyticsUtilTracker.PaymentRequstedProductData(StoreData.Instance.PlatformId);
    }

    public override void Clear()
    {
        base.Clear();
        TokenOffers = [];
    }

    public override void Purchase(
        string productId, int amount, string? price, string? currency, Dictionary<string, string> parameters)
    {
        base.Purchase(productId, amount, price, currency, parameters);
        GoogleBillingUtil.Purchase(productId, UserId, parameters);
    }

    /// <summary>Stops at the first invalid record and keeps the prices before it.</summary>
    public void PricesFound(string text)
    {
        var prices = new Dictionary<string, string>();
        foreach (var (productId, record) in Read<Dictionary<string, Dictionary<string, string>?>>(text) ?? [])
        {
            if (record == null || !record.TryGetValue(PriceKey, out var price)
                || !record.TryGetValue(PriceValueKey, out var value)
                || !record.TryGetValue(PriceCurrencyKey, out var currency))
            {
                return;
            }
            prices[productId] = price;
            if (TokenOffers.Find(offer => offer.ProductId == productId) is { } priced)
            {
                priced.Price = price;
                priced.PriceValue = value;
                priced.PriceCurrency = currency;
            }
        }
        if (prices.Count > 0)
            TokenOffer.SetOldValueToPromotions(TokenOffers, prices);
    }

    /// <summary>
    /// Receives the number of seconds until products can be bought again. Products that aren't listed can be bought now.
    /// </summary>
    public void WaitsFound(string text)
    {
        if (Read<Dictionary<string, int>>(text) is not { } waits)
            return;
        foreach (var offer in TokenOffers)
            offer.WaitFor(TimeSpan.FromSeconds(waits.GetValueOrDefault(offer.ProductId ?? "")));
        DispatchUpdated();
    }

    /// <summary>Called when the check of the store is complete.</summary>
    public void SetBillingSupported(string text)
    {
        _ = int.TryParse(text, CultureInfo.InvariantCulture, out var version);
        State = ProviderState.Ready;
        StoredVersion.Value = version;
        foreach (var offer in TokenOffers)
        {
            offer.Hidden |= string.IsNullOrWhiteSpace(offer.Price)
                || offer.IsPromotion && string.IsNullOrWhiteSpace(offer.PromotionInfo!.OldValue);
            if (offer is { IsAvailable: true, IsPromotion: true, PromotionInfo: { IsExpiring: true } promotion })
                promotion.StartCountdown();
        }
        HasOffers = version == SupportedBillingVersion && TokenOffers.Exists(offer => offer.IsAvailable);
        DispatchUpdated();
        if (HasOffers)
            AnalyticsUtilTracker.PaymentRequstProductDataSuccess(StoreData.Instance.PlatformId);
        else
            AnalyticsUtilTracker.PaymentRequstProductDataFailed(StoreData.Instance.PlatformId);
    }

    /// <summary>
    /// Also reports success when the text names no product, because the store has confirmed the purchase and only the server
    /// credits gems.
    /// </summary>
    public void PurchaseSuccessful(string payload) => OnTransactionSuccess(
        Read<Dictionary<string, JsonElement>>(payload)?.GetValueOrDefault("productId").ToString() ?? "");

    public void PurchaseFailed() => OnTransactionFailed();

    public void SignalPaymentSceneClosed() => GoogleBillingUtil.SignalPaymentSceneClosed();

    private static T? Read<T>(string text) where T : class
    {
        try
        {
            return JsonText.Read<T>(text);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
