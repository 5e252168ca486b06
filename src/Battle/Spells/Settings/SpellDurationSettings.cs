/*
 * Keeps the duration, preparation, tick and post-effect times as floats and offers them as NFloat.
 * While hasDuration is false, Duration and PostEffectDuration read as zero, whatever their fields
 * hold.
 */
namespace Gloamcraft.Battle;

/// <summary>The timing of a spell.</summary>
[ShouldBeSerializedForBattleValidator]
public partial class SpellDurationSettings
{
    public bool hasDuration;
    public bool durationIsUpgradable;
    public float totalDuration = 5;
    public float prepareCreepsDuration;
    public bool usesTickTimer;
    /// <summary>
    /// TicksDuringLifetime raises a shorter period to Tick.DiscreteTickSize / 1000.
    /// </summary>
    public float tickTimerPeriod = 1;
    /// <summary>
    /// With the defaults and the tick timer on, the first tick at 1 lies before the end at 5 and
    /// counts as one; floor((5 - 1) / 1) adds four, so TicksDuringLifetime is 5.
    /// </summary>
    public float firstTickOffset = 1;
    public float postEffectDuration;

    public bool HasDuration => hasDuration;
    public bool DurationIsUpgradable => durationIsUpgradable;
    public bool UsesTickTimer => usesTickTimer;
    public NFloat PostEffectDuration => hasDuration ? postEffectDuration : NFloat.Zero;
    public NFloat FirstTickOffset => firstTickOffset;
    public NFloat PreparationTime => prepareCreepsDuration;

    public NFloat Duration
    {
        get => hasDuration ? totalDuration : NFloat.Zero;
        // Does not set hasDuration, so without that flag Duration still reads zero after a write.
        set => totalDuration = (float)value;
    }

    public NFloat TickTimerPeriod
    {
        get => tickTimerPeriod;
        set => tickTimerPeriod = (float)value;
    }

    public static SpellDurationSettings Simple(NFloat duration) => new() { hasDuration = true, totalDuration = (float)duration };

    /// <summary>
    /// Shallow, but the fields here are plain values, so changes to the copy leave the source
    /// alone.
    /// </summary>
    public SpellDurationSettings Clone() => (SpellDurationSettings)MemberwiseClone();

    /// <summary>The number of times the tick timer fires within the duration.</summary>
    public int TicksDuringLifetime => !usesTickTimer
        ? 0
        : (firstTickOffset < totalDuration ? 1 : 0)
            + (int)MathF.Floor((totalDuration - firstTickOffset) / MathF.Max(tickTimerPeriod, Tick.DiscreteTickSize / 1000f));
}
