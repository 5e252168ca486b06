/*
 * Defines the concrete tables for levels, ranks, rarities and chests. Each constructor sets the
 * column labels, whose number tells the base class how many cells a row needs at least. The typed
 * getters address columns by fixed index, so the order of the labels and these indices must change
 * together. A row or column outside the table reads as 0.
 */
namespace Gloamcraft.Battle;

public partial class SingleRowTable : NiceTable
{
    /// <summary>
    /// With the thresholds 10 and 20, level 1 gives (10, 20) and level 2, just past the last row,
    /// gives (20, int.MaxValue).
    /// </summary>
    public (int LowerBound, int UpperBound) GetRange(int level) => GetRange(level, 0);

    /// <summary>
    /// A value equal to a threshold belongs to the row that ends there: with 10 and 20, the value
    /// 10 gives 0, 11 gives 1 and 21 gives 2, the row count.
    /// </summary>
    public int FindRangeIndexWhereValueBelongs(int value) => FindRangeIndexWhereValueBelongs(value, 0);
}

public partial class ValuesPerLevel : SingleRowTable
{
    public ValuesPerLevel()
    {
        RowDescription = "Level";
        Columns = ["Value"];
    }
}

public partial class ValuesPerRank : SingleRowTable
{
    /// <summary>
    /// The range lookups inherited from SingleRowTable use column 0 only, so the reward columns do
    /// not affect them.
    /// </summary>
    public ValuesPerRank()
    {
        RowDescription = "Rank";
        Columns = ["Value", "Card Rewards", "Diamonds Rewards"];
    }

    public int GetCardRewards(int rank) => GetValue(rank, 1);

    public int GetDiamondRewards(int rank) => GetValue(rank, 2);
}

public partial class PercentPerRank : SingleRowTable
{
    public PercentPerRank()
    {
        RowDescription = "Rank";
        Columns = ["Value (%)"];
    }

    /// <summary>
    /// Cells hold whole percents: 25 gives 0.25.
    /// </summary>
    public float GetPercent(int rank) => GetValue(rank, 0) / 100f;
}

public partial class RarityTable : NiceTable
{
    public RarityTable()
    {
        RowDescription = "Level";
        Columns = ["Common", "Rare", "Epic", "Legendary"];
    }

    /// <summary>
    /// Relies on the rarities being numbered from 1 in column order. A rarity of 0 leads to column
    /// -1, which reads as 0.
    /// </summary>
    public int GetValue(int level, CardRarity rarity) => GetValue(level, (int)rarity - 1);
}

/// <summary>This table is transposed: it has one row for opening times, one for prices, and a column per level.</summary>
public partial class ChestPerRank : NiceTable
{
    public ChestPerRank()
    {
        RowDescription = "Level";
        Columns = ["Number of Chests"];
        StartRowCountWithZero = true;
    }

    /// <summary>
    /// The level is the column here. Levels above 0 work although Columns has one label, because
    /// GetValue checks the length of the row itself; a level past that length gives 0.
    /// </summary>
    public int Time(int level) => GetValue(0, level);

    public int Price(int level) => GetValue(1, level);
}

public partial class ChestDropTable : NiceTableFloat
{
    public ChestDropTable()
    {
        RowDescription = "Level";
        Columns = ["Gold Chest", "Platinum Chest"];
    }

    /// <summary>
    /// A level outside the table gives 0, but any other chest type throws.
    /// </summary>
    public float GetValueByType(int level, ChestType type) => type switch
    {
        ChestType.GoldChest => GetValue(level, 0),
        ChestType.PlatinumChest => GetValue(level, 1),
        _ => throw new ArgumentException("This method can only be called for Gold and Platinum chest."),
    };
}
