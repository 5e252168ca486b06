namespace Gloamcraft.Client;

/// <summary>Counts new donations and requests, or shows that the player can request a card.</summary>
public sealed class GuildsNotificationCardDonationsTab : GuildBadge
{
    public override NotificationData Data()
    {
        if (!Guilds.IsInGuild)
            return NotificationData.Empty;
        if (GuildsScreen.IsShowingTab(GuildsScreen.GuildCardDonationTabIndex)
            && Guilds.NumberOfUnseenCardDonationsNotifications > 0)
        {
            Guilds.MarkDonationUnlockedNotificationSeen();
        }
        var news = Guilds.NumberOfUnseenCardDonationsNotifications + Guilds.NumberOfUnseenCardRequests;
        return news > 0 || !Guilds.CanRequestCard ? NotificationData.GetRed(news) : NotificationData.GetGreen(1);
    }

    protected override void Subscribe() => WatchDonations();
}
