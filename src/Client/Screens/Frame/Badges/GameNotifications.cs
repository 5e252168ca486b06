/*
 * Maps badge types to shared source objects. A badge looks up its source by type and listens to
 * its signal, while Initialize and Clear pass the call on to all sources.
 */
namespace Gloamcraft.Client;

/// <summary>Contains one data source per kind of badge. They exist until the program ends.</summary>
public static class GameNotifications
{
    /// <summary>
    /// The objects are created once and kept across logins, so a badge can find and subscribe to
    /// its source whether or not Initialize has run.
    /// </summary>
    private static readonly Dictionary<NotificationType, GameNotificationWrapper> Wrappers = new()
    {
        [NotificationType.EditDeckMainScreen] = new EditDeckNotificationMainScreen(),
        [NotificationType.NavigationMainScreen] = new MainScreenNavigationNotification(),
        [NotificationType.CommunityNotifications] = new CommunityNavigationNotification(),
        [NotificationType.ShopNotifications] = new ShopNavigationNotification(),
        [NotificationType.QuestNotification] = new QuestsNavigationNotification(),
        [NotificationType.GuildNotifications] = new GuildsNotificationMainScreen(),
        [NotificationType.GuildChatNotifications] = new GuildsNotificationChatTab(),
        [NotificationType.GuildCardDonationNotifications] = new GuildsNotificationCardDonationsTab(),
        [NotificationType.JoinGuildRequestNotifications] = new JoinGuildRequestNotification(),
        [NotificationType.GuildRecommendedNotifications] = new GuildsNotificationRecommendedTab(),
        [NotificationType.GuildCardDonationButtonNotifications] = new GuildsNotificationCardDonationButton(),
    };

    /// <summary>Called at each login before the models are filled.</summary>
    public static void Initialize()
    {
        foreach (var wrapper in Wrappers.Values)
            wrapper.Initialize();
    }

    public static void Clear()
    {
        // The base method is empty, so this affects only sources that override it.
        foreach (var wrapper in Wrappers.Values)
            wrapper.Clear();
    }

    /// <summary>
    /// Returns null for a type without an entry; the badge then falls back to empty data and hides
    /// itself.
    /// </summary>
    public static GameNotificationWrapper? GetNotificationWrapper(NotificationType type) => Wrappers.GetValueOrDefault(type);
}
