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

    /// <summary>Adds a row for each rarity. Legendary cards always use the steps of the Shape Shifter.</summary>
    internal static void AppendLevels(List<LevelUpDiff> list, int now, int next, int common, int rare, int epic)
    {
        AppendLevel(list, LevelUpDiffKey.CommonLevel, CardRarity.Common, now + common, next + common);
        AppendLevel(list, LevelUpDiffKey.RareLevel, CardRarity.Rare, now + rare, next + rare);
        AppendLevel(list, LevelUpDiffKey.EpicLevel, CardRarity.Epic, now + epic, next + epic);
        AppendLevel(
            list, LevelUpDiffKey.LegendaryLevel, CardRarity.Legendary, LevelFor(CardRarity.Legendary, now),
            LevelFor(CardRarity.Legendary, next));
    }

    protected override void CustomUpgradeDiff(List<LevelUpDiff> list, SpellSettings other)
    {
        base.CustomUpgradeDiff(list, other);
        AppendLevels(list, Level, other.Level, CommonLevel, RareLevel, EpicLevel);
    }
}
