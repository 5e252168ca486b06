namespace Gloamcraft.Battle;

/// <summary>
/// Units inside it attack faster and heal by a share of the damage they deal. This lasts for some time after they leave.
/// </summary>
public partial class SanguinePoolSpell : Spell<SanguinePoolSpellSettings>
{
    protected override void OnTargetAdded(Creep creep)
    {
        base.OnTargetAdded(creep);
        if (creep.PutASpellOnMe(
            SpellType.Necromancy_21_SanguinePool_Effect, LevelInfo, Owner, this) is SanguinePoolEffectSpell effect)
        {
            effect.LifeStealPercent = Settings.LifeStealPercent;
        }
    }

    // The duration counts from the start of the effect, so an older effect ends immediately.
    protected override void OnTargetExit(Creep creep)
    {
        base.OnTargetExit(creep);
        if (creep.GetSpell(SpellType.Necromancy_21_SanguinePool_Effect, Owner) is SanguinePoolEffectSpell effect)
            effect.Duration = Settings.LingerDuration;
    }

    protected override void OnModify(Creep creep) =>
        creep.ModifyAttackSpeed(StatModifier.RelativeIncrease(Settings.AttackSpeedIncreasePercent));
}

public partial class SanguinePoolSpellSettings : SpellSettingsWithEffect
{
    /// <summary>The relative increase of the attack speed.</summary>
    public NFloat AttackSpeedIncreasePercent;

    /// <summary>The share of an attack's damage that heals the attacker.</summary>
    public NFloat LifeStealPercent;

    public float LingerDuration;

    protected override Spell? InstantiateSpell() => new SanguinePoolSpell();

    public override object?[] LocalizationPlaceholders() =>
    [
        SpellLocalizationUtil.ToPercentString(LifeStealPercent),
        SpellLocalizationUtil.ToPercentString(AttackSpeedIncreasePercent),
        SpellLocalizationUtil.ToDurationString(DurationSettings!.Duration),
    ];
}

public partial class SanguinePoolEffectSpell : Spell<SanguinePoolEffectSpellSettings>
{
    private NFloat lastDamage;
    [Streamed] public NFloat LifeStealPercent = 1;

    public override void OnBasicAttackApplied(Creep attacker, Creep target, NFloat damage)
    {
        if (!AffectedMask.IsSet(target))
            return;
        EventHappened(ViewEventType.DamageUnit, target);
        lastDamage = damage;
        this.Invoke(Settings.HealDelay, OnHealTime);
    }

    // If two attacks land within the delay, both heal by the damage of the later one.
    private void OnHealTime() => SingleTarget?.Heal(lastDamage * LifeStealPercent, this);
}

public partial class SanguinePoolEffectSpellSettings : EffectSpellSettings<SanguinePoolSpellSettings>
{
    public float HealDelay;

    protected override Spell? InstantiateSpell() => new SanguinePoolEffectSpell();
}
