namespace Gloamcraft.Client;

/// <summary>Challenges to and from friends.</summary>
[Shell]
public partial class ChallengeFriendModel : BaseWizardModel<ChallengeFriendModel>
{
    public readonly NDelegate<Protocol.ChallengeReactionNotification> OnChallengeReactionNotificationReceived = new();
    public readonly NDelegate<Protocol.CancelChallengeNotification> OnCancelNotificationReceived = new();

    /// <summary>0 when the player has challenged nobody.</summary>
    public long ChallengedFriendId { get; set; }

    public Protocol.ChallengeNotification? ReceivedChallenge { get; set; }

    [Shell]
    public void ChallengeFriend(long friendId)
    {
    }

    public readonly NDelegate<Protocol.ChallengeNotification> OnChallengeReceived = new();
}
