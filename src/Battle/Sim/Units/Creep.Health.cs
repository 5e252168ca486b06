namespace Gloamcraft.Battle;

/// <summary>The health of a creep, and the methods that apply all damage and healing.</summary>
public abstract partial class Creep
{
    public NFloat CurrentHealthPercent
    {
        get => currentHealthPercent;
        set => currentHealthPercent = MathNFloat.Clamp(value, -NFloat.One, NFloat.One);
    }

    public NFloat CurrentHealth
    {
        get => MaxHealth * currentHealthPercent;
        set => CurrentHealthPercent = MathNFloat.Min(value / MaxHealth, NFloat.One);
    }

    /// <summary>Damage and healing that the view has not displayed yet. The view clears this list.</summary>
    public List<HealthChangeEvent> HealthChanges => healthChanges ??= new List<HealthChangeEvent>();

    /// <summary>Reports the full amount, even if the health reaches its maximum.</summary>
    public void Heal(NFloat health, BaseBattleObject? healSource)
    {
        if (!IsActive)
            return;
        CurrentHealth += health;
        controller?.BattleTracker.TrackHealingDone(healSource, this, health);
        ShowHealthChange(new HealthChangeEvent(health, healSource, null));
        OnHealingApplied(healSource, health);
    }

    /// <summary>Kills the creep even if a spell would prevent it.</summary>
    public void Kill(BaseBattleObject? damageSource)
    {
        TakeDamageRaw(damageSource, CurrentHealth, null);
        CurrentHealthPercent = -NFloat.One;
    }

    /// <summary>Applies damage after immunities and active spells. Returns the damage dealt.</summary>
    public NFloat TakeDamage(BaseBattleObject? damageSource, NFloat damage, Projectile? projectile) =>
        TakeDamageRaw(damageSource, ModifyReceivedDamage(damageSource, damage), projectile);

    /// <summary>Returns the damage dealt. If a spell prevents death, the creep keeps 1 health.</summary>
    public NFloat TakeDamageRaw(BaseBattleObject? damageSource, NFloat damage, Projectile? projectile)
    {
        var before = CurrentHealth;
        if (damage >= before && !IsKillAllowed(damageSource, damage))
            damage = before - NFloat.One;
        CurrentHealth = before - damage;
        var dealt = CurrentHealth < NFloat.Zero ? before : damage;
        // Further damage to a creep that died earlier in this tick is computed as a negative value. Peers and recordings depend
        // on that, but it would be displayed as healing, so 0 is reported.
        var hadFallen = before < NFloat.Zero && CurrentHealth <= NFloat.Zero;
        ReportDamage(damageSource, hadFallen ? NFloat.Zero : dealt, projectile);
        NotifyDamageIsApplied(damageSource, dealt);
        return dealt;
    }

    public NFloat ModifyReceivedDamage(BaseBattleObject? damageSource, NFloat damage)
    {
        var fromUnit = damageSource is Creep;
        if (fromUnit && physicalDamageImune || spellDamageImmune && damageSource is Spell)
            return NFloat.Zero;
        if (fromUnit && currentAction is ChargeAction)
            damage *= NFloat.Half;
        damage = ModifyDamageBySpells(damageSource, damage);
        var cancelled = false;
        for (var i = 0; i < ActiveSpells.Count; i++)
            cancelled |= ActiveSpells[i].ShouldCancelDamage(damageSource, this, damage);
        if (!cancelled)
            return damage;
        for (var i = 0; i < ActiveSpells.Count; i++)
            ActiveSpells[i].OnDamageCancelled(damageSource, this, damage);
        return NFloat.Zero;
    }

    /// <summary>When called every tick, it removes the whole health within the duration.</summary>
    public NFloat TakeLifetimeDamage(NFloat duration) => duration == NFloat.Zero
        ? NFloat.Zero
        : TakeDamageRaw(this, MaxHealth * Tick.TickDuration / duration, null);

    private NFloat ModifyDamageBySpells(BaseBattleObject? damageSource, NFloat damage)
    {
        var modifier = default(StatModifier);
        for (var i = 0; i < ActiveSpells.Count; i++)
            modifier += ActiveSpells[i].ModifySourceDamage(damageSource, this);
        return modifier.ApplyOn(damage);
    }

    private bool IsKillAllowed(BaseBattleObject? damageSource, NFloat damage)
    {
        var allowed = true;
        for (var i = 0; i < ActiveSpells.Count; i++)
            allowed &= ActiveSpells[i].IsKillAllowed(damageSource, this, damage);
        return allowed;
    }

    /// <summary>Reports damage to views and statistics.</summary>
    private void ReportDamage(BaseBattleObject? damageSource, NFloat felt, Projectile? projectile)
    {
        controller?.BattleTracker.TrackDealtDamage(damageSource, this, felt);
        ShowHealthChange(new HealthChangeEvent(-felt, damageSource, projectile));
    }

    private void NotifyDamageIsApplied(BaseBattleObject? damageSource, NFloat dealt)
    {
        if (damageSource is Spell spell)
            spell.YouHaveDealthDamageTo(this, dealt);
        for (var i = 0; i < ActiveSpells.Count; i++)
            ActiveSpells[i].OnDamageApplied(damageSource, this, dealt);
        OnDamageApplied(damageSource, dealt);
    }

    // In a battle that is not displayed, no view would ever clear this list.
    private void ShowHealthChange(HealthChangeEvent change)
    {
        if (controller is { IsShown: true })
            HealthChanges.Add(change);
    }
}
