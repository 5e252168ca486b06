namespace Gloamcraft.Client;

/// <summary>Shown when the player can request a card.</summary>
public sealed class GuildsNotificationCardDonationButton : GuildBadge
{
    public override NotificationData Data() => Guilds.CanRequestCard ? NotificationData.GetGreen(1) : NotificationData.Empty;

    protected override void Subscribe() => WatchDonations();
}
