namespace Gloamcraft.Framework;

public abstract partial class AnalyticsUtilTracker
{
    private const string PaymentSourceKey = "PaymentSource";

    public static void PaymentValidated(string tokenAmount) =>
        Track(369, PaymentEventType, new EventParam("token_amount", tokenAmount), new("platform", PlatformInfo.PlatformName));

    public static void PaymentFailed() => Track(370, PaymentEventType);

    public static void PaymentRequstedProductData(int platformId) => TrackProductData(2200, platformId);
    public static void PaymentRequstProductDataSuccess(int platformId) => TrackProductData(2201, platformId);
    public static void PaymentRequstProductDataFailed(int platformId) => TrackProductData(2202, platformId);

    public static void VideoAvailabilityRequestSent() => Track(2010, InfoEventType);

    public static void VideoAvailable(string paymentSource) => Track(2011, InfoEventType, PaymentSourceKey, paymentSource);
    public static void VideoNotAvailable() => Track(2012, InfoEventType);

    public static void WatchVideoConfirm(string paymentSource, int currencyType) =>
        Track(2013, InfoEventType, new(PaymentSourceKey, paymentSource), Number("currencyType", currencyType));

    public static void WatchVideoClosed(string paymentSource) => Track(2014, InfoEventType, PaymentSourceKey, paymentSource);
    public static void WatchVideoFailed(string paymentSource) => Track(2015, InfoEventType, PaymentSourceKey, paymentSource);
    public static void VideoNotAvailableOnPlay(int currencyType) =>
        Track(2016, InfoEventType, Number("currencyType", currencyType));
    public static void AdNetworkV4VCInvoked(bool success) => Track(2017, InfoEventType, Flag("success", success));

    public static void AdNetworkVideoFinishedInvoked(bool success) => Track(2018, InfoEventType, Flag("success", success));

    public static void LimitReached(int limit) => Track(2019, InfoEventType, Number("limit", limit));

    private static void TrackProductData(int eventId, int platformId) =>
        Track(eventId, InfoEventType, Number("platformId", platformId), AnalyticsUniqueId);
}
