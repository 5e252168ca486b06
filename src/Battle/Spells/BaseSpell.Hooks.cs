namespace Gloamcraft.Battle;

/// <summary>The methods that spells override, and when they are called.</summary>
public abstract partial class BaseSpell
{
    protected override void OnSettingsInitialized()
    {
        base.OnSettingsInitialized();
        DurationSettings = Settings!.DurationSettings!.Clone();
    }

    public virtual NFloat SpellRadius => Settings!.SpellRadius;

    public virtual NFloat CurrentProgress => duration == NFloat.Zero ? LastProgress : TimeSinceInitialization / duration;

    public virtual void RefreshDuration() => ReadValuesFromDurationSettings();

    protected virtual void OnReadyToTick()
    {
    }

    protected virtual void DeactivateIfRunOutOfTargets()
    {
    }

    protected virtual void OnEveryAct(NFloat dT)
    {
    }

    protected virtual void OnDurationEnded()
    {
    }

    protected virtual void OnPreparationEnded()
    {
    }

    protected virtual void OnTimerTick()
    {
    }

    /// <summary>Called when a creep under this spell starts a basic attack.</summary>
    public virtual void OnCreepAttacks(Creep creep)
    {
    }

    /// <summary>Changes the damage that a creep under this spell is about to take.</summary>
    public virtual StatModifier ModifySourceDamage(BaseBattleObject? damageSource, Creep target) => default;

    public virtual bool ShouldCancelDamage(BaseBattleObject? damageSource, Creep target, NFloat damage) => false;

    /// <summary>If this returns false, the creep survives with 1 health.</summary>
    public virtual bool IsKillAllowed(BaseBattleObject? damageSource, Creep creep, NFloat damage) => true;

    public virtual void OnDamageApplied(BaseBattleObject? damageSource, Creep target, NFloat damage)
    {
    }

    public virtual void OnDamageCancelled(BaseBattleObject? damageSource, Creep target, NFloat damage)
    {
    }

    /// <summary>Called when the basic attack of a creep under this spell hits.</summary>
    public virtual void OnBasicAttackApplied(Creep attacker, Creep target, NFloat damage)
    {
        if (AppliesPassive(WhenToApplyPassiveEnum.OnBasicAttack))
            ApplyPassive(target);
    }

    /// <summary>Called when a basic attack hits a creep under this spell.</summary>
    public virtual void OnBasicAttackRecieved(Creep receiver, Creep attacker, NFloat damage)
    {
    }

    public virtual void OnCollidedWithObstacle(Creep creep, PhysicalBattleObject obstacle)
    {
    }

    /// <summary>Called when this spell itself has dealt damage.</summary>
    public virtual void YouHaveDealthDamageTo(Creep creep, NFloat damage)
    {
        if (AppliesPassive(WhenToApplyPassiveEnum.OnDamageDealt))
            ApplyPassive(creep);
    }

    /// <summary>Creates a spell of the same card and age that has not been cast.</summary>
    public virtual Spell CopySpell()
    {
        var copy = CopySpellWithoutFirstAct();
        copy.isFirstActDone = isFirstActDone;
        return copy;
    }

    /// <summary>Like <see cref="CopySpell"/>, but the copy runs its first update.</summary>
    public virtual Spell CopySpellWithoutFirstAct()
    {
        var copy = Settings!.CreateSpell()!;
        copy.TimeSinceInitialization = TimeSinceInitialization;
        copy.stack = stack;
        copy.Owner = Owner;
        return copy;
    }
}
