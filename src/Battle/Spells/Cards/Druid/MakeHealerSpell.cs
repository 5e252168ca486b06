namespace Gloamcraft.Battle;

/// <summary>The attacks of its targets heal instead of causing damage.</summary>
public partial class MakeHealerSpell : Spell<MakeHealerSpellSettings>
{
    protected override void OnModify(Creep creep)
    {
        base.OnModify(creep);
        creep.ModifyAttackDamage(StatModifier.Invert());
    }

    public override void OnCreepAttacks(Creep creep)
    {
        base.OnCreepAttacks(creep);
        EventHappened(ViewEventType.Attack, creep);
    }

    public override void OnBasicAttackApplied(Creep attacker, Creep target, NFloat damage)
    {
        base.OnBasicAttackApplied(attacker, target, damage);
        EventHappened(ViewEventType.HealUnit, target);
    }
}

public partial class MakeHealerSpellSettings : SpellSettings<MakeHealerSpell>;
