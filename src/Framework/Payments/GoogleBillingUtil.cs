using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>What is asked of the plug-in's billing. Its answers come to the <see cref="GoogleAgent"/>.</summary>
public static class GoogleBillingUtil
{
    public const string ControllerClassName = "eu.vorhale.common.android.GoogleBillingController";

    private static NAndroidJavaObject Controller =>
        NAndroidJavaObject.GetSingletonInstanceSafe(ControllerClassName, "getInstance");

    private static NAndroidJavaObject Activity => NAndroidJavaObject.GetEngineActivitySafe();

    public static void StartBillingServiceCheck(PaymentsSettings settings, List<TokenOffer> offers)
    {
        var controller = Controller;
        controller.CallSafe(
            "setEnableAndValidate", false, settings.GooglePayment.V3Enabled, settings.GooglePayment.V3ValidationEnabled);
        controller.CallSafe("setVerificationAddress", Activity, settings.BillingVerification);
        if (AppSettings.Instance.LocationCode is { Length: > 0 } country)
            controller.CallSafe("setLocationCode", Activity, country);
        controller.CallSafe(
            "setProductIds", [offers.SelectMany(ProductsOf).Where(id => !string.IsNullOrWhiteSpace(id)).Distinct().ToArray()]);
        controller.CallSafe("startSetup", Activity);
        controller.CallSafe("setApplicationVersion", VersionSettings.Instance.ApplicationVersion);
        NEngineEvents.ApplicationQuit += SignalShutdown;
    }

    public static void Purchase(
        string productId, string? userId, int amount, string? price, string? currency, Dictionary<string, string> parameters)
    {
        object?[] arguments = [productId, userId, amount, price, currency, StoreData.Instance.PlatformId];
        Controller.CallSafe("purchase", parameters.Count == 0 ? arguments : [.. arguments, JsonForm.Write(parameters)]);
    }

    public static void SignalPaymentSceneClosed() => Controller.CallSafe("handleActivityFinish", Activity);

    private static void SignalShutdown()
    {
        NEngineEvents.ApplicationQuit -= SignalShutdown;
        Controller.CallSafe("signalShutDown");
    }

    private static string?[] ProductsOf(TokenOffer offer) =>
        [offer.ProductId, offer.IsPromotion ? offer.PromotionInfo!.OldPriceFakeProductId : null];
}
