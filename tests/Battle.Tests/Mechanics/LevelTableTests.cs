namespace Gloamcraft.Battle.Tests;

public class LevelTableTests
{
    private static T Table<T>(params int[][] rows) where T : NiceTable, new()
    {
        var table = new T();
        foreach (var row in rows)
            table.rows.Add(new ValueList { Values = [.. row] });
        return table;
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(10, 0)]
    [InlineData(11, 1)]
    [InlineData(30, 2)]
    [InlineData(31, 3)]
    [InlineData(-1, 3)]
    public void A_threshold_belongs_to_its_own_row(int value, int row) =>
        Assert.Equal(row, Table<ValuesPerLevel>([10], [20], [30]).FindRangeIndexWhereValueBelongs(value));

    [Fact]
    public void Cells_outside_the_table_are_0()
    {
        var table = Table<RarityTable>([7], [8, 9]);
        Assert.Equal(2, table.Count);
        Assert.Equal(9, table.GetValue(1, CardRarity.Rare));
        Assert.Equal(0, table.GetValue(0, CardRarity.Legendary));
        Assert.Equal(0, table.GetValue(0, (CardRarity)0));
        Assert.Equal(0, table.GetValue(2));
        table.SetValue(0, 99, 5);
        Assert.Equal((30, int.MaxValue), Table<ValuesPerLevel>([30]).GetRange(1));
        Assert.Equal(0, new ValuesPerLevel().Count);
    }

    [Fact]
    public void New_rows_repeat_the_last()
    {
        var table = Table<ValuesPerRank>([1, 2, 3]);
        table.SetLength(3);
        Assert.Equal(3, table.GetValue(2, 2));
        table.SetLength(1);
        Assert.Equal(1, table.Count);
        Assert.Equal(3, table.rows.Count);
    }
}
