namespace Gloamcraft.Battle;

/// <summary>A table of integers. A column may contain ascending thresholds, which define ranges for looking up a value.</summary>
public abstract partial class NiceTable : NiceTableBase<ValueList, int>
{
    [NonSerialized] public bool ShowRowIndecies;

    /// <summary>The range that ends at the threshold of a row. The range after the last row has no upper limit.</summary>
    public (int LowerBound, int UpperBound) GetRange(int row, int column)
    {
        if (row < 0 || row > Count || column < 0 || column > ColumnCount)
            throw new IndexOutOfRangeException();
        return (row == 0 ? 0 : GetValue(row - 1, column), row < Count ? GetValue(row, column) : int.MaxValue);
    }

    /// <summary>
    /// The first row whose range contains the value, including both limits, or the number of rows if there is none.
    /// </summary>
    public int FindRangeIndexWhereValueBelongs(int value, int column)
    {
        for (var row = 0; row < Count; row++)
        {
            var (lower, upper) = GetRange(row, column);
            if (value >= lower && value <= upper)
                return row;
        }
        return Count;
    }
}

public abstract partial class NiceTableFloat : NiceTableBase<ValueFloatList, float>;
