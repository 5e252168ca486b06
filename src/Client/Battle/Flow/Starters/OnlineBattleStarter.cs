using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// Starts a battle on a battle server. It waits for a ticket from the game world server, logs in to the battle server named
/// there, and creates the battle from the response. Once the ticket has arrived, the player can no longer cancel.
/// </summary>
public abstract partial class OnlineBattleStarter : BattleStarter
{
    protected OnlineBattleStarter(BattleType type, PlayerInitializationData? opponent = null)
        : base(BattleStarterUtility.CreateWaitingData(type, WizardModel.Instance.ActiveWizardType, opponent))
    {
        Gameworld.Subscribe(MessageCodeZL.BATTLE_TICKET_BROADCAST, OnTicketBroadcast);
        Gameworld.Subscribe(MessageCodeZL.WAITING_FOR_BATTLE_FAILED_BROADCAST, OnWaitingForBattleFailed);
        BattleServerLoginModel.Instance.Subscribe(BattleServerLoginModel.LoggedIntoBattleServer, OnLoggedIntoBattleServer);
        Gameworld.SubscribeForSessionEvents(OnInQueueSessionEvents);
    }

    /// <summary>True while the request to leave the queue is pending.</summary>
    public bool TryingToCancelMatchmaking { get; private set; }

    protected bool GotTicket { get; private set; }

    /// <summary>This reference is kept until the end, because a logout discards all sessions.</summary>
    protected Session Gameworld { get; } = SessionZl.GameworldServer;

    /// <summary>
    /// Closes the connection to the battle server, so that no part of the battle continues in the menu. While the result is
    /// still on its way, for example because the connection is interrupted, the session continues until it has arrived.
    /// </summary>
    internal override void Dismiss()
    {
        base.Dismiss();
        if (GotTicket && !(isReporting && SessionZl.BattleServer.IsConnected))
            BattleServerLoginModel.Instance.Kill();
    }

    protected abstract void AskForBattleTicket();

    protected override void OnWaitingForOpponentSceneLoaded(WaitingForOpponentPopup popup)
    {
        base.OnWaitingForOpponentSceneLoaded(popup);
        if (GotTicket)
            popup.DisableBackButton();
        MainThreadInvoker.InvokeAfterFrames(2, () => IfStillWanted(AskForBattleTicket));
    }

    protected override void OnExitingMatchmaking()
    {
        if (GotTicket)
        {
            EngineLog.Warning("Cannot leave. You received battle ticket.");
        }
        else if (!TryingToCancelMatchmaking)
        {
            TryingToCancelMatchmaking = true;
            AskServerToExitMatchmakingQueue();
        }
    }

    protected virtual void AskServerToExitMatchmakingQueue() =>
        Handlers.CancelBattle.Ask(new CancelBattleRequest(), OnCancelAnswered);

    /// <summary>If a ticket has arrived in the meantime, the battle takes place, because the opponent is waiting in it.</summary>
    protected void OnCancelAnswered(SimpleResponse answer)
    {
        if (GotTicket || IsDone)
            return;
        if (answer.status == SimpleStatus.Success)
            Kill();
        else
            EnableCancelMatchmaking();
    }

    /// <summary>Sends a request to join the queue only if the player has not cancelled or requested to cancel.</summary>
    protected void IfStillWanted(Action ask)
    {
        if (!IsSearching || GotTicket)
            return;
        if (TryingToCancelMatchmaking)
            Kill();
        else
            ask();
    }

    protected void OnFindBattleAnswered(FindBattleResponse answer)
    {
        if (IsDone || answer.status is BattleStatus.WaitingForBattle or BattleStatus.AlreadyInBattle)
            return;
        EngineLog.Error($"No battle was found: {answer.status}");
        Toaster.ToastLocalized("toast_matchmaking_server_not_available");
        Kill();
    }

    /// <summary>
    /// If the connection is interrupted during the search, the ticket can arrive twice: once pushed, and once as a response
    /// to a new request.
    /// </summary>
    protected virtual void OnBattleTicketReceived(BattleServerTicket ticket)
    {
        if (GotTicket)
            return;
        WaitingForOpponentPopup?.DisableBackButton();
        GotTicket = true;
        Gameworld.UnubscribeFromSessionEvents(OnInQueueSessionEvents);
        BattleServerLoginModel.Instance.Login(
            LoginModel.Instance.UserId, ticket.battleId ?? "", ticket.server ?? new BattleServerInfo());
    }

