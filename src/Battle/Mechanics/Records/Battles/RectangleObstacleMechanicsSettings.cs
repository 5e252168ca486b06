namespace Gloamcraft.Battle;

/// <summary>A rectangular obstacle.</summary>
public abstract partial class RectangleObstacleMechanicsSettings : CreepMechanicsSettings
{
    public float width;
    public float height;
    public float tickTimerPeriod;
    public float healthDecayPerTick;

    /// <summary>Move the obstacle off a wizard that it was placed on.</summary>
    public bool AdjustInitialPosition;

    public NFloat Width => width;
    public NFloat Height => height;
    public NFloat TickTimerPeriod => tickTimerPeriod;
    public NFloat HealthDecayPerTick => healthDecayPerTick;

    /// <summary>How long the decay alone needs for that health.</summary>
    public NFloat Duration(NFloat health) => health / HealthDecayPerTick * TickTimerPeriod;
}
