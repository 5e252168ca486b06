namespace Gloamcraft.Battle;

/// <summary>One step of the simulation and the player actions in it.</summary>
public sealed partial class Tick(
    long time,
    bool currentStateConsistent,
    CreepOwner playerThatSurrendered,
    List<RemoteAction>? actions,
    List<RemoteAction>? immediateActions,
    List<Interaction>? interactions,
    bool isLastTick,
    List<Emote>? emotes)
{
    public const int DiscreteTickSize = 50;
    public const int LockStepTickSize = 200;
    public const int DiscreteTicksInLockStepTick = 4;

    /// <summary>
    /// The conversion truncates, so this is one raw step below the fixed-point value nearest to 0.05. All battle times are
    /// sums of it.
    /// </summary>
    public static readonly NFloat TickDuration = (NFloat)DiscreteTickSize / 1000;

    public static readonly NFloat HalfTickDuration = TickDuration / 2;

    public readonly long Time = time;
    public readonly bool CurrentStateConsistent = currentStateConsistent;
    public readonly CreepOwner PlayerThatSurrendered = playerThatSurrendered;
    public readonly List<RemoteAction>? Actions = actions;
    public readonly List<RemoteAction>? ImmediateActions = immediateActions;
    public readonly List<Emote>? Emotes = emotes;
    public readonly List<Interaction>? Interactions = interactions;
    public readonly bool IsLastTick = isLastTick;
}
