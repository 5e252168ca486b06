namespace Gloamcraft.Battle;

/// <summary>The life cycle of a spell.</summary>
public partial class Spell
{
    private static readonly NFloat Two = 2;
    private static readonly NFloat Five = 5;

    private SpellTiming DamageTiming => Settings!.PrimaryDamage.Timing;

    protected override void OnReadyToTick()
    {
        base.OnReadyToTick();
        for (var i = 0; i < targets.Count; i++)
            OnTargetAdded(targets[i]);
    }

    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        lastTime = NFloat.Zero;
        if (Settings!.DispellEnemyBuffs)
            DispellAllTargets();
        if (DamageTiming == SpellTiming.Instant)
            ApplyPrimaryDamageSettings();
        if (AppliesPassive(WhenToApplyPassiveEnum.OnFirstAct))
            ApplyPassive(targets);
        EventHappened(ViewEventType.Start, null);
    }

    protected override void OnEveryAct(NFloat dT)
    {
        base.OnEveryAct(dT);
        if (DamageTiming == SpellTiming.Overtime && !DurationExpired)
            ApplyPrimaryDamageSettings();
        var remaining = duration - TimeSinceInitialization;
        var previous = duration - lastTime;
        AnnounceRemaining(Five, ViewEventType.Remaining5);
        AnnounceRemaining(Two, ViewEventType.Remaining2);
        AnnounceRemaining(NFloat.One, ViewEventType.Remaining1);
        lastTime = TimeSinceInitialization;

        void AnnounceRemaining(NFloat threshold, ViewEventType type)
        {
            if (remaining <= threshold && threshold < previous)
                EventHappened(type, null);
        }
    }

    protected override void OnTimerTick()
    {
        base.OnTimerTick();
        EventHappened(ViewEventType.Tick, null);
        if (DamageTiming == SpellTiming.OnTicks)
            ApplyPrimaryDamageSettings();
    }

    protected override void OnPreparationEnded()
    {
        base.OnPreparationEnded();
        EventHappened(ViewEventType.PreparationEnd, null);
    }

    protected override void OnDurationEnded()
    {
        base.OnDurationEnded();
        EventHappened(ViewEventType.DurationEnded, null);
        if (DamageTiming == SpellTiming.OnSpellEnded)
            ApplyPrimaryDamageSettings();
        if (AppliesPassive(WhenToApplyPassiveEnum.OnDurationEnded))
            ApplyPassive(targets);
        if (StunCreepsOnSpellEndedDuration > NFloat.Zero)
            StunTargets();
        if (Settings!.FanOutCreepsOnEnd)
            FanOutCreeps();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        // A projectile removes itself from the list when it is deactivated, so this loop skips every second one. Those fly on
        // and can still hit. All peers depend on this.
        for (var i = 0; i < myProjectiles?.Count; i++)
            myProjectiles[i].Deactivate();
        for (var i = 0; i < targets.Count; i++)
            OnTargetExit(targets[i]);
    }

    public virtual void OnCreepDied(Creep creep)
    {
        if (Settings!.SpawnSkeletonOnCreepDied && !creep.DoNotSpawnSkeletons)
            RaiseSkeleton(creep);
        EventHappened(ViewEventType.UnitDied, creep);
    }

    private void RaiseSkeleton(Creep creep)
    {
        var delay = Settings!.SpawnSkeletonDelay;
        if (delay == NFloat.Zero)
            SpawnCreep(UnitType.SkeletonSwordsman, creep.Position);
        else
            this.Invoke(delay, () => SpawnCreep(UnitType.SkeletonSwordsman, creep.Position));
    }

    public Creep? SpawnCreep(UnitType unitType, NVector2 position) => SpawnCreep(unitType, position, LevelInfo);

    public Creep? SpawnCreep(UnitType unitType, NVector2 position, LevelInfo level)
    {
        var creep = controller!.SpawnCreep(unitType, Owner, position, level, this);
        if (creep != null)
            (spawnedCreeps ??= new List<Creep>()).Add(creep);
        return creep;
    }

    public override NVector2 ViewPosition =>
        targets.Count > 0 && (IsSingleTarget || Settings!.ExtraTargetCondition == ExtraTargetSettings.MaxHealth)
            ? targets[0].Position
            : CastPosition;

    public override void SaveInterpolatedValues()
    {
        base.SaveInterpolatedValues();
        for (var i = 0; i < myProjectiles?.Count; i++)
            myProjectiles[i].SaveInterpolatedValues();
    }
}
