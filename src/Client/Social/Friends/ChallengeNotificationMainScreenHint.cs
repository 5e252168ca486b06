namespace Gloamcraft.Client;

/// <summary>The banner of a friend's challenge.</summary>
[Shell]
public class ChallengeNotificationMainScreenHint : NGroup
{
    public static ChallengeNotificationMainScreenHint? Instance => null;

    public static ChallengeNotificationMainScreenHint? Show(Protocol.ChallengeNotification challenge) => null;
}