    protected override void OnBattleStarting()
    {
        base.OnBattleStarting();
        UnsubscribeAll();
        UserPlayerPrefs.BattleUnderWay.SetString(BattleData.Id);
    }

    protected override void OnKill()
    {
        base.OnKill();
        UnsubscribeAll();
    }

    /// <summary>The server starts to send ticks when all players have sent this message.</summary>
    protected override void OnBattleSceneLoaded() => Handlers.SubscribeToBattle.Tell(new BattleLoadedRequest());

    protected virtual void UnsubscribeAll()
    {
        Gameworld.Unsubscribe(MessageCodeZL.BATTLE_TICKET_BROADCAST, OnTicketBroadcast);
        Gameworld.Unsubscribe(MessageCodeZL.WAITING_FOR_BATTLE_FAILED_BROADCAST, OnWaitingForBattleFailed);
        BattleServerLoginModel.Instance.Unsubscribe(BattleServerLoginModel.LoggedIntoBattleServer, OnLoggedIntoBattleServer);
        Gameworld.UnubscribeFromSessionEvents(OnInQueueSessionEvents);
    }

    private static BattleInitializationData BuildBattle(BattleInfo battle, List<RemoteTick> pastTicks)
    {
        var data = new BattleInitializationData(
            battle.id ?? "", battle.type, BattleStarterUtility.CreatePlayerData(battle.leftPlayer!),
            BattleStarterUtility.CreatePlayerData(battle.rightPlayer!), BattleStarterUtility.OnlineSettings, pastTicks,
            battle.desiredBufferSizeMillis / 1000f, false);
        var (user, stakes) = data.LeftPlayer.IsUser()
            ? (data.LeftPlayer!, battle.leftPlayerBonuses)
            : (data.RightPlayer!, battle.rightPlayerBonuses);
        user.UserInfo = UserModel.Instance.UserInfo;
        stakes ??= new BattleInfo.BattleBonuses();
        data.WinChestInfo = stakes.winChest;
        data.WinGold = stakes.winGold;
        data.GoldCap = WalletModel.Instance.GoldCapRemaining;
        data.WinRating = stakes.winRatingChange;
        data.LoseRating = stakes.loseRatingChange;
        data.WinRatingOvertime = stakes.winRatingChangeOvertime;
        data.LoseRatingOvertime = stakes.loseRatingChangeOvertime;
        return data;
    }

    private void EnableCancelMatchmaking()
    {
        if (GotTicket)
            return;
        WaitingForOpponentPopup?.EnableBackButton();
        TryingToCancelMatchmaking = false;
    }

    private void OnTicketBroadcast(int handlerCode, object? message) => OnBattleTicketReceived((BattleServerTicket)message!);

    /// <summary>
    /// The server removes a player from the queue when the connection is lost, so the request is repeated after a reconnect.
    /// If the player has cancelled, only the answer to that says whether a battle was arranged before.
    /// </summary>
    private void OnInQueueSessionEvents(SessionEventCode eventCode, object? context)
    {
        if (eventCode == SessionEventCode.ServerConnected && !TryingToCancelMatchmaking)
            IfStillWanted(AskForBattleTicket);
    }

    private void OnWaitingForBattleFailed(int handlerCode, object? message)
    {
        EngineLog.Error($"Waiting for battle failed: {((WaitingForBattleFailedBroadcast)message!).status}");
        Toaster.ToastLocalized("toast_matchmaking_server_not_available");
        Kill();
    }

    private void OnLoggedIntoBattleServer(EventArgs args)
    {
        if (args is not BattleServerLoginModel.LogginEventArg
            {
                IsSuccessful: true, Broadcast: { battle: { leftPlayer: not null, rightPlayer: not null } battle } found,
            })
        {
            Toaster.ToastLocalized(ChangeExtensions.FailureKey);
            Kill();
            return;
        }
        BattleData = BuildBattle(battle, found.pastTicks);
        AnalyticsZlTracker.StartPvPBattle(BattleData);
        NotifyMatchmakingDone();
    }
}
