namespace Gloamcraft.Client;

/// <summary>Counts invitations, and refusals of the player's applications.</summary>
public sealed class GuildsNotificationRecommendedTab : GuildBadge
{
    public override NotificationData Data()
    {
        if (Guilds.IsInGuild)
            return NotificationData.Empty;
        if (GuildsScreen.IsShowingTab(GuildsScreen.GuildRecommendedTabIndex) && Guilds.NumOfJoinAndInviteNotifications > 0)
            Guilds.MarkJoinAndInviteNotificationsSeen();
        return NotificationData.GetRed(Guilds.NumOfJoinAndInviteNotifications);
    }

    public override void OnNotificationViewed() => Guilds.MarkJoinAndInviteNotificationsSeen();

    protected override void Subscribe() => Watch(GuildsModel.GuildInviteOrJoinRequestChanged);
}
