namespace Gloamcraft.Client;

/// <summary>Announces a friend's challenge away from the main screen.</summary>
[Shell]
public class ChallengeNotificationHint
{
    public static ChallengeNotificationHint? Show(Protocol.ChallengeNotification challenge) => null;
}
