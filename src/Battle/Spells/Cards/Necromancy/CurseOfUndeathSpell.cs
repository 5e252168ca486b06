namespace Gloamcraft.Battle;

/// <summary>The target walks and attacks more slowly.</summary>
public partial class CurseOfUndeathSpell : Spell<CurseOfUndeathSpellSettings>
{
    protected override void OnModify(Creep creep)
    {
        base.OnModify(creep);
        creep.ModifyWalkSpeed(StatModifier.DecreaseRelative(Settings.Slowdown));
        creep.ModifyAttackSpeed(StatModifier.DecreaseRelative(Settings.Slowdown));
    }
}

public partial class CurseOfUndeathSpellSettings : SpellSettings<CurseOfUndeathSpell>
{
    public NFloat Slowdown;

    protected override object CustomPlaceholder() => SpellLocalizationUtil.ToPercentString(Slowdown);

    protected override void CustomUpgradeDiff(List<LevelUpDiff> list, SpellSettings other) =>
        AppendIfDifferentAsPercent(list, LevelUpDiffKey.Slowdown, Slowdown, ((CurseOfUndeathSpellSettings)other).Slowdown);
}
