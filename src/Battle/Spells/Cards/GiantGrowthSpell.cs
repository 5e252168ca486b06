namespace Gloamcraft.Battle;

/// <summary>One creep grows, in every respect.</summary>
public partial class GiantGrowthSpell : Spell
{
    private static readonly NFloat ScaleIncrement = 0.33f;

    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        if (SingleTarget is not { } target)
            return;
        // What it lacked before it still lacks under the bigger maximum of the next tick.
        var increase = Settings!.HealthIncrease;
        target.CurrentHealthPercent = (target.CurrentHealth + increase) / (target.MaxHealth + increase);
    }

    protected override void OnModify(Creep creep)
    {
        base.OnModify(creep);
        creep.ModifyAttackDamage(StatModifier.AbsoluteIncrease(Settings!.AttackIncrease));
        creep.ModifyMaxHealth(StatModifier.AbsoluteIncrease(Settings.HealthIncrease));
        creep.ModifyTargetScale(StatModifier.RelativeIncrease(ScaleIncrement));
    }
}

public partial class EnlargeSpellSettings : SpellSettings<GiantGrowthSpell>
{
    public bool Heal = true;
}
