using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// Owns the battle on screen: its simulator, its timeline and its views. Everything that can be read here is safe to read
/// between battles too.
/// </summary>
public sealed partial class BattleMaster : GenericSingletonEventDispatcher<BattleMaster>, IBattleHost
{
    private ShownBattle shown = new();

    public Timeline? Timeline => shown.Timeline;
    public BattleSimulator? Simulator => shown.Simulator;
    public BattleViewController3D? ViewController => shown.ViewController;

    /// <summary>Folds the battle's state into the number that the server compares.</summary>
    public BattleLogicSerialization? Serializator { get; private set; }

    public bool Surrendered { get; private set; }

    /// <summary>The last tick said that the peers' battles differ.</summary>
    public bool IsOutOfSync { get; private set; }

    /// <summary>The player has the right side, so the field is shown mirrored: everybody plays from the left.</summary>
    public bool SwapPlayers { get; private set; }

    public bool IsPaused => shown.IsPaused;

    /// <summary>A tick has run in this frame.</summary>
    public bool HasTicks => shown.HasTicks;

    /// <summary>Where the clock stands between the last tick (0) and the next (1).</summary>
    public float Interpolation => shown.Interpolation;

    /// <summary>Set when the server has ended the battle before this peer did.</summary>
    public CreepOwner ServerDeclaredWinner { get; set; }

    public BattleState State => Simulator?.State ?? BattleState.NotInitialized;
    public bool BattleIsInitialized => State != BattleState.NotInitialized;
    public bool BattleHasStarted => State >= BattleState.BattleStarted;
    public bool BattleHasEnded => State == BattleState.BattleEnded;

    public BattleType GameType => Simulator?.BattleData.GameType ?? BattleType.SinglePlayer;
    public bool IsTutorialBattle => Simulator is { BattleData.IsTutorial: true };

    /// <summary>A replay is being shown.</summary>
    public bool IsSpectating => GameType == BattleType.SpectateBattle;

    /// <summary>What happens now happens for the first time, and is worth reporting.</summary>
    public bool ShouldTrackEvents =>
        Simulator is { IsSpectating: false, ReconnectMode: false, BattleData: { LeftPlayer: not null, RightPlayer: not null } };

    public WizardPlayer? UserPlayer => Simulator?.UserPlayer;
    public WizardPlayer? OpponentPlayer => Simulator?.OpponentPlayer;
    public CreepOwner UserPlayerOwner => Simulator?.UserPlayerOwner ?? CreepOwner.UndefinedCreepOwner;

    IEventDispatcher IBattleHost.EventDispatcher => this;

    CreepOwner? IBattleHost.RecordedWinner =>
        (BattleModel.Instance.BattleStarter as ReplayBattleStarter)?.ReplayData.battleHistoryInfo?.winner;

    public WizardPlayer? GetWizardPlayer(CreepOwner owner) => Simulator?.GetWizardPlayer(owner);

    /// <summary>Stops the clock and the simulation; the views go on.</summary>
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

    /// <summary>Online it takes effect with a tick of the server, for both players at the same moment.</summary>
    public void Surrender()
    {
        if (Simulator is not { UserPlayer: not null } simulator)
        {
            NavigationZL.Instance.LeaveBattle();
            return;
        }
        Surrendered = true;
        if (GameType.IsOnline())
            Handlers.Surrender.Tell(new SurrenderRequest());
        else
            simulator.Controller.KillWizard(simulator.UserPlayerOwner);
    }

    public void SignalBattleChatReceived(CreepOwner owner, int emoteId) =>
        Dispatch(BattleEvents.BattleChatReceived, new BattleChatReceivedEventArgs(this, owner, emoteId, true, true));

    void IBattleHost.ShowToast(string text) => BattleToaster.Toast(text);
}
