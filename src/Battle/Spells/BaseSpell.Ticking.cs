namespace Gloamcraft.Battle;

public abstract partial class BaseSpell
{
    [Shell]
    private void ReadValuesFromDurationSettings()
    {
    }

    /// <summary>Starts the precast delay. The battle acts a spell only once it is ready.</summary>
    [Shell]
    public void StartTicking() => readyToTick = true;

    /// <summary>Counts the cast for the owner's player.</summary>
    public void Bookmark() => MyWizardPlayer?.BookmarkSpellStarted(SpellType);

    [Shell]
    public bool DurationExpired => false;

    [Shell]
    public bool HasPreparation => false;

    [Shell]
    public bool PreparationEnded => false;

    [Shell]
    public bool IsPreparing => false;

    public NFloat LastProgress => lastProgress.IsAssigned ? lastProgress.Value : CurrentProgress;

    public override void SaveInterpolatedValues()
    {
        base.SaveInterpolatedValues();
        if (HasDuration && duration > NFloat.Zero) lastProgress = CurrentProgress;
    }

    [Shell]
    public NFloat InterpolatedProgress(NFloat interpolation) => CurrentProgress;

    [Shell]
    public void ApplyPassive(Creep creep)
    {
    }

    [Shell]
    public void ApplyPassive(List<Creep> creeps)
    {
    }
}
