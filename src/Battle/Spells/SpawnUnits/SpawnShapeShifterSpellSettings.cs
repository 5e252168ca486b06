namespace Gloamcraft.Battle;

/// <summary>Defines the levels at which the Shape Shifter copies units of each rarity, as offsets from its own level.</summary>
public partial class SpawnShapeShifterSpellSettings : SpawnUnitSpellSettings
{
    public int CommonLevel = 4;
    public int RareLevel = 2;
    public int EpicLevel;
    public int LegendaryLevel = -2;

    /// <summary>The level at which the Shape Shifter copies a unit of this rarity.</summary>
    public static int LevelFor(CardRarity rarity, int level)
    {
        if (SpellTypeUtil.SpellSettings(SpellType.SpawnUnit_ShapeShifter) is not SpawnShapeShifterSpellSettings steps)
            return level;
        return rarity switch
        {
            CardRarity.Common => level + steps.CommonLevel,
            CardRarity.Rare => level + steps.RareLevel,
            CardRarity.Epic => level + steps.EpicLevel,
            CardRarity.Legendary => Math.Max(level + steps.LegendaryLevel, 0),
            _ => level,
        };
    }

    // Levels are displayed starting with 1.
    protected override void CustomUpgradeDiff(List<LevelUpDiff> list, SpellSettings other)
    {
        base.CustomUpgradeDiff(list, other);
        Append(list, LevelUpDiffKey.CommonLevel, Level + CommonLevel + 1, other.Level + CommonLevel + 1);
        Append(list, LevelUpDiffKey.RareLevel, Level + RareLevel + 1, other.Level + RareLevel + 1);
        Append(list, LevelUpDiffKey.EpicLevel, Level + EpicLevel + 1, other.Level + EpicLevel + 1);
        Append(
            list, LevelUpDiffKey.LegendaryLevel, LevelFor(CardRarity.Legendary, Level) + 1,
            LevelFor(CardRarity.Legendary, other.Level) + 1);
    }
}
