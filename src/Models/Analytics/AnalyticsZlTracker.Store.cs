namespace Gloamcraft.Models;

public abstract partial class AnalyticsZlTracker
{
    public static void ClickOnPaymentPurchaseOffer(TokenOffer offer) => Track(6401, InfoEventType, "productId", offer.ProductId);

    /// <param name="action">"show", "open", "start purchase" or "cancel purchase".</param>
    public static void SendSpecialOfferAction(SpecialOfferWrapper offer, string action) => Track(
        2101, InfoEventType, Number("deal_id", offer.DealId), new("action", action), Number("campaign_id", offer.CampaignId),
        Number("offer_id", offer.OfferId), Number("offer_index", offer.OfferIndex), new("Reason", offer.Reason));

    public static void RateThisAppShowed(bool firstTime, bool alreadyDeclined) => TrackRating(6005, firstTime, alreadyDeclined);

    public static void RateThisAppConfiremd(bool firstTime, bool alreadyDeclined) =>
        TrackRating(6006, firstTime, alreadyDeclined);

    public static void RateThisAppCanceled(bool firstTime, bool alreadyDeclined) => TrackRating(6007, firstTime, alreadyDeclined);

    private static void TrackRating(int eventId, bool firstTime, bool alreadyDeclined) => TrackGameEvent(
        eventId, Flag("firstTime", firstTime), Flag("alreadyDeclined", alreadyDeclined),
        Number("platformId", StoreData.Instance.PlatformId));
}
