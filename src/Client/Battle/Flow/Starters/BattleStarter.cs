using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// Manages one battle from the player's request until its scene is shown, and reports the result. The battle begins as soon
/// as both the opponent and the waiting screen are ready. A call in the wrong state is logged and has no effect.
/// </summary>
public abstract class BattleStarter(BattleInitializationData battleData)
{
    public BattleStarterState State
    {
        get;
        private set
        {
            var old = field;
            field = value;
            if (old != value && BattleModel.Instance.BattleStarter == this)
                BattleModel.Instance.Dispatch(BattleModel.GameStateChanged, new BattleModel.StateChangeArgs(old, value));
        }
    }

    public bool IsDone => State is BattleStarterState.BattleStarting or BattleStarterState.Killed;

    /// <summary>Initially contains only the player's own side. It is complete when an opponent has been found.</summary>
    public BattleInitializationData BattleData { get; protected set; } = battleData;

    /// <summary>Null before the screen has registered itself and after it has been destroyed.</summary>
    public WaitingForOpponentPopup? WaitingForOpponentPopup
    {
        get => field.OrNull();
        private set;
    }

    protected bool IsSearching => State == BattleStarterState.SearchingForMatch;

    public void SearchForMatch()
    {
        State = BattleStarterState.SearchingForMatch;
        OnMatchmakingEntered();
    }

    /// <summary>Called when the player cancels the search.</summary>
    public void ExitMatchmaking()
    {
        if (IsSearching)
            OnExitingMatchmaking();
        else
            EngineLog.Error(" Not in battle queue. Current state : " + State);
    }

    public void NotifyWaitingForOpponentSceneLoaded(WaitingForOpponentPopup popup)
    {
        if (IsDone)
        {
            EngineLog.Warning("NotifyWaitingForOpponentSceneLoaded on killed starter.");
            popup.ReturnToMainMenu();
            return;
        }
        WaitingForOpponentPopup = popup;
        OnWaitingForOpponentSceneLoaded(popup);
    }

    public void NotifyMatchmakingDone()
    {
        if (!IsSearching)
        {
            EngineLog.Error("Not in matchmaking queue");
            return;
        }
        State = BattleStarterState.MatchedAndWaitingForBattle;
        if (WaitingForOpponentPopup != null && !IsDone)
            StartBattle();
    }

    public void StartBattle()
    {
        if (State != BattleStarterState.MatchedAndWaitingForBattle)
        {
            EngineLog.Error("Not ready to start battle!");
            return;
        }
        State = BattleStarterState.BattleStarting;
        QuestModel.Instance.CacheQuestProgressBeforeBattle();
        OnBattleStarting();
    }

    /// <summary>Cancels the battle.</summary>
    public void Kill()
    {
        if (IsDone)
        {
            EngineLog.Warning("Nothing to kill.");
            return;
        }
        State = BattleStarterState.Killed;
        OnKill();
    }

    public void NotifyBattleSceneLoaded() => OnBattleSceneLoaded();

    /// <summary>An exception here must not prevent the other listeners from handling the end of the battle.</summary>
    public void NotifyBattleFinished(BattleEndArgs result)
    {
        try
        {
            OnBattleFinished(result);
        }
        catch (Exception error)
        {
            NLog.FatalError("Exception during BattleStarter.OnBattleFinished", error);
        }
    }

    /// <summary>Called when the model releases the starter, either after the battle or because there will be none.</summary>
    internal virtual void Dismiss()
    {
        if (!IsDone)
            Kill();
    }

    protected static string? BattlegroundOf(int arenaLevel) =>
        SettingsProvider.DefaultProvider.ArenaSettings?.GetBattlegroundName(arenaLevel);

    protected virtual void OnMatchmakingEntered()
    {
    }

    protected virtual void OnExitingMatchmaking() => Kill();

    protected virtual void OnWaitingForOpponentSceneLoaded(WaitingForOpponentPopup popup)
    {
        if (State == BattleStarterState.MatchedAndWaitingForBattle)
            StartBattle();
    }

    protected virtual void OnBattleStarting()
    {
        UpdateBattleGround();
        WaitingForOpponentPopup?.ShowOpponentAndLoadBattle(BattleData);
    }

    protected virtual void UpdateBattleGround()
    {
        if (string.IsNullOrWhiteSpace(BattleData.BattlegroundName))
            BattleData.BattlegroundName = BattlegroundOf(UserModel.Instance.ArenaLevel);
    }

    protected virtual void OnKill() => WaitingForOpponentPopup?.ReturnToMainMenu();

    protected virtual void OnBattleSceneLoaded()
    {
    }

    protected virtual void OnBattleFinished(BattleEndArgs result)
    {
    }
}
