namespace Gloamcraft.Battle;

/// <summary>A table of whole numbers. A column may hold rising thresholds, between which a value is found.</summary>
public abstract partial class NiceTable : NiceTableBase<ValueList, int>
{
    [NonSerialized] public bool ShowRowIndecies;

    /// <summary>The band below a row's threshold; behind the last row it has no end.</summary>
    public (int LowerBound, int UpperBound) GetRange(int row, int column)
    {
        if (row < 0 || row > Count || column < 0 || column > ColumnCount)
            throw new IndexOutOfRangeException();
        return (row == 0 ? 0 : GetValue(row - 1, column), row < Count ? GetValue(row, column) : int.MaxValue);
    }

    /// <summary>The first row whose band holds the value, both ends included; the row count when there is none.</summary>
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
