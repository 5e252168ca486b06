using System.Globalization;

namespace Gloamcraft.Client;

public abstract partial class AnalyticsZlTracker
{
    public static void ClickOnPaymentPurchaseOffer(TokenOffer offer) => Track(6401, InfoEventType, "productId", offer.ProductId);

    public static void RateThisAppShowed(bool firstTime, bool alreadyDeclined) => TrackRating(6005, firstTime, alreadyDeclined);

    public static void RateThisAppConfiremd(bool firstTime, bool alreadyDeclined) => TrackRating(6006, firstTime, alreadyDeclined);

    public static void RateThisAppCanceled(bool firstTime, bool alreadyDeclined) => TrackRating(6007, firstTime, alreadyDeclined);

    private static void TrackRating(int eventId, bool firstTime, bool alreadyDeclined) => Track(eventId, GameEventType, new List<EventParam>
    {
        new("firstTime", firstTime.ToString()),
        new("alreadyDeclined", alreadyDeclined.ToString()),
        new("platformId", StoreData.Instance.PlatformId.ToString(CultureInfo.InvariantCulture)),
    });
}
