using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// Manages the battle on screen with its simulator, timeline and views. All properties can also be read when there is no
/// battle.
/// </summary>
public sealed partial class BattleMaster : GenericSingletonEventDispatcher<BattleMaster>, IBattleHost
{
    private ShownBattle shown = new();

    public Timeline? Timeline => shown.Timeline;
    public BattleSimulator? Simulator => shown.Simulator;
    public BattleViewController3D? ViewController => shown.ViewController;

    /// <summary>Computes the hash of the battle's state that the server compares.</summary>
    public BattleLogicSerialization? Serializator { get; private set; }

    public bool Surrendered { get; private set; }

    /// <summary>True if the last tick reported that the states of the peers differ.</summary>
    public bool IsOutOfSync { get; private set; }

    /// <summary>
    /// True if the player is on the right side. The display is then mirrored, because players always see themselves on the
    /// left.
    /// </summary>
    public bool SwapPlayers { get; private set; }

    public bool IsPaused => shown.IsPaused;

    /// <summary>True if at least one tick has run in this frame.</summary>
    public bool HasTicks => shown.HasTicks;

    /// <summary>The position of the clock between the last tick (0) and the next one (1).</summary>
    public float Interpolation => shown.Interpolation;

    /// <summary>Set if the server ended the battle before this peer did.</summary>
    public CreepOwner ServerDeclaredWinner { get; set; }

    public BattleState State => Simulator?.State ?? BattleState.NotInitialized;
    public bool BattleIsInitialized => State != BattleState.NotInitialized;
    public bool BattleHasStarted => State >= BattleState.BattleStarted;
    public bool BattleHasEnded => State == BattleState.BattleEnded;

    public BattleType GameType => Simulator?.BattleData.GameType ?? BattleType.SinglePlayer;
    public bool IsTutorialBattle => Simulator is { BattleData.IsTutorial: true };

    /// <summary>True while a replay is shown.</summary>
    public bool IsSpectating => GameType == BattleType.SpectateBattle;

    /// <summary>False for battle events that have already been reported, for example in a replay.</summary>
    public bool ShouldTrackEvents =>
        Simulator is { IsSpectating: false, ReconnectMode: false, BattleData: { LeftPlayer: not null, RightPlayer: not null } };

    public WizardPlayer? UserPlayer => Simulator?.UserPlayer;
    public WizardPlayer? OpponentPlayer => Simulator?.OpponentPlayer;
    public CreepOwner UserPlayerOwner => Simulator?.UserPlayerOwner ?? CreepOwner.UndefinedCreepOwner;

    IEventDispatcher IBattleHost.EventDispatcher => this;

    CreepOwner? IBattleHost.RecordedWinner =>
        (BattleModel.Instance.BattleStarter as ReplayBattleStarter)?.ReplayData.battleHistoryInfo?.winner;

    public WizardPlayer? GetWizardPlayer(CreepOwner owner) => Simulator?.GetWizardPlayer(owner);

    /// <summary>Stops the clock and the simulation. The views are still updated.</summary>
    public void Pause()
    {
        shown.IsPaused = true;
        AudioSystem.PostEvent("TUTORIAL_INGAME_PAUSE_ENTER");
    }

    public void Resume()
    {
        shown.IsPaused = false;
        AudioSystem.PostEvent("TUTORIAL_INGAME_PAUSE_EXIT");
    }

    /// <summary>
    /// In an online battle the surrender takes effect with a later tick from the server, so that both players handle it at
    /// the same time.
    /// </summary>
    public void Surrender()
    {
        if (Simulator is not { UserPlayer: not null } simulator)
        {
            NavigationZL.Instance.LeaveBattle();
            return;
        }
        Surrendered = true;
        if (GameType.IsOnline())
            Handlers.Surrender.Commit(new SurrenderRequest(), putBack: () => Surrendered = false);
        else
            simulator.Controller.KillWizard(simulator.UserPlayerOwner);
    }

    public void SignalBattleChatReceived(CreepOwner owner, int emoteId) =>
        Dispatch(BattleEvents.BattleChatReceived, new BattleChatReceivedEventArgs(this, owner, emoteId, true, true));

    void IBattleHost.ShowToast(string text) => BattleToaster.Toast(text);
}
