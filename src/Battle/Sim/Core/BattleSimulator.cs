namespace Gloamcraft.Battle;

public enum BattleState
{
    NotInitialized = 0,
    BattleInitialized = 1,
    BattleStarted = 2,
    BattleEnded = 3,
}

public interface BattleStateListener
{
    void BattleInitialized();
    void BattleStarted();
    void BattleEnded(CreepOwner winner);
}

/// <summary>Receives the player's actions that have to be sent to the server.</summary>
public interface IPlayerActionScheduler
{
    void ScheduleAction(RemoteAction action);
    void ScheduleInteraction(Interaction interaction);
}

/// <summary>One battle with its data, players, objects, random generator and state. It advances tick by tick.</summary>
public sealed partial class BattleSimulator : EventDispatcher
{
    public readonly BattleInitializationData BattleData;
    public WizardPlayer? LeftPlayer;
    public WizardPlayer? RightPlayer;
    public WizardPlayer? UserPlayer;
    public WizardPlayer? OpponentPlayer;
    public CreepOwner UserPlayerOwner;
    public readonly BattleLogicController Controller;
    public readonly RandomnessProvider RandomnessProvider;
    public readonly IPlayerActionScheduler? ActionScheduler;
    public readonly BattleStateListener? StateListener;
    public long NumberOfTicksDone { get; set; }
    public Tick? CurrentTick { get; set; }
    public readonly InstanceIdGenerator ActionIdGenerator;
    private BattleState state;

    /// <summary>The services around the battle that it calls.</summary>
    public readonly BattleServices HostServices;

    public bool BattleHasEnded => state == BattleState.BattleEnded;
    public bool BattleHasStarted => state > BattleState.BattleInitialized;
    public bool IsSpectating => BattleData.GameType == BattleType.SpectateBattle;
    public bool IsUserWinner => UserPlayerOwner == Controller.Winner;
    public long CurrentGameTimeMilliseconds => NumberOfTicksDone * Battle.Tick.DiscreteTickSize;
    public GameTime CurrentGameTime => new(TimeSpan.FromMilliseconds(CurrentGameTimeMilliseconds));

    /// <summary>True while the battle replays the ticks received before a reconnect.</summary>
    public bool ReconnectMode => CurrentGameTimeMilliseconds < BattleData.ReconnectTime;

    public WizardPlayer? GetWizardPlayer(CreepOwner owner) => owner switch
    {
        CreepOwner.RightPlayer => RightPlayer,
        CreepOwner.LeftPlayer => LeftPlayer,
        _ => null,
    };

    public RandomnessProvider GetRandomnessProvider(CreepOwner owner) => GetWizardPlayer(owner)!.RandomnessProvider;

    /// <summary>The current game time in milliseconds plus a delay in seconds.</summary>
    public long CurrentTickDelayedBy(NFloat delay) => MathNFloat.CeilingToInt(delay * 1000) + CurrentGameTimeMilliseconds;
}
