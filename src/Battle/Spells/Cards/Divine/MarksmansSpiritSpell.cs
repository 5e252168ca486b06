namespace Gloamcraft.Battle;

/// <summary>The targets attack from a distance, and ranged units get a longer range.</summary>
public partial class MarksmansSpiritSpell : Spell<MarksmansSpiritSpellSettings>
{
    protected override void OnModify(Creep creep)
    {
        creep.ApplyReplacementProjectile("Marksman");
        creep.ModifyAttackRange(StatModifier.AbsoluteIncrease(Settings.RangeIncrease));
    }

    public override void OnCreepAttacks(Creep creep)
    {
        base.OnCreepAttacks(creep);
        EventHappened(ViewEventType.Attack, creep);
    }

    public override void OnBasicAttackApplied(Creep attacker, Creep target, NFloat damage)
    {
        base.OnBasicAttackApplied(attacker, target, damage);
        EventHappened(ViewEventType.DamageUnit, target);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        SingleTarget?.Rethink();
    }
}

public partial class MarksmansSpiritSpellSettings : SpellSettings<MarksmansSpiritSpell>
{
    public float rangeIncrease = 1;

    public NFloat RangeIncrease => rangeIncrease;
}
