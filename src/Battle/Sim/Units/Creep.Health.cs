namespace Gloamcraft.Battle;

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

    /// <summary>Every damage and heal that the unit's view has yet to show; the view clears it.</summary>
    public List<HealthChangeEvent> HealthChanges => healthChanges ??= new List<HealthChangeEvent>();

    [Shell]
    public void Heal(NFloat health, BaseBattleObject? healSource)
    {
    }

    [Shell]
    public void Kill(BaseBattleObject? damageSource)
    {
    }

    /// <summary>Damage through immunities and active spells. Answers the damage dealt.</summary>
    public NFloat TakeDamage(BaseBattleObject? damageSource, NFloat damage, Projectile? projectile) =>
        TakeDamageRaw(damageSource, ModifyReceivedDamage(damageSource, damage), projectile);

    [Shell]
    public NFloat TakeDamageRaw(BaseBattleObject? damageSource, NFloat damage, Projectile? projectile) => NFloat.Zero;

    [Shell]
    public NFloat ModifyReceivedDamage(BaseBattleObject? damageSource, NFloat damage) => damage;

    [Shell]
    public NFloat TakeLifetimeDamage(NFloat duration) => NFloat.Zero;
}
