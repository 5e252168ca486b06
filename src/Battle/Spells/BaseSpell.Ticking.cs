namespace Gloamcraft.Battle;

public abstract partial class BaseSpell
{
    public bool DurationExpired => HasDuration && TimeSinceInitialization >= duration - Tick.HalfTickDuration;

    public bool HasPreparation => preparationDuration > NFloat.Zero;

    public bool PreparationEnded => HasPreparation && TimeSinceInitialization > preparationDuration - Tick.HalfTickDuration;

    public bool IsPreparing => HasPreparation && TimeSinceInitialization <= preparationDuration - Tick.HalfTickDuration;

    /// <summary>Starts the delay before the cast. The battle updates a spell only after this delay.</summary>
    public void StartTicking()
    {
        var delay = Settings!.PrecastDuration;
        if (delay > NFloat.Zero)
            this.Invoke(delay, GetReady);
        else
            GetReady();
    }

    /// <summary>Counts the cast in the statistics of the owner.</summary>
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

    // The timer fires at most once per update, even if its period is shorter.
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

    /// <summary>Returns 1 for a spell without a duration, because its progress cannot be computed.</summary>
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

    public NFloat InterpolatedProgress(NFloat interpolation) => MathNFloat.Lerp(LastProgress, CurrentProgress, interpolation);

    /// <summary>Applies the second spell from the settings to a creep.</summary>
    public void ApplyPassive(Creep creep) => creep.PutASpellOnMe(Settings!.PassiveType, LevelInfo, Owner, this);

    public void ApplyPassive(List<Creep> creeps)
    {
        for (var i = 0; i < creeps.Count; i++)
            ApplyPassive(creeps[i]);
    }

    protected bool AppliesPassive(WhenToApplyPassiveEnum moment) => Settings!.WhenToApplyPassive == moment;
}
