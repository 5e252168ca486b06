using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// Takes one battle from the player's wish to its scene, and reports how it ended. The battle begins when both an opponent and
/// the waiting screen are there, whichever comes first. A call out of order is logged and changes nothing.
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

    /// <summary>At first little more than the player's own side; complete once the match is made.</summary>
    public BattleInitializationData BattleData { get; protected set; } = battleData;

    /// <summary>None before it has reported itself, and after it has gone.</summary>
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

    /// <summary>The player does not want to wait any longer.</summary>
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

    /// <summary>There will be no battle.</summary>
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

    /// <summary>Whatever goes wrong here, the battle ends for everybody else.</summary>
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

    /// <summary>The model lets go of it: its battle is over and left, or will never be.</summary>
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
