namespace Gloamcraft.Battle;

/// <summary>Shrinks and weakens with the health that it lacks.</summary>
public partial class HighlanderMinion : Minion
{
    public override void ResetModifiers()
    {
        base.ResetModifiers();
        var missing = NFloat.One - CurrentHealthPercent;
        ModifyAttackDamage(StatModifier.DecreaseRelative(missing * GetStat(LevelUpDiffKey.MaxAttackDecrease)));
        ModifyTargetScale(StatModifier.DecreaseRelative(missing * GetStat(LevelUpDiffKey.MaxSizeDecrease)));
    }
}
