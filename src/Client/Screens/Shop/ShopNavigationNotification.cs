namespace Gloamcraft.Client;

/// <summary>
/// The badge of the shop button. It is shown when there are new cards or an offer that the player has not seen.
/// </summary>
public class ShopNavigationNotification : GameNotificationWrapper
{
    public override NotificationData Data() =>
        TutorialsModel.Instance.AreAllTutorialBattlesFinished
        && (ShopModel.Instance.NumOfNotification > 0 || ShopOffersModel.Instance.HasNewOffers)
            ? NotificationData.ExclamationMark()
            : NotificationData.Empty;

    public override void OnNotificationViewed() => ShopOffersModel.Instance.MarkAllAsSeen();

    protected override void Subscribe()
    {
        ShopModel.Instance.Subscribe(ShopModel.NumberOfNotificationChanged, Signal);
        ShopModel.Instance.Subscribe(ShopModel.TransactionEvent, Signal);
        ShopModel.Instance.Subscribe(ShopModel.PaymentProviderEvent, Signal);
        ShopOffersModel.Instance.Subscribe(ShopOffersModel.OffersUpdated, Signal);
        ShopOffersModel.Instance.Subscribe(ShopOffersModel.OffersSeen, Signal);
    }
}
