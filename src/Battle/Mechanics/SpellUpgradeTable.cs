using System.Threading;
using UpgradeCurrency = Gloamcraft.Protocol.UpgradeCurrency;

namespace Gloamcraft.Battle;

/// <summary>One step of an upgrade table.</summary>
public partial class SpellUpgradeLevel
{
    /// <summary>A new level; otherwise a small upgrade within the level.</summary>
    public bool IsUpgrade;

    public int XpGain;
    public int Gold;
    public int Cards;

    // Upgrade items of the three tiers.
    public int T1;
    public int T2;
    public int T3;
    public int Strength = 2;

    /// <summary>The factor of a whole level.</summary>
    public NFloat UpgradeTotal = 1.2f;

    /// <summary>The factor that all small upgrades of a level reach together.</summary>
    public NFloat SmallUpgradesTotal = 1.16f;

    public bool IsBigUpgrade => IsUpgrade;

    /// <summary>The items that the step takes from a card of this class, by ascending tier.</summary>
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
/// The upgrade steps of a rarity, one after the other: a small one leads to the next sub-level, a big one to the next level.
/// Levels count from 0. Steps behind the last big one belong to the highest level.
/// </summary>
public partial class SpellUpgradeTable
{
    /// <summary>What a card at the end of its table is scaled with.</summary>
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

    /// <summary>The small upgrades of a level.</summary>
    public int UpgradesForNextLevel(int level)
    {
        var (at, count) = (0, 0);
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

    /// <summary>The step that leads on from a position.</summary>
    public SpellUpgradeLevel GetUpgradeInfo(int level, int subLevel)
    {
        var (atLevel, atSubLevel) = (0, 0);
        for (var i = 0; i < Levels.Count; i++)
        {
            if (atLevel == level && atSubLevel == subLevel)
                return Levels[i];
            if (Levels[i].IsUpgrade)
                (atLevel, atSubLevel) = (atLevel + 1, 0);
            else
                atSubLevel++;
        }
        return IsMaxedOut(level, subLevel)
            ? BeyondTheEnd
            : throw new InvalidOperationException($"Missing upgrade info for {level} {subLevel}");
    }

    /// <summary>The big upgrade that ends a level.</summary>
    public SpellUpgradeLevel GetNextBigUpgrade(int currentLevel) => GetUpgradeInfo(currentLevel, MaxSubLevel(currentLevel));

    /// <summary>The same table with its big upgrades only; always the same object.</summary>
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

    /// <summary>Added to a duration once for each level.</summary>
    public NFloat DurationUpgradePerRank;

    [NotStreamed] public SpellUpgradeTable Common = new();
    [NotStreamed] public SpellUpgradeTable Rare = new();
    [NotStreamed] public SpellUpgradeTable Epic = new();
    [NotStreamed] public SpellUpgradeTable Legendary = new();

    /// <summary>Cards that summon nobody have no sub-levels.</summary>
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

    /// <summary>A card without a record, such as one that only a newer server knows, has the common table.</summary>
    public SpellUpgradeTable GetUpgradeTable(SpellType spellType) =>
        SpellTypeUtil.SpellSettings(spellType) is { } card ? GetUpgradeTable(card.Rarity, card.IsSpell) : Common;

    public bool IsMaxedOut(SpellDefinition card) => GetUpgradeTable(card.SpellType).IsMaxedOut(card.Level, card.SubLevel);

    public SpellUpgradeLevel GetNextBigUpgrade(SpellType spellType, int currentLevel) =>
        GetUpgradeTable(spellType).GetNextBigUpgrade(currentLevel);
}
