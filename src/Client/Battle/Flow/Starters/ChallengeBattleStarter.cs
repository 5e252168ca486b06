using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>A battle between friends. It is used by the challenger and by the challenged player.</summary>
public sealed class ChallengeBattleStarter : OnlineBattleStarter
{
    private const string RejectedKey = "challenge_friend_reject_message_description";
    private const string CancelledKey = "challenge_friend_cancel_request_description";

    /// <summary>Above the waiting screen.</summary>
    private const int AlertDepth = 191;

    private readonly long friendId;

    /// <summary>True if the challenge was cancelled before the waiting screen was ready to show this.</summary>
    private bool cancelArrived;

    private AlertPopup? alert;

    public ChallengeBattleStarter(UserInfo friend, WizardInfo? friendsWizard)
        : base(BattleType.Challenge, new PlayerInitializationData { UserInfo = friend, Wizard = friendsWizard })
    {
        friendId = friend.UserId;
        Challenges.OnChallengeReactionNotificationReceived.Subscribe(OnChallengeResponseReceived);
        Challenges.OnCancelNotificationReceived.Subscribe(OnCancelNotificationReceived);
    }

    private static ChallengeFriendModel Challenges => ChallengeFriendModel.Instance;

    /// <summary>Called when the server rejects the player's acceptance.</summary>
    public void ChallengeRejected() => CallOff(CancelledKey);

    /// <summary>Has no request, because the server sends the ticket when the friend accepts.</summary>
    protected override void AskForBattleTicket()
    {
    }

    protected override void AskServerToExitMatchmakingQueue() => Handlers.CancelChallenge.Ask(new SimpleRequest(), answer =>
    {
        if (answer.status != SimpleStatus.Success)
            EngineLog.Warning("CancelChallenge request faild");
        OnCancelAnswered(answer);
    });

    protected override void OnWaitingForOpponentSceneLoaded(WaitingForOpponentPopup popup)
    {
        base.OnWaitingForOpponentSceneLoaded(popup);
        if (cancelArrived)
            ShowMessageToUser(CancelledKey);
    }

    protected override void OnKill()
    {
        base.OnKill();
        ForgetChallenge();
    }

    protected override void OnBattleFinished(BattleEndArgs result)
    {
        base.OnBattleFinished(result);
        ForgetChallenge();
    }

    protected override void UnsubscribeAll()
    {
        base.UnsubscribeAll();
        StopListeningToFriend();
    }

    private void StopListeningToFriend()
    {
        Challenges.OnChallengeReactionNotificationReceived.Unsubscribe(OnChallengeResponseReceived);
        Challenges.OnCancelNotificationReceived.Unsubscribe(OnCancelNotificationReceived);
    }

    private void OnChallengeResponseReceived(ChallengeReactionNotification reaction)
    {
        if (reaction.challangedUserInfo?.userInfo?.userId != Challenges.ChallengedFriendId)
            return;
        StopListeningToFriend();
        if (!reaction.accepted)
            CallOff(RejectedKey);
    }

    private void OnCancelNotificationReceived(CancelChallengeNotification cancel)
    {
        if (Challenges.ChallengerId == cancel.challengerId)
            CallOff(CancelledKey);
    }

    private void CallOff(string messageKey)
    {
        if (WaitingForOpponentPopup == null || cancelArrived)
            cancelArrived = true;
        else
            ShowMessageToUser(messageKey);
    }

    private void ShowMessageToUser(string messageKey)
    {
        if (alert.Alive())
            return;
        WaitingForOpponentPopup?.HideAndDisableBackButton();
        var info = AlertPopupInfo.OkPopup with
        {
            Title = NLocalization.Get("challenge_friend_popup_title"),
            Message = NLocalization.Get(messageKey),
        };
        alert = AlertPopup.Show(info, _ => MainThreadInvoker.InvokeOnNextUpdate(Kill));
        UIGroomingCommands.CompressPanelDepths(alert?.MyComponent, AlertDepth);
    }

    private void ForgetChallenge()
    {
        Challenges.ChallengedFriendId = 0;
        if (Challenges.ChallengerId == friendId)
            Challenges.ReceivedChallenge = null;
    }
}
