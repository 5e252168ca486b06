/*
 * Lowers attack damage and size in proportion to the missing health whenever the modifiers are
 * reset.
 */
namespace Gloamcraft.Battle;

/// <summary>Becomes smaller and weaker as it loses health.</summary>
public partial class HighlanderMinion : Minion
{
    public override void ResetModifiers()
    {
        base.ResetModifiers();
        // At a quarter of its health this is 0.75, so a MaxAttackDecrease of 0.4 lowers the attack
        // by 0.3.
        var missing = NFloat.One - CurrentHealthPercent;
        ModifyAttackDamage(StatModifier.DecreaseRelative(missing * GetStat(LevelUpDiffKey.MaxAttackDecrease)));
        ModifyTargetScale(StatModifier.DecreaseRelative(missing * GetStat(LevelUpDiffKey.MaxSizeDecrease)));
    }
}
