using System.Collections;
using System.Globalization;
using System.Linq;
using System.Text;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>
/// Sells through the <see cref="IStore"/>, and has the server credit what was sold. Only then a purchase has succeeded.
/// </summary>
[PluginClass(GoogleBillingUtil.ControllerClassName)]
internal sealed class BillingController
{
    public const string NoChargeKey = "store_no_charge";

    private const int Tries = 3;
    private const float SecondsBetweenTries = 2, SecondsForAnswer = 20;

    private static readonly BillingController Instance = new();

    private bool isEnabled;
    private string? verificationAddress;
    private string[] productIds = [];

    public static BillingController GetInstance() => Instance;

    /// <summary>Every purchase is validated: nothing else makes the server give what was bought.</summary>
    public void SetEnableAndValidate(bool olderVersions, bool enabled, bool validates) => isEnabled = enabled;

    public void SetVerificationAddress(EnginePlayer activity, string? address) => verificationAddress = address;

    /// <summary>The desktop's store sells the same in every country and to every version, and keeps no connection.</summary>
    public void SetLocationCode(EnginePlayer activity, string country)
    {
    }

    public void SetApplicationVersion(int version)
    {
    }

    public void SignalShutDown() => isEnabled = false;

    public void SetProductIds(string[] ids) => productIds = ids;

    /// <summary>Prices first: what has none when the version arrives stays hidden.</summary>
    public void StartSetup(EnginePlayer activity)
    {
        var canSell = isEnabled && !string.IsNullOrWhiteSpace(verificationAddress);
        Services.Store.RequestProducts(canSell ? productIds : [], products =>
        {
            Answer(nameof(GoogleAgent.PricesFound),
                JsonForm.Write(products.DistinctBy(product => product.Id).ToDictionary(product => product.Id, PriceOf)));
            Answer(nameof(GoogleAgent.SetBillingSupported),
                (canSell ? Services.Store.BillingVersion : 0).ToString(CultureInfo.InvariantCulture));
        });
    }

    public void Purchase(string productId, string? paymentId, int amount, string? price, string? currency, int platformId,
        string parameters = "{}")
    {
        var proof = new PurchaseProof { paymentId = paymentId, productId = productId };
        if (JsonForm.Read<Dictionary<string, string>>(parameters)!.TryGetValue("dealId", out var deal))
            proof.dealId = long.Parse(deal, CultureInfo.InvariantCulture);
        Services.Store.Buy(productId, purchase =>
        {
            proof.purchaseNumber = purchase.Receipt;
            if (purchase.Succeeded)
                MainThreadInvoker.StartRoutine(Verify(proof));
            else
                Answer(nameof(GoogleAgent.PurchaseFailed));
        });
    }

    private static Dictionary<string, string> PriceOf(StoreProduct product) => new()
    {
        [GoogleWalletPaymentProvider.PriceKey] = product.Price == 0 ? NLocalization.Get(NoChargeKey) : product.PriceText,
        [GoogleWalletPaymentProvider.PriceValueKey] = product.Price.ToString(CultureInfo.InvariantCulture),
        [GoogleWalletPaymentProvider.PriceCurrencyKey] = product.Currency,
    };

    private static void Answer(string method, string text = "") => DevicePlugin.Answer(GoogleAgent.SceneObjectName, method, text);

    /// <summary>Asks again where no answer came; the server knows a purchase by its number.</summary>
    private IEnumerator Verify(PurchaseProof proof)
    {
        for (var attempt = 1; ; attempt++)
        {
            var request = WebRequest.Post(verificationAddress ?? "", Encoding.UTF8.GetBytes(JsonForm.Write(proof)));
            var patience = NTimer.Start(SecondsForAnswer, request.Abort);
            yield return request;
            NTimer.TerminateAndClear(ref patience);
            if (request.Error == null)
            {
                Answer(nameof(GoogleAgent.PurchaseSuccessful),
                    JsonForm.Write(new Dictionary<string, string?> { ["productId"] = proof.productId }));
                yield break;
            }
            if (attempt == Tries || request.Status is >= 400 and < 500)
            {
                Answer(nameof(GoogleAgent.PurchaseValidationFailed));
                yield break;
            }
            yield return new WaitForSeconds(SecondsBetweenTries);
        }
    }
}
