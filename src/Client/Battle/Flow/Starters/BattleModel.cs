using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// The battle that the player is in or is waiting for, and the result of the last one. Until that battle has ended, all methods
/// that start one return false and change nothing.
/// </summary>
public sealed partial class BattleModel : BaseModelZl<BattleModel>
{
    /// <summary>Raised when the state of the active starter has changed, with <see cref="StateChangeArgs"/>.</summary>
    public static readonly EventType GameStateChanged = EventManager.CreateEventType();

    public BattleStarter? BattleStarter { get; private set; }

    /// <summary>The data of the battle whose scene was loaded last.</summary>
    public BattleInitializationData? LastBattleData { get; private set; }

    /// <summary>The result of the last battle. It is kept until the next battle is requested.</summary>
    public BattleEndArgs? LastBattleInfo { get; private set; }

    public bool IsWaitingForBattle =>
        BattleStarter?.State is BattleStarterState.SearchingForMatch or BattleStarterState.MatchedAndWaitingForBattle;

    /// <summary>True while a battle is loading, running, or finished but still on screen.</summary>
    public bool IsActiveBattle => BattleStarter?.State == BattleStarterState.BattleStarting;

    /// <summary>
    /// True while a battle or the search for one fills the screen. A player who has challenged the guild can use the menus
    /// until somebody accepts.
    /// </summary>
    public bool OwnsScreen =>
        IsActiveBattle || IsWaitingForBattle && BattleStarter is not GuildChallengeBattleStarter { IsUnanswered: true };

    public bool SearchForMultiplayerBattle() => Start(() => new MultiplayerBattleStarter());

    public bool StartPracticeBattle() => Start(() => new PracticeBattleStarter());

    public bool StartTutorialBattle(TutorialBattle battle) => Start(() => new TutorialBattleStarter(battle));

    /// <summary>Starts a battle with manually created data.</summary>
    public bool StartSinglePlayerBattle(BattleInitializationData battleData) =>
        Start(() => new TutorialBattleStarter(battleData));

    public bool StartMatchReplay(GetReplayResponse replay) => Start(() => new ReplayBattleStarter(replay));

    /// <param name="friendsWizard">Known only on the side that was challenged.</param>
    public bool StartChallengeBattle(UserInfo friend, WizardInfo? friendsWizard) =>
        Start(() => new ChallengeBattleStarter(friend, friendsWizard));

    public bool StartGuildChallengeBattle(bool showWaitingScene) =>
        Start(() => new GuildChallengeBattleStarter(), showWaitingScene);

    public bool StartLiveEventBattle() => Start(() => new LiveEventBattleStarter());

    /// <summary>Rejoins a battle that is still running on the server.</summary>
    public bool ReconnectToActiveBattle(string battleId) => Start(() => new ReconnectToActiveBattleStarter(battleId));

    public bool IsReadyToStart(bool logError)
    {
        // A battle that is loading or running must not be replaced. At the end of a replay, the player can repeat it.
        var ready = !IsWaitingForBattle && (!IsActiveBattle || LastBattleInfo != null);
        if (!ready && logError)
            EngineLog.Error("Battle already started!");
        return ready;
    }

    /// <summary>Called when the battle's scene is loaded, before the first tick runs.</summary>
    public void NotifyBattleSceneLoaded(BattleSimulator simulator)
    {
        BattleStarter?.NotifyBattleSceneLoaded();
        LastBattleData = simulator.BattleData;
    }

    public void NotifyBattleFinished(BattleEndArgs result)
    {
        LastBattleInfo = result;
        BattleStarter?.NotifyBattleFinished(result);
    }

    public void ClearActiveBattleStarter()
    {
        BattleStarter?.Dismiss();
        BattleStarter = null;
    }

    public override void Clear()
    {
        base.Clear();
        ForgetLastBattle();
    }

    /// <summary>Called when the menu has shown the rewards. Listeners of this model are kept.</summary>
    public void ForgetLastBattle()
    {
        ClearActiveBattleStarter();
        LastBattleData = null;
        LastBattleInfo = null;
    }

    /// <summary>The starter is created only if a battle can start, because it subscribes to events in its constructor.</summary>
    private bool Start(Func<BattleStarter> create, bool showWaitingScene = true)
    {
        if (!IsReadyToStart(true))
            return false;
        BattleStarter = create();
        LastBattleInfo = null;
        BattleStarter.SearchForMatch();
        if (showWaitingScene)
            NavigationZL.Instance.LoadWaitingForOpponentScene(null);
        return true;
    }

    public sealed class StateChangeArgs(BattleStarterState oldState, BattleStarterState newState)
        : EventArgs(Instance, true, true)
    {
        public BattleStarterState OldState => oldState;
        public BattleStarterState NewState => newState;
    }
}
