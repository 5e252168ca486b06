namespace Gloamcraft.Battle;

public abstract partial class BaseSpell
{
    public bool DurationExpired => HasDuration && TimeSinceInitialization >= duration - Tick.HalfTickDuration;

    public bool HasPreparation => preparationDuration > NFloat.Zero;

    public bool PreparationEnded => HasPreparation && TimeSinceInitialization > preparationDuration - Tick.HalfTickDuration;

    public bool IsPreparing => HasPreparation && TimeSinceInitialization <= preparationDuration - Tick.HalfTickDuration;

    /// <summary>Starts the precast delay. The battle acts a spell only once it is ready.</summary>
    public void StartTicking()
    {
        var delay = Settings!.PrecastDuration;
        if (delay > NFloat.Zero)
            this.Invoke(delay, GetReady);
        else
            GetReady();
    }

    /// <summary>Counts the cast for the owner's player.</summary>
    public virtual void Bookmark() => MyWizardPlayer?.BookmarkSpellStarted(SpellType);

    protected override void OnAct(NFloat dT)
    {
        base.OnAct(dT);
        CountDownToTimerTick(dT);
        if (PreparationEnded && !preparationEndTriggered)
        {
            preparationEndTriggered = true;
            OnPreparationEnded();
        }
        if (DurationExpired)
        {
            if (timeSinceDurationEnded == NFloat.Zero)
                OnDurationEnded();
            if (timeSinceDurationEnded > postEffectDuration)
            {
                Deactivate();
                return;
            }
            timeSinceDurationEnded += dT;
        }
        OnEveryAct(dT);
        DeactivateIfRunOutOfTargets();
    }

    // One tick of the timer for each act at most, however short its period.
    private void CountDownToTimerTick(NFloat dT)
    {
        if (durationSettings is not { UsesTickTimer: true })
            return;
        timeUntilNextTick -= dT;
        if (timeUntilNextTick > NFloat.Zero)
            return;
        timeUntilNextTick += durationSettings.TickTimerPeriod;
        OnTimerTick();
    }

    private void GetReady()
    {
        readyToTick = true;
        OnReadyToTick();
    }

    private void ReadValuesFromDurationSettings()
    {
        var settings = durationSettings!;
        timeUntilNextTick = settings.FirstTickOffset;
        duration = settings.HasDuration ? settings.Duration : NFloat.MaxValue;
        preparationDuration = settings.PreparationTime;
        postEffectDuration = settings.PostEffectDuration;
        ResetDuration();
    }

    /// <summary>1 for a spell without length that was never saved: it has no progress to compute.</summary>
    public NFloat LastProgress
    {
        get => lastProgress.IsAssigned ? lastProgress.Value : duration == NFloat.Zero ? NFloat.One : CurrentProgress;
        protected set => lastProgress = value;
    }

    public override void SaveInterpolatedValues()
    {
        base.SaveInterpolatedValues();
        if (HasDuration && duration > NFloat.Zero)
            lastProgress = CurrentProgress;
    }

    public NFloat InterpolatedProgress(NFloat interpolation)
    {
        try
        {
            return MathNFloat.Lerp(LastProgress, CurrentProgress, interpolation);
        }
        catch (DivideByZeroException)
        {
            return LastProgress;
        }
    }

    /// <summary>Puts the record's second spell on a creep.</summary>
    public void ApplyPassive(Creep creep) => creep.PutASpellOnMe(Settings!.PassiveType, LevelInfo, Owner, this);

    public void ApplyPassive(List<Creep> creeps)
    {
        for (var i = 0; i < creeps.Count; i++)
            ApplyPassive(creeps[i]);
    }

    protected bool AppliesPassive(WhenToApplyPassiveEnum moment) => Settings!.WhenToApplyPassive == moment;
}
