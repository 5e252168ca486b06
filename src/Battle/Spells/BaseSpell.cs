namespace Gloamcraft.Battle;

/// <summary>
/// The timing of every spell: delay, preparation, duration, post effect and tick timer. None of it is written to streams.
/// </summary>
public abstract partial class BaseSpell : SpellSettingsObject
{
    protected bool readyToTick;
    protected NFloat duration;
    protected NFloat preparationDuration;
    protected NFloat postEffectDuration;
    protected bool preparationEndTriggered;
    protected NFloat timeUntilNextTick;
    protected NFloat timeSinceDurationEnded;
    private SpellDurationSettings? durationSettings;
    protected int stack;
    private NLazy<NFloat> lastProgress;

    public int Stack => stack;
    public bool ReadyToTick => readyToTick;
    public NFloat PostEffectDuration => postEffectDuration;

    public NFloat Duration
    {
        get => duration;
        set => duration = value;
    }

    public NFloat PreparationDuration
    {
        get => preparationDuration;
        set => preparationDuration = value;
    }

    public NFloat TimeUntilNextTick
    {
        get => timeUntilNextTick;
        set => timeUntilNextTick = value;
    }

    /// <summary>A copy that belongs to this spell and may be modified.</summary>
    public SpellDurationSettings? DurationSettings
    {
        get => durationSettings;
        set
        {
            durationSettings = value;
            ReadValuesFromDurationSettings();
        }
    }

    public bool HasDuration => durationSettings is { HasDuration: true };

    public void AddStack(int amount) => stack += amount;
}
