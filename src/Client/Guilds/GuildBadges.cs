/*
 * Gives the guilds' button and tabs a badge type each, all derived from one wrapper that returns
 * NotificationData.Empty, so none of the derived types supplies notification data of its own.
 */
namespace Gloamcraft.Client;

/// <summary>The badges of the guilds' button and tabs.</summary>
[Shell]
public class GuildsNotificationMainScreen : GameNotificationWrapper
{
    public override NotificationData Data() => NotificationData.Empty;
}

[Shell] public class GuildsNotificationChatTab : GuildsNotificationMainScreen;
[Shell] public class GuildsNotificationCardDonationsTab : GuildsNotificationMainScreen;
[Shell] public class JoinGuildRequestNotification : GuildsNotificationMainScreen;
[Shell] public class GuildsNotificationRecommendedTab : GuildsNotificationMainScreen;
[Shell] public class GuildsNotificationCardDonationButton : GuildsNotificationMainScreen;
