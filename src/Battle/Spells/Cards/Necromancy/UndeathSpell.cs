namespace Gloamcraft.Battle;

/// <summary>Only spells can kill its targets.</summary>
public partial class UndeathSpell : Spell
{
    public override bool IsKillAllowed(BaseBattleObject? damageSource, Creep creep, NFloat damage) => damageSource is Spell;
}

public partial class UndeathSpellSettings : SpellSettings<UndeathSpell>;
