namespace Gloamcraft.Client;

/// <summary>Counts those who wait for the player's leave to join.</summary>
public sealed class JoinGuildRequestNotification : GuildBadge
{
    public override NotificationData Data() => NotificationData.GetRed(JoinRequestCount);

    protected override void Subscribe() => WatchMembers();
}
