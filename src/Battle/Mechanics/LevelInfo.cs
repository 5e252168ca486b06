/*
 * Holds a card's level as a value and steps it through an upgrade table, which sets how many
 * sublevels a level has and where upgrading ends. The table can be passed in or is looked up on
 * first use.
 */
namespace Gloamcraft.Battle;

/// <summary>The level of a card: its rank, the small upgrades within the rank, and the table of upgrade steps.</summary>
public struct LevelInfo
{
    public static readonly LevelInfo NoUpgrades = default;

    public int Level;
    public int SubLevel;
    private SpellUpgradeTable? table;

    public LevelInfo(int level) : this(level, 0, SettingsProvider.DefaultProvider.SpellUpgradeSettings?.Common)
    {
    }

    public LevelInfo(int level, int subLevel, SpellUpgradeTable? table)
    {
        Level = level;
        SubLevel = subLevel;
        this.table = table;
    }

    public LevelInfo(int level, int subLevel, SpellType spellType) : this(level, subLevel, SpellTypeUtil.UpgradeTable(spellType))
    {
    }

    public LevelInfo(int level, int subLevel, CardRarity rarity, bool isSpell)
        : this(level, subLevel, SettingsProvider.DefaultProvider.SpellUpgradeSettings?.GetUpgradeTable(rarity, isSpell))
    {
    }

    /// <summary>The common table if none was set.</summary>
    public SpellUpgradeTable? Table => table ??= SettingsProvider.DefaultProvider.SpellUpgradeSettings?.Common;

    /// <summary>
    /// Orders by level first, then sublevel: 3-2 gives 30002. Values stay distinct only while
    /// SubLevel is from 0 to 9999.
    /// </summary>
    public readonly int LevelHash => Level * 10000 + SubLevel;

    /// <summary>
    /// Returns a new value and leaves Level and SubLevel unchanged. If level 3 has two sublevels,
    /// 3-1 leads to 3-2 and then to 4-0; a maxed-out level returns itself.
    /// </summary>
    public LevelInfo Next
    {
        get
        {
            var steps = Table!;
            if (steps.IsMaxedOut(Level, SubLevel))
                return this;
            return SubLevel == steps.MaxSubLevel(Level)
                ? new LevelInfo(Level + 1, 0, steps)
                : new LevelInfo(Level, SubLevel + 1, steps);
        }
    }

    public override readonly string ToString() => Level + "-" + SubLevel;
}
