namespace Gloamcraft.Client;

/// <summary>Tells that the player may ask for a card.</summary>
public sealed class GuildsNotificationCardDonationButton : GuildBadge
{
    public override NotificationData Data() => Guilds.CanRequestCard ? NotificationData.GetGreen(1) : NotificationData.Empty;

    protected override void Subscribe() => WatchDonations();
}
