using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>
/// Challenges to and from friends. It keeps the one that awaits the player's answer; the waiting for a friend's answer is
/// <see cref="ChallengeBattleStarter"/>'s. Only the server lets a challenge run out.
/// </summary>
public sealed partial class ChallengeFriendModel : BaseWizardModel<ChallengeFriendModel>
{
    private const long TimeToLive = long.MaxValue / 2;

    public readonly NDelegate<ChallengeNotification> OnChallengeReceived = new();
    public readonly NDelegate<ChallengeReactionNotification> OnChallengeReactionNotificationReceived = new();
    public readonly NDelegate<CancelChallengeNotification> OnCancelNotificationReceived = new();

    private long timeChallengeReceived;

    /// <summary>0 when the player has challenged nobody.</summary>
    public long ChallengedFriendId { get; set; }

    public ChallengeNotification? ReceivedChallenge { get; set; }

    /// <summary>Whose challenge awaits an answer.</summary>
    public long? ChallengerId => ReceivedChallenge?.challenger?.userInfo?.userId;

    private static IBattleModel Battles => IBattleModel.Instance;
    private static WizardType MyWizard => WizardModel.Instance.ActiveWizardType;

    private bool UserAvailableToReceiveChallenge =>
        ReceivedChallenge == null && Battles.IsInMainMenu;

    /// <summary>The caller makes sure that it is a friend, and one who is available.</summary>
    public void ChallengeFriend(long friendId)
    {
        if (ChallengedFriendId != 0)
            return;
        var friend = FriendsModel.Instance.GetFriend(friendId) ?? throw new InvalidOperationException("Friend cannot be found.");
        if (ChallengerId == friendId)
        {
            RespondToChallenge(friendId, isAccepted: true, removeChallenge: true);
            return;
        }
        if (friend.AvailabilityStatus != AvailabilityStatus.Available)
            throw new InvalidOperationException("Friend not online!?");
        var request =
            new ChallengeFriendRequest { myWizard = MyWizard, opponentUserId = friendId, challengeTTLMillis = TimeToLive };
        Handlers.ChallengeFriend.Ask(request, answer => OnChallengePlaced(friend, answer));
    }

    public void RespondToChallenge(long challengerId, bool isAccepted, bool removeChallenge)
    {
        // When two challenges have crossed, the player is waiting for this very battle already.
        if (isAccepted && Battles.IsReadyToStart(false) && ReceivedChallenge?.challenger is { userInfo: { } user } side)
            Battles.StartChallengeBattle(user.ToUserInfo(), side.wizard == null ? null : new WizardInfo(side.wizard));
        var request = new ChallengeReactionRequest { challengerUserId = challengerId, accept = isAccepted, myWizard = MyWizard };
        Handlers.ChallengeFriendReaction.Ask(request, answer =>
        {
            if (isAccepted && answer.status == SimpleStatus.Failed)
                Battles.ChallengeRejected();
            if (ReceivedChallenge != null)
            {
                AnalyticsZlTracker.ChallengeFriendInviteResolved(
                    challengerId, UserModel.Instance.UserId, timeChallengeReceived, Game.Clock.CurrentTime,
                    isAccepted ? "accept" : "reject");
            }
            if (removeChallenge && ChallengerId == challengerId)
                ReceivedChallenge = null;
        });
    }

    public override void Subscribe()
    {
        Handlers.ChallengeNotification.Subscribe(OnChallengeReceivedFromServer);
        Handlers.ChallengeReactionNotification.Subscribe(OnReactionReceivedFromServer);
        Handlers.CancelChallengeNotification.Subscribe(OnCancelChallengeNotification);
        World.SubscribeForSessionEvents(OnInQueueSessionEvents);
    }

    /// <summary>The subscriptions end with the session.</summary>
    public override void Clear()
    {
        base.Clear();
        (ReceivedChallenge, ChallengedFriendId) = (null, 0);
        (lastAvailabilitySendToServer, secondsUntilRefresh) = (null, 0);
    }

    private void OnChallengePlaced(UserInfo friend, ChallengeFriendResponse answer)
    {
        if (answer.status == SimpleStatus.Failed)
        {
            Screenshot.Pop(false);
            // Mostly a friend who has just said no twice.
            Toaster.ToastLocalized("challenge_friend_refused");
            return;
        }
        AnalyticsZlTracker.ChallengeFriendInviteSent(UserModel.Instance.UserId, friend.UserId, Game.Clock.CurrentTime);
        ChallengedFriendId = friend.UserId;
        Battles.StartChallengeBattle(friend, null);
    }

    private void OnChallengeReceivedFromServer(int handlerCode, object? message)
    {
        if (message is not ChallengeNotification { challenger.userInfo.userId: var challengerId } challenge)
            return;
        var hasCrossed = challengerId == ChallengedFriendId;
        if (!hasCrossed && !UserAvailableToReceiveChallenge)
        {
            RespondToChallenge(challengerId, isAccepted: false, removeChallenge: false);
            return;
        }
        (ReceivedChallenge, timeChallengeReceived) = (challenge, Game.Clock.CurrentTime);
        // A friend who has joined since the last look is known before the battle is over.
        if (!FriendsModel.Instance.IsFriend(challengerId) && Services.SocialNetwork.IsLoggedIn)
            SocialNetworkModel.Instance.LinkAndLoginWithSocialNetwork(SocialNetworkType.FACEBOOK, linkUser: false);
        if (hasCrossed)
            RespondToChallenge(challengerId, isAccepted: true, removeChallenge: true);
        else
            OnChallengeReceived.Dispatch(challenge);
    }

    private void OnReactionReceivedFromServer(int handlerCode, object? message)
    {
        if (message is ChallengeReactionNotification reaction)
            OnChallengeReactionNotificationReceived.Dispatch(reaction);
    }

    private void OnCancelChallengeNotification(int handlerCode, object? message)
    {
        if (message is not CancelChallengeNotification cancel)
            return;
        OnCancelNotificationReceived.Dispatch(cancel);
        if (ChallengerId == cancel.challengerId)
            ReceivedChallenge = null;
    }
}
