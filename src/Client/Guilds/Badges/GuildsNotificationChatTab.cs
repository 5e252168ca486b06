namespace Gloamcraft.Client;

/// <summary>Counts unread chat messages, or shows that a chest can be claimed.</summary>
public sealed class GuildsNotificationChatTab : GuildBadge
{
    public override NotificationData Data()
    {
        if (!Guilds.IsInGuild)
            return NotificationData.Empty;
        if (GuildsScreen.IsShowingTab(GuildsScreen.GuildChatTabIndex) && Chat.NumberOfUnreadChatNotifications > 0)
        {
            Guilds.MarkGuildEventUnlockedNotificationSeen();
            Guilds.MarkChestEventStartedSeen();
        }
        return Guilds.ShowClaimChestNotification
            ? NotificationData.GetGreen(1)
            : NotificationData.GetRed(Chat.NumberOfUnreadChatNotifications);
    }

    protected override void Subscribe() => WatchChat();
}
