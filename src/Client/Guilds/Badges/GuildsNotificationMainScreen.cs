namespace Gloamcraft.Client;

/// <summary>
/// The badge on the button that leads to the guild screen. It counts everything new there, or else shows what the player
/// could do.
/// </summary>
public sealed class GuildsNotificationMainScreen : GuildBadge
{
    public override NotificationData Data()
    {
        if (!TutorialsModel.Instance.AreAllTutorialBattlesFinished)
            return NotificationData.Empty;
        var wasRemoved = UserPlayerPrefs.CachedGuildName.IsStored && !Guilds.IsInGuild;
        if (wasRemoved)
            return NotificationData.ExclamationMark();
        var news = Chat.NumberOfUnreadChatNotifications + Guilds.NumberOfUnseenCardDonationsNotifications
            + Guilds.NumOfJoinAndInviteNotifications + Guilds.NumberOfUnseenCardRequests + JoinRequestCount;
        return news > 0
            ? NotificationData.GetRed(news)
            : NotificationData.GetGreen((Guilds.ShowClaimChestNotification ? 1 : 0) + (Guilds.CanRequestCard ? 1 : 0));
    }

    protected override void Subscribe()
    {
        WatchChat();
        WatchDonations();
        WatchMembers();
        Watch(GuildsModel.GuildCachedNameRefreshed, GuildsModel.GuildInviteOrJoinRequestChanged);
    }
}
