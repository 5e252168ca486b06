namespace Gloamcraft.Client;

/// <summary>The badge of the shop's button.</summary>
[Shell]
public class ShopNavigationNotification : GameNotificationWrapper
{
    public override NotificationData Data() => NotificationData.Empty;
}
