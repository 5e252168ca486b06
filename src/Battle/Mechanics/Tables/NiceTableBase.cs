using System.Globalization;

namespace Gloamcraft.Battle;

/// <summary>
/// Values by row and column, for example per level, rank or rarity. A subclass defines the columns, and the record defines
/// the rows. Cells without a value return 0.
/// </summary>
[ShouldBeSerializedForBattleValidator]
public abstract partial class NiceTableBase<TRow, TValue>
    where TRow : class, ITableRow<TValue>, IWritableToStream, IReadableFromStream, new() where TValue : struct
{
    private const int SpareRows = 50;

    [Streamed] public List<TRow?> rows = new();
    public int rowCount = 12;

    /// <summary>The label of the row axis.</summary>
    [NonSerialized] public string? RowDescription;

    /// <summary>The labels of the columns. Their number defines the number of columns.</summary>
    [NonSerialized] public string[]? Columns;

    /// <summary>The labels of the rows. If there are any, their number defines the number of rows.</summary>
    [NonSerialized] public string[]? Rows;

    [NonSerialized] public bool StartRowCountWithZero;

    public int Count
    {
        get
        {
            if (Rows != null)
                rowCount = Rows.Length;
            else if (rows.Count < rowCount)
                rowCount = rows.Count;
            return rowCount;
        }
    }

    public virtual int ColumnCount => Columns?.Length ?? 0;

    public TValue this[int row]
    {
        get => GetValue(row);
        set => SetValue(row, value);
    }

    public TValue this[int row, int column]
    {
        get => GetValue(row, column);
        set => SetValue(row, column, value);
    }

    public TValue GetValue(int row) => GetValue(row, 0);

    public TValue GetValue(int row, int column)
    {
        var values = ValuesOf(row);
        return values != null && (uint)column < (uint)values.Count ? values[column] : default;
    }

    public void SetValue(int row, TValue value) => SetValue(row, 0, value);

    public void SetValue(int row, int column, TValue value)
    {
        var values = ValuesOf(row);
        if (values != null && (uint)column < (uint)values.Count)
            values[column] = value;
    }

    public string RowName(int index) =>
        Rows != null ? Rows[index] : (StartRowCountWithZero ? index : index + 1).ToString(CultureInfo.InvariantCulture);

    public virtual void SetLength(int length)
    {
        length = Math.Max(length, 0);
        if (Count == length)
            return;
        rowCount = length;
        if (rows.Count > length + SpareRows)
            rows.RemoveRange(length + SpareRows, rows.Count - length - SpareRows);
        while (rows.Count < length)
        {
            var last = rows.Count > 0 ? rows[^1] : null;
            var added = new TRow();
            for (var column = 0; column < ColumnCount; column++)
                added.Values.Add(column < last?.Values.Count ? last.Values[column] : default);
            rows.Add(added);
        }
    }

    /// <summary>The cells of a row, with at least one per column, or null if the row does not exist.</summary>
    private List<TValue>? ValuesOf(int row)
    {
        if (row < 0 || row >= Count)
            return null;
        while (rows.Count < Count)
            rows.Add(null);
        var values = (rows[row] ??= new TRow()).Values;
        while (values.Count < ColumnCount)
            values.Add(default);
        return values;
    }
}

/// <summary>One row of a table.</summary>
public interface ITableRow<TValue>
{
    List<TValue> Values { get; }
}
