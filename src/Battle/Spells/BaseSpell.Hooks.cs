namespace Gloamcraft.Battle;

/// <summary>The operations that spells override, in the order of their slots, and who calls them.</summary>
public abstract partial class BaseSpell
{
    protected override void OnSettingsInitialized()
    {
        base.OnSettingsInitialized();
        DurationSettings = Settings!.DurationSettings!.Clone();
    }

    public virtual NFloat SpellRadius => Settings!.SpellRadius;

    public virtual NFloat CurrentProgress => TimeSinceInitialization / duration;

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

    /// <summary>A creep under this spell starts a basic attack.</summary>
    public virtual void OnCreepAttacks(Creep creep)
    {
    }

    /// <summary>Changes the damage that a creep under this spell is about to take.</summary>
    public virtual StatModifier ModifySourceDamage(BaseBattleObject? damageSource, Creep target) => default;

    public virtual bool ShouldCancelDamage(BaseBattleObject? damageSource, Creep target, NFloat damage) => false;

    /// <summary>A forbidden kill leaves the creep with 1 health.</summary>
    public virtual bool IsKillAllowed(BaseBattleObject? damageSource, Creep creep, NFloat damage) => true;

    public virtual void OnDamageApplied(BaseBattleObject? damageSource, Creep target, NFloat damage)
    {
    }

    public virtual void OnDamageCancelled(BaseBattleObject? damageSource, Creep target, NFloat damage)
    {
    }

    /// <summary>The basic attack of a creep under this spell landed.</summary>
    public virtual void OnBasicAttackApplied(Creep attacker, Creep target, NFloat damage)
    {
        if (AppliesPassive(WhenToApplyPassiveEnum.OnBasicAttack))
            ApplyPassive(target);
    }

    /// <summary>A basic attack hit a creep under this spell.</summary>
    public virtual void OnBasicAttackRecieved(Creep receiver, Creep attacker, NFloat damage)
    {
    }

    public virtual void OnCollidedWithObstacle(Creep creep, PhysicalBattleObject obstacle)
    {
    }

    /// <summary>This spell itself was the source of a damage.</summary>
    public virtual void YouHaveDealthDamageTo(Creep creep, NFloat damage)
    {
        if (AppliesPassive(WhenToApplyPassiveEnum.OnDamageDealt))
            ApplyPassive(creep);
    }

    /// <summary>A spell of the same card and age, not yet cast.</summary>
    public virtual Spell CopySpell()
    {
        var copy = CopySpellWithoutFirstAct();
        copy.isFirstActDone = isFirstActDone;
        return copy;
    }

    /// <summary>As <see cref="CopySpell"/>, but the copy runs its first act.</summary>
    public virtual Spell CopySpellWithoutFirstAct()
    {
        var copy = Settings!.CreateSpell()!;
        copy.TimeSinceInitialization = TimeSinceInitialization;
        copy.stack = stack;
        copy.Owner = Owner;
        return copy;
    }
}
