namespace Gloamcraft.Battle;

/// <summary>Reflects every hit on a creep to the attacker.</summary>
public partial class BlademailSpell : Spell
{
    public override void OnDamageApplied(BaseBattleObject? damageSource, Creep target, NFloat damage)
    {
        base.OnDamageApplied(damageSource, target, damage);
        if (damageSource is Creep attacker)
            attacker.TakeDamageRaw(this, attacker.ModifyReceivedDamage(this, damage), null);
    }
}

public partial class BlademailSpellSettings : SpellSettings<BlademailSpell>;
