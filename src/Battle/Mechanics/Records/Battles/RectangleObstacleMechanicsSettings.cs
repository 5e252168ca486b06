namespace Gloamcraft.Battle;

/// <summary>A rectangular obstacle.</summary>
public abstract partial class RectangleObstacleMechanicsSettings : CreepMechanicsSettings
{
    public float width;
    public float height;
    public float tickTimerPeriod;
    public float healthDecayPerTick;

    /// <summary>Moves the obstacle away if it was placed on a wizard.</summary>
    public bool AdjustInitialPosition;

    public NFloat Width => width;
    public NFloat Height => height;
    public NFloat TickTimerPeriod => tickTimerPeriod;
    public NFloat HealthDecayPerTick => healthDecayPerTick;

    /// <summary>The time in which decay alone uses up the given health.</summary>
    public NFloat Duration(NFloat health) => health / HealthDecayPerTick * TickTimerPeriod;
}
