using Gloamcraft.Protocol;
using static Gloamcraft.Protocol.FriendlyBattleRequestInfo;

namespace Gloamcraft.Models;

/// <summary>Friendly battles. While the player's own challenge is open, no other battle can start.</summary>
public sealed partial class GuildsModel
{
    /// <summary>
    /// The number of seconds after its expiry at which a challenge is cancelled if the server has not responded.
    /// </summary>
    private const int GraceSeconds = 10;

    public static readonly EventType GuildBattleRequestUpdated = EventManager.CreateEventType();

    /// <summary>Raised when the player's own request has changed.</summary>
    public static readonly EventType ChallengingGuildChanged = EventManager.CreateEventType();

    private (object Starter, long GivenUpAt)? ownChallenge;
    private bool isChallengeOnItsWay;

    private static IBattleModel Battles => IBattleModel.Instance;

    public List<FriendlyBattleRequestInfo>? BattleRequests => MyGuild?.Additional?.BattleRequests;

    /// <summary>True from the click on, before the chat reports the challenge.</summary>
    public bool AwaitsOpponent => isChallengeOnItsWay || GuildChatModel.Instance.IsChallengingGuild
        || ownChallenge != null && Battles.HasUnansweredGuildChallenge;

    public void RequestClanFriendlyBattle(string textMessage)
    {
        var request =
            new CreateClanFriendlyBattleRequest { wizard = WizardModel.Instance.ActiveWizardType, tauntMessage = textMessage };
        isChallengeOnItsWay = true;
        Handlers.CreateGuildFriendlyBattleRequest.Ask(request, answer =>
        {
            isChallengeOnItsWay = false;
            if (!Succeeded(answer.status, "guild_request_clan_battle_error"))
                return;
            var timeout = (GuildSettings.GuildFriendlyBattleRequestDurationInSeconds + GraceSeconds) * 1000L;
            if (StartWaiting() is { } starter)
                ownChallenge = (starter, Now + timeout);
            else
                CancelClanFriendlyBattle(); // The player can't play, so nobody must accept.
        });
    }

    /// <summary>Has no effect while an earlier call is unanswered. There are two buttons for it.</summary>
    public void CancelClanFriendlyBattle()
    {
        if (!awaited.Add(nameof(CancelClanFriendlyBattle)))
            return;
        Handlers.CancelGuildFriendlyBattleRequest.Ask(new SimpleRequest(), answer =>
        {
            awaited.Remove(nameof(CancelClanFriendlyBattle));
            if (Succeeded(answer.status, "guild_cancel_clan_battle_error"))
                EndOwnChallenge();
        });
    }

    /// <summary>
    /// The battle starter must be listening before the request is sent, because the ticket arrives before the response.
    /// </summary>
    public void AcceptClanFriendlyBattle(Protocol.UserInfo requesterInfo)
    {
        const string Failure = "guild_accept_clan_battle_error";
        if (StartWaiting() is not { } starter)
        {
            Toaster.ToastLocalized(Failure);
            return;
        }
        var request = new AcceptFriendlyBattleRequest
        {
            wizard = WizardModel.Instance.ActiveWizardType,
            requesterId = requesterInfo.userId,
        };
        Handlers.AcceptGuildFriendlyBattleRequest.Ask(request, answer =>
        {
            if (!Succeeded(answer.status, Failure))
                Drop(starter);
        });
    }

    /// <summary>
    /// An accepted request stays in the list as the record of its battle. The result is added later as a separate entry.
    /// </summary>
    public void UpdateFriendlyBattleRequest(FriendlyBattleRequestInfo newBattleRequest)
    {
        Enter(newBattleRequest);
        var isMine = newBattleRequest.userInfo?.userId == MyId;
        if (isMine && newBattleRequest.status == ChallengeStatus.ChallengeCanceled)
            EndOwnChallenge();
        else
            AnnounceBattleRequests(isMine);
    }

    /// <summary>
    /// Rebuilds the list from the chat history, which also decides whether the player's own challenge is still open.
    /// </summary>
    internal void RebuildBattleRequests(IEnumerable<FriendlyBattleRequestInfo> history)
    {
        BattleRequests?.Clear();
        FriendlyBattleRequestInfo? mine = null;
        foreach (var request in history)
        {
            Enter(request);
            mine = request.userInfo?.userId == MyId ? request : mine;
        }
        if (mine?.status is ChallengeStatus.ChallengeCreated or ChallengeStatus.ChallengeAccepted)
            AnnounceBattleRequests(true);
        else
            EndOwnChallenge();
    }

    private static object? StartWaiting() =>
        Battles.IsReadyToStart(false) && Battles.StartGuildChallengeBattle(false) ? Battles.BattleStarter : null;

    /// <summary>Cancels the starter unless another one has replaced it or its battle is already starting.</summary>
    private static void Drop(object? starter)
    {
        if (starter == Battles.BattleStarter && Battles.HasUnansweredGuildChallenge)
            Battles.ClearActiveBattleStarter();
    }

    private static void Merge(FriendlyBattleRequestInfo news, FriendlyBattleRequestInfo open)
    {
        open.status = news.status;
        if (news.time > 0)
            open.time = news.time;
        if (news.status == ChallengeStatus.ChallengeAccepted)
            open.opponentUser = news.opponentUser;
        if (!string.IsNullOrWhiteSpace(news.battleId))
            open.battleId = news.battleId;
        if (news.status == ChallengeStatus.ChallengeFinished)
            open.challengerWon = news.challengerWon;
    }

    internal FriendlyBattleRequestInfo? OpenBattleRequestOf(long? userId) =>
        BattleRequests?.FindLast(request => request.userInfo?.userId == userId && request.status.IsMutable());

    private void Enter(FriendlyBattleRequestInfo news)
    {
        var open = OpenBattleRequestOf(news.userInfo?.userId);
        if (news.status == ChallengeStatus.ChallengeCanceled)
            BattleRequests?.Remove(open!);
        else if (open != null)
            Merge(news, open);
        else
            BattleRequests?.Add(news);
    }

    /// <summary>Ends the player's own challenge. All ways in which it can end lead here.</summary>
    private void EndOwnChallenge()
    {
        Drop(ownChallenge?.Starter);
        ownChallenge = null;
        BattleRequests?.Remove(OpenBattleRequestOf(MyId)!);
        AnnounceBattleRequests(true);
    }

    private void WatchOwnChallenge()
    {
        if (ownChallenge?.GivenUpAt <= Now)
            EndOwnChallenge();
    }

    private void AnnounceBattleRequests(bool isMine)
    {
        Dispatch(GuildBattleRequestUpdated);
        if (isMine)
            Dispatch(ChallengingGuildChanged);
    }
}
