namespace Gloamcraft.Battle;

/// <summary>Scales base values to the level of a card.</summary>
public static class SpellLevelUtil
{
    /// <summary>Multiplies the base value by one factor per completed level.</summary>
    public static NFloat GetValueForLevel(NFloat baseValue, int level, SpellUpgradeTable? table)
    {
        var value = baseValue;
        for (var passed = 0; passed < level; passed++)
            value *= table!.GetNextBigUpgrade(passed).UpgradeTotal;
        return value;
    }

    public static NFloat GetValueForLevel(NFloat baseValue, LevelInfo level) =>
        GetValueForLevel(baseValue, level.Level, level.Table);

    /// <summary>Attack increases at odd sub-levels.</summary>
    public static NFloat GetAttackValueForLevel(NFloat baseValue, LevelInfo level) => WithSubLevels(baseValue, level, 1);

    /// <summary>Health increases at even sub-levels.</summary>
    public static NFloat GetHealthValueForLevel(NFloat baseValue, LevelInfo level) => WithSubLevels(baseValue, level, 0);

    /// <summary>Sub-levels do not change durations.</summary>
    public static NFloat GetDurationForLevel(NFloat baseValue, LevelInfo level)
    {
        if (level.Level <= 0)
            return baseValue;
        var perLevel = SettingsProvider.DefaultProvider.SpellUpgradeSettings?.DurationUpgradePerRank ?? NFloat.Zero;
        var value = baseValue;
        for (var passed = 0; passed < level.Level; passed++)
            value += perLevel;
        return value;
    }

    private static NFloat WithSubLevels(NFloat baseValue, LevelInfo level, int offset)
    {
        var value = GetValueForLevel(baseValue, level);
        if (level.SubLevel <= 0)
            return value;
        var table = level.Table!;
        var full = value * table.GetNextBigUpgrade(level.Level).SmallUpgradesTotal;
        var steps = (table.MaxSubLevel(level.Level) + offset) / 2;
        var share = steps == 0 ? 0f : (float)((level.SubLevel + offset) / 2) / steps;
        return MathNFloat.Lerp(value, full, share);
    }
}

/// <summary>Converts levels between rarities. A rare card is as strong as a more common card of a higher level.</summary>
public static class RarityUtil
{
    public static int NormalizedStrengthLevel(CardRarity rarity) => rarity switch
    {
        CardRarity.Rare => 1,
        CardRarity.Epic => 2,
        CardRarity.Legendary => 3,
        _ => 0,
    };

    /// <summary>The level at which a card of the target rarity has the same strength.</summary>
    public static int ConvertLevel(int level, CardRarity source, CardRarity target) => Scalar.Clamp(
        level + NormalizedStrengthLevel(source) - NormalizedStrengthLevel(target),
        0, SettingsProvider.DefaultProvider.SpellUpgradeSettings!.GetUpgradeTable(target, false).MaxLevel);
}
