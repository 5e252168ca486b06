/*
 * Raises the threat factor by one, the maximum health by HealthIncrease and the scale by
 * ScaleIncrement for each creep passed to OnModify.
 */
namespace Gloamcraft.Battle;

/// <summary>The targets grow, take less damage and attract enemy attacks.</summary>
public partial class TauntSpell : Spell<TauntSpellSettings>
{
    public static readonly NFloat ScaleIncrement = 0.18f;

    protected override void OnModify(Creep creep)
    {
        base.OnModify(creep);
        creep.ModifyThreatFactor(StatModifier.AbsoluteIncrease(NFloat.One));
        // The extra toughness comes from this larger health pool; no damage reduction is applied
        // here.
        creep.ModifyMaxHealth(StatModifier.AbsoluteIncrease(Settings.HealthIncrease));
        creep.ModifyTargetScale(StatModifier.RelativeIncrease(ScaleIncrement));
    }
}

public partial class TauntSpellSettings : SpellSettings<TauntSpell>
{
    public float targetRadius;
}
