namespace Gloamcraft.Battle;

/// <summary>The targets lose a share of their maximum health, and the same share of their current health.</summary>
public partial class PolymorphSpell : Spell<PolymorphSpellSettings>
{
    protected override void OnModify(Creep creep)
    {
        base.OnModify(creep);
        creep.ModifyMaxHealth(StatModifier.DecreaseRelative(Settings.MaxHealthDecrease));
    }

    public override void OnBasicAttackRecieved(Creep receiver, Creep attacker, NFloat damage)
    {
        base.OnBasicAttackRecieved(receiver, attacker, damage);
        EventHappened(ViewEventType.DamageUnit, null);
    }
}

public partial class PolymorphSpellSettings : SpellSettings<PolymorphSpell>
{
    public NFloat MaxHealthDecrease;
}
