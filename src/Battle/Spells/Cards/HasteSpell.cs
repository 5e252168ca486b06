namespace Gloamcraft.Battle;

/// <summary>Its targets attack and walk faster.</summary>
public partial class HasteSpell : Spell<HasteSpellSettings>
{
    protected override void OnModify(Creep creep)
    {
        var faster = StatModifier.RelativeIncrease(Settings.SpeedModifier);
        creep.ModifyAttackSpeed(faster);
        creep.ModifyWalkSpeed(faster);
    }
}

public partial class HasteSpellSettings : SpellSettings<HasteSpell>
{
    public NFloat SpeedModifier = 0.5f;

    public new HasteSpellSettings? BaseSettings => (HasteSpellSettings?)base.BaseSettings;

    protected override object CustomPlaceholder() => SpellLocalizationUtil.ToPercentString(SpeedModifier);

    protected override void CustomUpgradeDiff(List<LevelUpDiff> list, SpellSettings other) =>
        AppendIfDifferentAsPercent(list, LevelUpDiffKey.Haste, SpeedModifier, ((HasteSpellSettings)other).SpeedModifier);
}
