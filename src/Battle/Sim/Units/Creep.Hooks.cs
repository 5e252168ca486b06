namespace Gloamcraft.Battle;

/// <summary>The operations that unit kinds override, in the order of their slots.</summary>
public abstract partial class Creep
{
    public virtual void LateUpdate(NFloat dT) => UpdatePositionOverlapping(dT);

    /// <summary>The unit's one special move.</summary>
    protected virtual void OnSpecialAction()
    {
    }

    [Shell]
    protected virtual void OnSettingsInitialized()
    {
    }

    public virtual bool IsRooted => isRooted || IsBuilding;

    [Shell]
    public virtual bool IsValidAttackTarget(Creep? target) => false;

    public virtual void PrepareForAction() => Rethink();

    [Shell]
    public virtual void PerformBasicAttack()
    {
    }

    [Shell]
    public virtual void ApplyBasicAttack(Creep opponent, NFloat damage, Projectile? projectile)
    {
    }

    [Shell]
    public virtual void NotifyBasicAttackApplied(Creep opponent, NFloat damageDealt)
    {
    }

    [Shell]
    public virtual void NotifyBasicAttackRecieved(Creep opponent, NFloat damageDealt)
    {
    }

    public virtual NVector2 AttackMeHere(Creep opponent) => Position - opponent.Position;

    [Shell]
    protected virtual void InitBrain()
    {
    }

    public virtual Creep? FindTarget() => null;

    protected virtual void OnDamageApplied(BaseBattleObject? damageSource, NFloat damage)
    {
    }

    protected virtual void OnHealingApplied(BaseBattleObject? healSource, NFloat healing)
    {
    }

    [Shell]
    public virtual Creep? Transmute(UnitType type, LevelInfo level, BaseBattleObject? source) => null;

    public virtual Creep? Transmute(UnitType type, BaseBattleObject? source) => Transmute(type, LevelInfo, source);

    /// <summary>Units whose record says so lose health, one step for each healing period.</summary>
    protected virtual void Decay(NFloat dT)
    {
        var stat = settings!.GetStat(LevelUpDiffKey.DecayPercentage);
        var now = TimeSinceInitialization;
        if (stat == null || now < lastDecayTime + settings.MagicHealPeriod) return;
        var perSecond = stat.ValueForLevel(levelInfo);
        if (stat.Type == CreepMechanicsSettings.CreepStatType.Percent) perSecond *= MaxHealth;
        TakeDamage(this, perSecond * (now - lastDecayTime), null);
        EventHappened(ViewEventType.Decay, null);
        lastDecayTime = now;
    }

    [Shell]
    protected virtual void TakeLifeSteal(NFloat damage, Creep opponent)
    {
    }
}
