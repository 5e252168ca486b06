namespace Gloamcraft.Battle;

/// <summary>Blocks one hit of any strength and then ends.</summary>
public partial class AbsorbShieldSpell : Spell
{
    public override StatModifier ModifySourceDamage(BaseBattleObject? damageSource, Creep target) =>
        StatModifier.SetBaseToNewValue(NFloat.Zero);

    public override bool ShouldCancelDamage(BaseBattleObject? damageSource, Creep target, NFloat damage) => true;

    public override void OnDamageCancelled(BaseBattleObject? damageSource, Creep target, NFloat damage) => Deactivate();
}

public partial class AbsorbShieldSpellSettings : SpellSettings<AbsorbShieldSpell>;
