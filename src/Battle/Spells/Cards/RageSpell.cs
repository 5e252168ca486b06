/*
 * Raises attack damage and walk speed of its targets by relative shares from the settings, which
 * also restrict the targets and supply the texts for the card and its upgrades.
 */
namespace Gloamcraft.Battle;

/// <summary>The targets deal more damage and walk faster.</summary>
public partial class RageSpell : Spell<RageSpellSettings>
{
    protected override void OnModify(Creep creep)
    {
        base.OnModify(creep);
        creep.ModifyAttackDamage(StatModifier.RelativeIncrease(Settings.AttackBuff));
        creep.ModifyWalkSpeed(StatModifier.RelativeIncrease(Settings.MovementSpeedBuff));
    }
}

public partial class RageSpellSettings : SpellSettings<RageSpell>
{
    /// <summary>Relative increases of the unit's values.</summary>
    public NFloat AttackBuff = 1;

    public NFloat MovementSpeedBuff = 1;

    /// <summary>
    /// Creeps that cannot attack are left out, although they could still gain speed. A creep
    /// without settings fails the test too.
    /// </summary>
    public override bool CustomTargetCondition(Creep creep, CreepOwner spellOwner, Spell? spell) =>
        creep.Settings is { CanAttack: true };

    protected override object CustomPlaceholder() => SpellLocalizationUtil.ToPercentString(AttackBuff);

    protected override void CustomUpgradeDiff(List<LevelUpDiff> list, SpellSettings other)
    {
        base.CustomUpgradeDiff(list, other);
        list.Add(Percents(LevelUpDiffKey.UnitSpeedIncrease, MovementSpeedBuff));
        list.Add(Percents(LevelUpDiffKey.UnitAttackIncrease, AttackBuff));
    }

    /// <summary>
    /// Takes a bare share such as 0.5 and adds the percent sign itself, so callers must not convert
    /// the value first.
    /// </summary>
    private static LevelUpDiff Percents(LevelUpDiffKey key, NFloat share) =>
        LevelUpDiff.DescriptionStat(key, SpellLocalizationUtil.ToPercentString(share) + "%");
}
