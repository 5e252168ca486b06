using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// Which battle the player is in or on the way to, and how the last one ended. Every way to start one answers false, and
/// changes nothing, while the player still waits for another.
/// </summary>
public sealed partial class BattleModel : BaseModelZl<BattleModel>
{
    /// <summary>The active starter has changed its state. Carries <see cref="StateChangeArgs"/>.</summary>
    public static readonly EventType GameStateChanged = EventManager.CreateEventType();

    private string? lastPaidBattle;

    public BattleStarter? BattleStarter { get; private set; }

    /// <summary>Of the battle whose scene was loaded last.</summary>
    public BattleInitializationData? LastBattleData { get; private set; }

    /// <summary>Stays until the next battle is asked for.</summary>
    public BattleEndArgs? LastBattleInfo { get; private set; }

    public bool IsWaitingForBattle =>
        BattleStarter?.State is BattleStarterState.SearchingForMatch or BattleStarterState.MatchedAndWaitingForBattle;

    /// <summary>A battle is being loaded or played, or has ended and is still on screen.</summary>
    public bool IsActiveBattle => BattleStarter?.State == BattleStarterState.BattleStarting;

    /// <summary>
    /// The screen belongs to a battle or to the search for one. Who has challenged the guild walks about until somebody accepts.
    /// </summary>
    public bool OwnsScreen =>
        IsActiveBattle || IsWaitingForBattle && BattleStarter is not GuildChallengeBattleStarter { IsUnanswered: true };

    public bool SearchForMultiplayerBattle() => Start(() => new MultiplayerBattleStarter());

    public bool StartPracticeBattle() => Start(() => new PracticeBattleStarter());

    public bool StartTutorialBattle(TutorialBattle battle) => Start(() => new TutorialBattleStarter(battle));

    /// <summary>A battle that somebody has put together by hand.</summary>
    public bool StartSinglePlayerBattle(BattleInitializationData battleData) =>
        Start(() => new TutorialBattleStarter(battleData));

    public bool StartMatchReplay(GetReplayResponse replay) => Start(() => new ReplayBattleStarter(replay));

    /// <param name="friendsWizard">Only the challenged side knows it.</param>
    public bool StartChallengeBattle(UserInfo friend, WizardInfo? friendsWizard) =>
        Start(() => new ChallengeBattleStarter(friend, friendsWizard));

    public bool StartGuildChallengeBattle(bool showWaitingScene) =>
        Start(() => new GuildChallengeBattleStarter(), showWaitingScene);

    public bool StartLiveEventBattle() => Start(() => new LiveEventBattleStarter());

    /// <summary>Takes up a battle that still runs on the server.</summary>
    public bool ReconnectToActiveBattle(string battleId) => Start(() => new ReconnectToActiveBattleStarter(battleId));

    public bool IsReadyToStart(bool logError)
    {
        var ready = BattleStarter is null or { IsDone: true };
        if (!ready && logError)
            EngineLog.Error("Battle already started!");
        return ready;
    }

    /// <summary>The battle's scene stands, and its ticks are about to run.</summary>
    public void NotifyBattleSceneLoaded(BattleSimulator simulator)
    {
        BattleStarter?.NotifyBattleSceneLoaded();
        LastBattleData = simulator.BattleData;
    }

    /// <summary>The server is told the whole result each time, for it may not have heard of the first.</summary>
    public void NotifyBattleFinished(BattleEndArgs result)
    {
        LastBattleInfo = result;
        BattleStarter?.NotifyBattleFinished(result);
        PayOnce(result);
    }

    /// <summary>The player has had all that this battle brings.</summary>
    internal bool IsPaid(string battleId) => battleId == lastPaidBattle;

    public void ClearActiveBattleStarter()
    {
        BattleStarter?.Dismiss();
        BattleStarter = null;
    }

    public override void Clear()
    {
        base.Clear();
        ForgetLastBattle();
        lastPaidBattle = null;
    }

    /// <summary>The menu has paid it out. Those who listen to this model go on listening.</summary>
    public void ForgetLastBattle()
    {
        ClearActiveBattleStarter();
        LastBattleData = null;
        LastBattleInfo = null;
    }

    /// <summary>
    /// A server that was not reached with the news of an end sends the player back into that battle. The next login brings what
    /// it counts, so that battles before it don't matter.
    /// </summary>
    private void PayOnce(BattleEndArgs result)
    {
        if (result.Simulator is not { BattleData: { GameType: var type, Id: var id } } || !type.IsOnline())
            return;
        if (IsPaid(id))
            result.PayNothing();
        lastPaidBattle = id;
    }

    /// <summary>A starter begins to listen when it is made, so it is not made in vain.</summary>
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
