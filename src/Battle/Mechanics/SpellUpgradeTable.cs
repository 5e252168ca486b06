using System.Threading;
using UpgradeCurrency = Gloamcraft.Protocol.UpgradeCurrency;

namespace Gloamcraft.Battle;

/// <summary>One step of an upgrade table.</summary>
public partial class SpellUpgradeLevel
{
    /// <summary>True for a step to a new level, false for a small upgrade within a level.</summary>
    public bool IsUpgrade;

    public int XpGain;
    public int Gold;
    public int Cards;

    // The numbers of upgrade items of the three tiers.
    public int T1;
    public int T2;
    public int T3;
    public int Strength = 2;

    /// <summary>The factor by which a full level increases values.</summary>
    public NFloat UpgradeTotal = 1.2f;

    /// <summary>The combined factor of all small upgrades within a level.</summary>
    public NFloat SmallUpgradesTotal = 1.16f;

    public bool IsBigUpgrade => IsUpgrade;

    /// <summary>The items that this step costs for a card of the class, sorted by ascending tier.</summary>
    public List<UpgradeCurrency> UpgradeCurrenciesForClass(UpgradeCurrencyClass upgradeClass)
    {
        UpgradeCurrency Items(UpgradeCurrencyTier tier, int amount) =>
            new() { upgradeClass = upgradeClass, tier = tier, amount = amount };
        List<UpgradeCurrency> items =
            [Items(UpgradeCurrencyTier.Small, T1), Items(UpgradeCurrencyTier.Medium, T2), Items(UpgradeCurrencyTier.Large, T3)];
        return items.FindAll(item => item.amount > 0);
    }
}

/// <summary>
/// The upgrade steps of a rarity in order. A small step leads to the next sub-level, a big one to the next level. Levels
/// count from 0. Steps after the last big one belong to the highest level.
/// </summary>
public partial class SpellUpgradeTable
{
    /// <summary>The scaling factors for a card that has reached the end of its table.</summary>
    private static readonly SpellUpgradeLevel BeyondTheEnd = new();

    public List<SpellUpgradeLevel> Levels = new();

    [NonSerialized] private SpellUpgradeTable? withoutSubLevels;

    public int MaxLevel
    {
        get
        {
            var count = 0;
            for (var i = 0; i < Levels.Count; i++)
            {
                if (Levels[i].IsUpgrade)
                    count++;
            }

            return count;
        }
    }

    /// <summary>The number of small upgrades in a level.</summary>
    public int UpgradesForNextLevel(int level)
    {
        var at = 0;
        var count = 0;
        for (var i = 0; i < Levels.Count && at <= level; i++)
        {
            if (Levels[i].IsUpgrade)
                at++;
            else if (at == level)
                count++;
        }
        return count;
    }

    public int MaxSubLevel(int level) => level < 0 || level > MaxLevel ? 0 : UpgradesForNextLevel(level);

    public bool IsValidLevel(int level, int subLevel) =>
        level >= 0 && subLevel >= 0 && level <= MaxLevel && subLevel <= MaxSubLevel(level);

    public bool IsMaxedOut(int level, int subLevel) => level == MaxLevel && subLevel >= UpgradesForNextLevel(level);

    public LevelInfo ClampLevel(LevelInfo info)
    {
        var level = Scalar.Clamp(info.Level, 0, MaxLevel);
        return new LevelInfo(level, Scalar.Clamp(info.SubLevel, 0, MaxSubLevel(level)), this);
    }

    /// <summary>The step that starts at the given level and sub-level.</summary>
    public SpellUpgradeLevel GetUpgradeInfo(int level, int subLevel)
    {
        var atLevel = 0;
        var atSubLevel = 0;
        for (var i = 0; i < Levels.Count; i++)
        {
            if (atLevel == level && atSubLevel == subLevel)
                return Levels[i];
            if (Levels[i].IsUpgrade)
            {
                atLevel++;
                atSubLevel = 0;
            }
            else
            {
                atSubLevel++;
            }
        }
        return IsMaxedOut(level, subLevel)
            ? BeyondTheEnd
            : throw new InvalidOperationException($"Missing upgrade info for {level} {subLevel}");
    }

    /// <summary>The big upgrade at the end of a level.</summary>
    public SpellUpgradeLevel GetNextBigUpgrade(int currentLevel) => GetUpgradeInfo(currentLevel, MaxSubLevel(currentLevel));

    /// <summary>The same table with only its big upgrades. It is created once and then reused.</summary>
    public SpellUpgradeTable FilterOutSubLevels()
    {
        if (withoutSubLevels != null)
            return withoutSubLevels;
        var filtered = new SpellUpgradeTable { Levels = Levels.FindAll(step => step.IsUpgrade) };
        return Interlocked.CompareExchange(ref withoutSubLevels, filtered, null) ?? filtered;
    }
}

/// <summary>The upgrade tables of all rarities.</summary>
public partial class SpellUpgradeSettings : SerializableSettings
{
    public NFloat TotalUpgradePerRankSubLevels;

    /// <summary>Added to durations once per level.</summary>
    public NFloat DurationUpgradePerRank;

    [NotStreamed] public SpellUpgradeTable Common = new();
    [NotStreamed] public SpellUpgradeTable Rare = new();
    [NotStreamed] public SpellUpgradeTable Epic = new();
    [NotStreamed] public SpellUpgradeTable Legendary = new();

    /// <summary>Cards that do not summon units have no sub-levels.</summary>
    public SpellUpgradeTable GetUpgradeTable(CardRarity rarity, bool isSpell)
    {
        var table = rarity switch
        {
            CardRarity.Common => Common,
            CardRarity.Rare => Rare,
            CardRarity.Epic => Epic,
            CardRarity.Legendary => Legendary,
            _ => throw new InvalidOperationException("Undefined rarity"),
        };
        return isSpell ? table.FilterOutSubLevels() : table;
    }

    /// <summary>A card without a record, for example one that only a newer server knows, uses the common table.</summary>
    public SpellUpgradeTable GetUpgradeTable(SpellType spellType) =>
        SpellTypeUtil.SpellSettings(spellType) is { } card ? GetUpgradeTable(card.Rarity, card.IsSpell) : Common;

    public bool IsMaxedOut(SpellDefinition card) => GetUpgradeTable(card.SpellType).IsMaxedOut(card.Level, card.SubLevel);

    public SpellUpgradeLevel GetNextBigUpgrade(SpellType spellType, int currentLevel) =>
        GetUpgradeTable(spellType).GetNextBigUpgrade(currentLevel);
}
