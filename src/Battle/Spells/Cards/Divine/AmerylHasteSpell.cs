namespace Gloamcraft.Battle;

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
