namespace Gloamcraft.Client;

/// <summary>The badge of the quests' button.</summary>
[Shell]
public class QuestsNavigationNotification : GameNotificationWrapper
{
    public override NotificationData Data() => NotificationData.Empty;
}
