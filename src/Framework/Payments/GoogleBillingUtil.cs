using System.Collections;
using System.Globalization;
using System.Linq;
using System.Text;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>
/// Sells products through the <see cref="IStore"/>. A purchase is successful when the server has credited it. The results are
/// passed to the <see cref="GoogleAgent"/> in later frames.
/// </summary>
public static class GoogleBillingUtil
{
    public const string NoChargeKey = "store_no_charge";
    private const int Tries = 3;
    private const float SecondsBetweenTries = 2, SecondsForAnswer = 20;

    private static readonly NLogger Logger = new(nameof(GoogleBillingUtil));

    private static string? verificationAddress;

    /// <summary>
    /// Loads the prices and then the version of the billing service. The order matters, because products without a price are
    /// hidden when the version arrives.
    /// </summary>
    public static void StartBillingServiceCheck(
        PaymentsSettings settings, List<TokenOffer> offers, string? userId) => Safely(() =>
    {
        verificationAddress = settings.BillingVerification;
        var canSell = settings.GooglePayment.V3Enabled && !string.IsNullOrWhiteSpace(verificationAddress);
        var productIds = offers.SelectMany(ProductsOf).OfType<string>().Where(id => !string.IsNullOrWhiteSpace(id)).Distinct();
        Services.Store.RequestProducts(canSell ? [.. productIds] : [], products =>
        {
            var prices = JsonText.Write(products.DistinctBy(product => product.Id).ToDictionary(product => product.Id, PriceOf));
            var version = (canSell ? Services.Store.BillingVersion : 0).ToString(CultureInfo.InvariantCulture);
            Answer(agent => agent.PricesFound(prices));
            Answer(agent => agent.SetBillingSupported(version));
            if (canSell && products.Count > 0)
                MainThreadInvoker.StartRoutine(RequestWaits(new PurchaseProof { paymentId = userId }));
        });
    });

    public static void Purchase(string productId, string? userId, Dictionary<string, string> parameters) => Safely(() =>
    {
        var proof = new PurchaseProof { paymentId = userId, productId = productId };
        if (parameters.TryGetValue("dealId", out var deal))
            proof.dealId = long.Parse(deal, CultureInfo.InvariantCulture);
        Services.Store.Buy(productId, purchase =>
        {
            proof.purchaseNumber = purchase.Receipt;
            if (purchase.Succeeded)
                MainThreadInvoker.StartRoutine(Verify(proof));
            else
                Answer(agent => agent.PurchaseFailed());
        });
    });

    /// <summary>Needed for stores that sell in their own scene. The desktop store has none.</summary>
    public static void SignalPaymentSceneClosed()
    {
    }

    private static Dictionary<string, string> PriceOf(StoreProduct product) => new()
    {
        [GoogleWalletPaymentProvider.PriceKey] = product.Price == 0 ? NLocalization.Get(NoChargeKey) : product.PriceText,
        [GoogleWalletPaymentProvider.PriceValueKey] = product.Price.ToString(CultureInfo.InvariantCulture),
        [GoogleWalletPaymentProvider.PriceCurrencyKey] = product.Currency,
    };

    private static string?[] ProductsOf(TokenOffer offer) =>
        [offer.ProductId, offer.IsPromotion ? offer.PromotionInfo!.OldPriceFakeProductId : null];

    /// <summary>
    /// Sends the purchase to the server. It is repeated when no response comes, which is safe because the server recognises a
    /// purchase by its number.
    /// </summary>
    private static IEnumerator Verify(PurchaseProof proof)
    {
        for (var attempt = 1; ; attempt++)
        {
            var request = Post(proof);
            var patience = NTimer.Start(SecondsForAnswer, request.Abort);
            yield return request;
            NTimer.TerminateAndClear(ref patience);
            ReportWaits(request);
            if (request.Error == null)
            {
                var payload = JsonText.Write(new Dictionary<string, string?> { ["productId"] = proof.productId });
                Answer(agent => agent.PurchaseSuccessful(payload));
                yield break;
            }
            if (attempt == Tries || request.Status is >= 400 and < 500)
            {
                Answer(agent => agent.PurchaseValidationFailed());
                yield break;
            }
            yield return new WaitForSeconds(SecondsBetweenTries);
        }
    }

    /// <summary>Requests the waiting times of products. If the server sends none, everything can be bought at any time.</summary>
    private static IEnumerator RequestWaits(PurchaseProof question)
    {
        var request = Post(question);
        yield return request;
        ReportWaits(request);
    }

    private static WebRequest Post(PurchaseProof proof) =>
        WebRequest.Post(verificationAddress ?? "", Encoding.UTF8.GetBytes(JsonText.Write(proof)));

    private static void ReportWaits(WebRequest request)
    {
        if (request.Text is { Length: > 0 } waits)
            Answer(agent => agent.WaitsFound(waits));
    }

    private static void Answer(Action<GoogleAgent> answer) =>
        MainThreadInvoker.InvokeOnNextUpdate(() => answer(GoogleAgent.Instance));

    /// <summary>Logs an exception of the store, so that only the offers are missing.</summary>
    private static void Safely(Action operation)
    {
        try
        {
            operation();
        }
        catch (Exception error)
        {
            Logger.FatalError("The store failed", error);
        }
    }
}
