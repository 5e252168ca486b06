using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>
/// Challenges between friends. It stores the challenge that the player has to answer. <see cref="ChallengeBattleStarter"/>
/// handles the wait for a friend's answer. Only the server lets challenges expire.
/// </summary>
public sealed partial class ChallengeFriendModel : BaseWizardModel<ChallengeFriendModel>
{
    private const long TimeToLive = long.MaxValue / 2;

    public readonly NDelegate<ChallengeNotification> OnChallengeReceived = new();
    public readonly NDelegate<ChallengeReactionNotification> OnChallengeReactionNotificationReceived = new();
    public readonly NDelegate<CancelChallengeNotification> OnCancelNotificationReceived = new();

    private long timeChallengeReceived;

    /// <summary>0 if the player has not challenged anybody.</summary>
    public long ChallengedFriendId { get; set; }

    public ChallengeNotification? ReceivedChallenge { get; set; }

    /// <summary>The player whose challenge is waiting for an answer, or null.</summary>
    public long? ChallengerId => ReceivedChallenge?.challenger?.userInfo?.userId;

    private static IBattleModel Battles => IBattleModel.Instance;
    private static WizardType MyWizard => WizardModel.Instance.ActiveWizardType;

    private bool UserAvailableToReceiveChallenge =>
        ReceivedChallenge == null && Battles is { IsInMainMenu: true, IsWaitingForBattle: false, IsActiveBattle: false };

    /// <summary>The caller must check that the player is a friend and available.</summary>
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
        // If both players have challenged each other, this player is already waiting for this battle.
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

    /// <summary>The subscriptions are removed together with the session.</summary>
    public override void Clear()
    {
        base.Clear();
        ReceivedChallenge = null;
        ChallengedFriendId = 0;
        lastAvailabilitySendToServer = null;
        secondsUntilRefresh = 0;
    }

    private void OnChallengePlaced(UserInfo friend, ChallengeFriendResponse answer)
    {
        if (answer.status == SimpleStatus.Failed)
        {
            // The usual reason is that the friend has just refused twice.
            Toaster.ToastLocalized("challenge_friend_refused");
            return;
        }
        AnalyticsZlTracker.ChallengeFriendInviteSent(UserModel.Instance.UserId, friend.UserId, Game.Clock.CurrentTime);
        // The player may have started another battle before the response arrived.
        if (!Battles.IsReadyToStart(false))
        {
            Handlers.CancelChallenge.Ask(new SimpleRequest());
            return;
        }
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
        ReceivedChallenge = challenge;
        timeChallengeReceived = Game.Clock.CurrentTime;
        // The challenger may have joined the circle since the friends were last fetched, so they are fetched again.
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
