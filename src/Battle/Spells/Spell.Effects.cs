namespace Gloamcraft.Battle;

/// <summary>The effects of a spell on creeps.</summary>
public partial class Spell
{
    /// <summary>Applies the statuses from the settings to a target. They are valid for one tick.</summary>
    public void Modify(Creep creep)
    {
        if (DurationExpired)
            return;
        var settings = Settings!;
        if (settings.DelayDeath)
            creep.delayDeath = true;
        if (!isFirstActDone)
            return;
        if (settings.StunCreeps)
            creep.ApplyStun();
        if (settings.SpellDamageImmune)
            creep.ApplySpellDamageImmunity();
        if (settings.SpellUntargetable)
            creep.ApplySpellUntargetability();
        if (settings.CrowdControlImmune)
            creep.ApplyCrowdControlImmunity();
        if (settings.RootTarget)
            creep.ApplyRoot();
        if (settings.PhysicalDamageImmune)
            creep.ApplyPhysicalDamageImmunity();
        if (settings.MakeInvisible)
            creep.ApplyInvisibility();
        if (settings.MakeInvisibleForMinions)
            creep.ApplyInvisibilityForMinions();
        if (IsPreparing)
            ApplyPreparation(creep);
        if (settings.CreepSpellAnimation != Creep.SpellAnimationType.None)
            creep.ApplySpellAnimation(settings.CreepSpellAnimation);
        OnModify(creep);
    }

    public virtual void ApplyPrimaryDamageSettings()
    {
        switch (Settings!.PrimaryDamage.DamageOrHeal)
        {
            case DamageOrHeal.Heal:
                Heal(targets);
                break;
            case DamageOrHeal.Damage or DamageOrHeal.ScaleWithMissingHealth:
                DealPrimaryDamage(targets);
                break;
            case DamageOrHeal.DamageEnemyHealFriend:
                for (var i = 0; i < targets.Count; i++)
                {
                    if (targets[i].Owner == Owner)
                        Heal(targets[i]);
                    else
                        DealPrimaryDamage(targets[i]);
                }
                break;
        }
    }

    /// <summary>An amount over time is defined per second and converted to one tick here.</summary>
    public virtual NFloat CalculatePrimaryDamageToCreep(Creep creep)
    {
        var damage = Settings!.PrimaryDamage!;
        var amount = damage.GetDamageTo(creep);
        return damage.Timing == SpellTiming.Overtime ? amount * Tick.TickDuration : amount;
    }

    /// <summary>Returns the damage dealt.</summary>
    public NFloat DealDamage(Creep creep, NFloat damage)
    {
        creep.TrackSpellApplied(this);
        EventHappened(ViewEventType.DamageUnit, creep);
        return creep.TakeDamage(this, damage, null);
    }

    public NFloat DealPrimaryDamage(Creep creep) => DealDamage(creep, CalculatePrimaryDamageToCreep(creep));

    public NFloat DealPrimaryDamage(List<Creep> creeps)
    {
        var dealt = NFloat.Zero;
        for (var i = 0; i < creeps.Count; i++)
            dealt += DealPrimaryDamage(creeps[i]);
        return dealt;
    }

    public void Heal(Creep creep)
    {
        CalculateHealAndHeal(creep);
        EventHappened(ViewEventType.HealUnit, creep);
        creep.TrackSpellApplied(this);
    }

    public void Heal(List<Creep> creeps)
    {
        for (var i = 0; i < creeps.Count; i++)
            Heal(creeps[i]);
    }

    protected Creep CalculateHealAndHeal(Creep creep)
    {
        creep.Heal(CalculatePrimaryDamageToCreep(creep), this);
        return creep;
    }

    public virtual void StunTargets()
    {
        for (var i = 0; i < targets.Count; i++)
            StunSpell.StunCreep(targets[i], StunCreepsOnSpellEndedDuration, this);
    }

    public virtual void FanOutCreeps()
    {
        var center = IsSingleTarget && SingleTarget is { } target ? target.Position : CastPosition;
        var creeps = controller!.FindCreepsInLane(
            center, SpellRadius + RadiusTolerance, Settings!.GetFanOutTargetMask(Owner), null, CanBeFannedOut);
        for (var i = 0; i < creeps.Count; i++)
            FanOutCreep(creeps[i], center, true);
    }

    protected void FanOutCreep(Creep creep, NVector2 center, bool scaleWithDistance) =>
        FanOut.FanOutCreep(creep, center, this, scaleWithDistance);

    private bool CanBeFannedOut(Creep creep) =>
        !creep.IsBuilding && !creep.IsWizardly && !creep.IsCrowdControlImmuneForSide(Owner);

    public void DispellAllTargets()
    {
        for (var i = 0; i < targets.Count; i++)
            DispellCreep(targets[i]);
    }

    /// <summary>Removes the other side's buffs from a creep.</summary>
    public virtual void DispellCreep(Creep creep) => creep.Cleanse(IsEnemyBuff);

    protected void ApplyInterruptCharge(Creep creep) => creep.ApplyChargeInterrupt();
}
