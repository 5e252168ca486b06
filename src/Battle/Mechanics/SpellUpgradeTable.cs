namespace Gloamcraft.Battle;

/// <summary>One step of an upgrade table.</summary>
public partial class SpellUpgradeLevel
{
    /// <summary>A new rank; otherwise a small upgrade within the rank.</summary>
    public bool IsUpgrade;

    public int XpGain;
    public int Gold;
    public int Cards;
    public int T1;
    public int T2;
    public int T3;
    public int Strength = 2;
    public NFloat UpgradeTotal = 1.2f;
    public NFloat SmallUpgradesTotal = 1.16f;

    public bool IsBigUpgrade => IsUpgrade;
}

/// <summary>The upgrade steps of a rarity, in order.</summary>
public partial class SpellUpgradeTable
{
    public List<SpellUpgradeLevel> Levels = new();

    [Shell]
    public int MaxLevel => 0;

    [Shell]
    public int MaxSubLevel(int level) => 0;

    [Shell]
    public bool IsMaxedOut(int level, int subLevel) => true;
}

/// <summary>The upgrade tables of all rarities.</summary>
public partial class SpellUpgradeSettings : SerializableSettings
{
    public NFloat TotalUpgradePerRankSubLevels;
    public NFloat DurationUpgradePerRank;
    [NotStreamed] public SpellUpgradeTable Common;
    [NotStreamed] public SpellUpgradeTable Rare;
    [NotStreamed] public SpellUpgradeTable Epic;
    [NotStreamed] public SpellUpgradeTable Legendary;

    [Shell]
    public SpellUpgradeTable GetUpgradeTable(CardRarity rarity, bool isSpell) => Common;

    [Shell]
    public SpellUpgradeTable GetUpgradeTable(SpellType spellType) => Common;
}

/// <summary>Scales base values to the level of a card.</summary>
public static class SpellLevelUtil
{
    [Shell]
    public static NFloat GetValueForLevel(NFloat baseValue, int level, SpellUpgradeTable? table) => baseValue;

    public static NFloat GetValueForLevel(NFloat baseValue, LevelInfo level) =>
        GetValueForLevel(baseValue, level.Level, level.Table);

    [Shell]
    public static NFloat GetAttackValueForLevel(NFloat baseValue, LevelInfo level) => baseValue;

    [Shell]
    public static NFloat GetHealthValueForLevel(NFloat baseValue, LevelInfo level) => baseValue;

    [Shell]
    public static NFloat GetDurationForLevel(NFloat baseValue, LevelInfo level) => baseValue;
}
