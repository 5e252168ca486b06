namespace Gloamcraft.Battle;

/// <summary>Cancels one hit, whatever it is, and ends with it.</summary>
public partial class AbsorbShieldSpell : Spell
{
    public override StatModifier ModifySourceDamage(BaseBattleObject? damageSource, Creep target) =>
        StatModifier.SetBaseToNewValue(NFloat.Zero);

    public override bool ShouldCancelDamage(BaseBattleObject? damageSource, Creep target, NFloat damage) => true;

    public override void OnDamageCancelled(BaseBattleObject? damageSource, Creep target, NFloat damage) => Deactivate();
}

public partial class AbsorbShieldSpellSettings : SpellSettings<AbsorbShieldSpell>;
