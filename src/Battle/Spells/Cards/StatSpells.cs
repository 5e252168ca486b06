/*
 * Each spell here overrides OnModify, calls the base method first and then gives the creep
 * relative stat modifiers whose strength comes from its own settings record. The settings also
 * feed the card texts: haste and curse fill the card-specific placeholder with their percentage,
 * and the curse adds its slowdown to the level comparison.
 */
namespace Gloamcraft.Battle;

// Spells that change the numbers of their targets as long as they last.

/// <summary>Slows whoever stands in it.</summary>
public partial class AcidPoolSpell : Spell<AcidPoolSpellSettings>
{
    protected override void OnModify(Creep creep)
    {
        base.OnModify(creep);
        creep.ModifyWalkSpeed(StatModifier.DecreaseRelative(Settings.SlowEffect));
    }
}

public partial class AcidPoolSpellSettings : SpellSettings<AcidPoolSpell>
{
    /// <summary>
    /// The spell reads this through SlowEffect, which converts it to NFloat.
    /// </summary>
    public float slowEffect = 0.5f;

    public NFloat SlowEffect => slowEffect;
}

public partial class AmerylHasteSpell : Spell<AmerylHasteSpellSettings>
{
    protected override void OnModify(Creep creep)
    {
        base.OnModify(creep);
        creep.ModifyAttackSpeed(StatModifier.RelativeIncrease(Settings.AttackSpeedIncrease));
    }
}

public partial class AmerylHasteSpellSettings : SpellSettings<AmerylHasteSpell>
{
    public NFloat AttackSpeedIncrease;

    protected override object CustomPlaceholder() => SpellLocalizationUtil.ToPercentString(AttackSpeedIncrease);
}

/// <summary>Walks and strikes more slowly.</summary>
public partial class CurseOfUndeathSpell : Spell<CurseOfUndeathSpellSettings>
{
    protected override void OnModify(Creep creep)
    {
        base.OnModify(creep);
        creep.ModifyWalkSpeed(StatModifier.DecreaseRelative(Settings.Slowdown));
        // Walking and attacking share one setting, so a new Slowdown changes both.
        creep.ModifyAttackSpeed(StatModifier.DecreaseRelative(Settings.Slowdown));
    }
}

public partial class CurseOfUndeathSpellSettings : SpellSettings<CurseOfUndeathSpell>
{
    public NFloat Slowdown;

    protected override object CustomPlaceholder() => SpellLocalizationUtil.ToPercentString(Slowdown);

    /// <summary>
    /// The cast requires a record of the same card; another settings type throws.
    /// </summary>
    protected override void CustomUpgradeDiff(List<LevelUpDiff> list, SpellSettings other) =>
        AppendIfDifferentAsPercent(list, LevelUpDiffKey.Slowdown, Slowdown, ((CurseOfUndeathSpellSettings)other).Slowdown);
}
