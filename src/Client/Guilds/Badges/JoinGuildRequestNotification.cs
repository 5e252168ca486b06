namespace Gloamcraft.Client;

/// <summary>Counts the players who are waiting for permission to join.</summary>
public sealed class JoinGuildRequestNotification : GuildBadge
{
    public override NotificationData Data() => NotificationData.GetRed(JoinRequestCount);

    protected override void Subscribe() => WatchMembers();
}
