namespace Gloamcraft.Framework;

// Events about app stores and their receipts.
public abstract partial class AnalyticsUtilTracker
{
    public static void PurchaseValidationServerUnreachable(int platformId) =>
        Track(922, InfoEventType, Number("platform_id", platformId));

    public static void ApplePurchasePaymentValidatorGeneralValidatorError() => Track(923, InfoEventType);

    public static void ApplePurchasePaymentValidatorValidationFailed() => Track(924, InfoEventType);

    public static void AppleProductPurchaseAwaitingConfirmationEvent(string productId) => TrackProduct(2060, productId);

    public static void ApplePurchaseSuccessful(string productId) => TrackProduct(2061, productId);

    public static void ApplePurchaseCancelled() => Track(2062, InfoEventType);

    public static void ApplePurchaseFailed() => Track(2063, InfoEventType);

    public static void InAppPurchasesDisabled() => Track(2064, InfoEventType);

    public static void ApplePurchaseStarted(string productId) => TrackProduct(2065, productId);

    public static void ApplePurchaseStartedWithOngoingTransaction(string productId) => TrackProduct(2066, productId);

    public static void ApplePurchaseStarterWithNoOffers(string productId) => TrackProduct(2067, productId);

    public static void ClearedHangingTransactions(string productId) => TrackProduct(2068, productId);

    public static void ApplePurchaseInfoParsingFailed() => Track(413, ErrorEventType);

    public static void BadAppleApplicationIdInReceipt() => Track(414, ErrorEventType);

    public static void BadAppleProductIdInReceipt() => Track(415, ErrorEventType);

    public static void ApplePurchaseInfoAlreadyFound() => Track(416, ErrorEventType);

    public static void ErrorParsingGoogleWalletV2Offers() => Track(418, ErrorEventType);

    public static void ErrorParsingGoogleTokenOfferCurrency() => Track(419, ErrorEventType);

    private static void TrackProduct(int eventId, string productId) => Track(eventId, InfoEventType, "productId", productId);
}
