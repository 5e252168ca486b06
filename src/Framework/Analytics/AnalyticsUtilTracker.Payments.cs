namespace Gloamcraft.Framework;

public abstract partial class AnalyticsUtilTracker
{
    private const string PaymentSourceKey = "PaymentSource";

    public static void PaymentValidated(string tokenAmount) =>
        Track(369, PaymentEventType, "token_amount", tokenAmount, "platform", "Android");
    public static void PaymentFailed() => Track(370, PaymentEventType);

    // These three still lack the unique id.
    [Shell]
    public static void PaymentRequstedProductData(int platformId) =>
        Track(2200, InfoEventType, "platformId", Text(platformId));

    [Shell]
    public static void PaymentRequstProductDataSuccess(int platformId) =>
        Track(2201, InfoEventType, "platformId", Text(platformId));

    [Shell]
    public static void PaymentRequstProductDataFailed(int platformId) =>
        Track(2202, InfoEventType, "platformId", Text(platformId));

    public static void VideoAvailable(string paymentSource) => Track(2011, InfoEventType, PaymentSourceKey, paymentSource);
    public static void VideoNotAvailable() => Track(2012, InfoEventType);

    public static void WatchVideoConfirm(string paymentSource, int currencyType) =>
        Track(2013, InfoEventType, PaymentSourceKey, paymentSource, "currencyType", Text(currencyType));

    public static void WatchVideoClosed(string paymentSource) => Track(2014, InfoEventType, PaymentSourceKey, paymentSource);
    public static void WatchVideoFailed(string paymentSource) => Track(2015, InfoEventType, PaymentSourceKey, paymentSource);
    public static void VideoNotAvailableOnPlay(int currencyType) =>
        Track(2016, InfoEventType, "currencyType", Text(currencyType));
    public static void LimitReached(int limit) => Track(2019, InfoEventType, "limit", Text(limit));
    public static void AttributionAppLaunch() => Track(821, InfoEventType);
}
