namespace Gloamcraft.Battle;

/// <summary>The target grows in size and in all its attributes.</summary>
public partial class GiantGrowthSpell : Spell
{
    private static readonly NFloat ScaleIncrement = 0.33f;

    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        if (SingleTarget is not { } target)
            return;
        // The missing health stays the same under the higher maximum, which applies from the next tick on.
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
