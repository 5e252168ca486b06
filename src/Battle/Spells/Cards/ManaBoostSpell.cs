namespace Gloamcraft.Battle;

public partial class ManaBoostSpell : Spell;

public partial class ManaBoostSpellSettings : SpellSettings
{
    public float ManaBoostPercent;

    protected override object CustomPlaceholder() => (ManaBoostPercent * 100).ToString(BattleTexts.Numbers) + "%";
}
