/*
 * Arranges children in equal cells, row by row in list order. RepositionChildren counts the
 * children that take part, Measure derives the cells per row and the cell size from that count and
 * the content area, and Column and Row turn a cell index into a position. The child's offsets are
 * then applied inside its cell. The count has to be known first, because stretched heights and
 * centring depend on it.
 */
namespace Gloamcraft.Framework;

/// <summary>Places children in rows of cells with the same size.</summary>
public class NGridLayout : NLayout
{
    /// <summary>
    /// Right is 1 and Center is 2 here, the other way round than in NLayout.HorizontalAlignType, so
    /// a cast between the two would swap them.
    /// </summary>
    public enum GridHorizontalAlignType
    {
        Left = 0,
        Right = 1,
        Center = 2,
    }

    public enum GridVerticalAlignType
    {
        Top = 0,
        Middle = 1,
        Bottom = 2,
    }

    [Authored] private Dimension cellWidth = 100f;
    [Authored] private Dimension cellHeight = 50f;
    [Authored] private Dimension horizontalGap;
    [Authored] private Dimension verticalGap;
    [Authored] private int cellsPerWidth;
    [Authored] private bool relativeToWidth;
    [Authored] private bool relativeToHeight;
    [Authored] private bool keepAspectRatio;
    [Authored] private float aspectRatio = 1f;
    [Authored] private GridHorizontalAlignType horizontalAlign;
    [Authored] private GridVerticalAlignType verticalAlign;

    public override LayoutTypes LayoutType => LayoutTypes.Grid;

    public float CellWidth { get => cellWidth.ActualValue; set => cellWidth.ActualValue = value; }
    public float CellHeight { get => cellHeight.ActualValue; set => cellHeight.ActualValue = value; }
    public float HorizontalGap { get => horizontalGap.ActualValue; set => horizontalGap.ActualValue = value; }
    public float VerticalGap { get => verticalGap.ActualValue; set => verticalGap.ActualValue = value; }

    /// <summary>Values below 1 mean as many as fit.</summary>
    public int CellsPerWidth { get => cellsPerWidth; set => cellsPerWidth = value; }

    /// <summary>Whether the cells and gaps of a row fill the width.</summary>
    public bool RelativeToWidth { get => relativeToWidth; set => relativeToWidth = value; }
    public bool RelativeToHeight { get => relativeToHeight; set => relativeToHeight = value; }

    /// <summary>Whether the height of a cell is calculated from its width.</summary>
    public bool KeepAspectRatio { get => keepAspectRatio; set => keepAspectRatio = value; }

    /// <summary>The width divided by the height.</summary>
    public float AspectRatio { get => aspectRatio; set => aspectRatio = value; }
    public GridHorizontalAlignType HorizontalAlign { get => horizontalAlign; set => horizontalAlign = value; }
    public GridVerticalAlignType VerticalAlign { get => verticalAlign; set => verticalAlign = value; }

    public override void SizeChanged(float contentLeft, float contentTop, float contentWidth, float contentHeight) =>
        RepositionChildren(contentLeft, contentTop, contentWidth, contentHeight);

    public void RepositionChildren(float contentLeft, float contentTop, float contentWidth, float contentHeight)
    {
        var count = CountCells();
        // Leaving early also keeps Measure from dividing by zero rows.
        if (count == 0)
            return;
        var grid = Measure(count, contentWidth, contentHeight);
        var children = NTransform;
        // The index i runs over all children and cell only over the placed ones, so a skipped
        // child leaves no empty cell.
        for (int i = 0, cell = 0; cell < count && i < children.Count; i++)
        {
            var child = children[i];
            if (!ShouldLayoutComponent(child))
                continue;
            var x = contentLeft + Column(grid, cell, count, contentWidth);
            var y = contentTop + Row(grid, cell / grid.PerRow, count, contentHeight);
            Place(child, ApplyOffsets(grid.Width, grid.Height, child, FillAvailableSpace), x, y);
            cell++;
        }
    }

    /// <summary>Returns the number of cells per row and their size.</summary>
    private (int PerRow, float Width, float Height) Measure(int count, float contentWidth, float contentHeight)
    {
        var perRow = cellsPerWidth;
        var width = CellWidth;
        // The last cell of a row needs no gap after it, so one gap is added to the width. With a
        // width of 350, cells of 100 and gaps of 10, this is 360 / 110, rounded down to 3. At
        // least one cell is used even if it doesn't fit.
        if (perRow < 1)
            perRow = Math.Max(1, (int)MathF.Floor((contentWidth + HorizontalGap) / (width + HorizontalGap)));
        // The same row is now stretched: (350 - 2 * 10) / 3 = 110 per cell.
        if (relativeToWidth)
            width = (contentWidth - HorizontalGap * (perRow - 1)) / perRow;
        // This comes before the check of relativeToHeight, so the aspect ratio wins if both are
        // set.
        if (keepAspectRatio)
            return (perRow, width, width / aspectRatio);
        if (!relativeToHeight)
            return (perRow, width, CellHeight);
        var rows = RowsOf(count, perRow);
        // Five cells with two per row need 3 rows, so a height of 320 with gaps of 10 gives (320 -
        // 20) / 3 = 100.
        return (perRow, width, (contentHeight - VerticalGap * (rows - 1)) / rows);
    }

    private float Column((int PerRow, float Width, float Height) grid, int cell, int count, float contentWidth)
    {
        var step = grid.Width + HorizontalGap;
        var column = cell % grid.PerRow;
        if (horizontalAlign == GridHorizontalAlignType.Left)
            return column * step;
        // Rows are filled from the right edge, so the first child is the rightmost one.
        if (horizontalAlign == GridHorizontalAlignType.Right)
            return contentWidth - grid.Width - column * step;
        // Each row is centred separately.
        var inRow = Math.Min(grid.PerRow, count - (cell - column));
        // The product counts one gap too many, which is added back. With 5 cells of 100, 3 per
        // row, gaps of 10 and a width of 400, the last row has 2 cells and begins at (400 - 220 +
        // 10) / 2 = 95.
        return (contentWidth - inRow * step + HorizontalGap) / 2f + column * step;
    }

    private float Row((int PerRow, float Width, float Height) grid, int row, int count, float contentHeight)
    {
        var step = grid.Height + VerticalGap;
        // Bottom puts the first row at the lower edge and stacks the others upwards. Middle
        // centres the block of all rows and keeps their order from the top.
        return verticalAlign switch
        {
            GridVerticalAlignType.Top => row * step,
            GridVerticalAlignType.Bottom => contentHeight - grid.Height - row * step,
            _ => (contentHeight - RowsOf(count, grid.PerRow) * step + VerticalGap) / 2f + row * step,
        };
    }

    private static int RowsOf(int count, int perRow) => (count + perRow - 1) / perRow;

    private int CountCells()
    {
        var count = 0;
        var children = NTransform;
        for (var i = 0; i < children.Count; i++)
        {
            if (ShouldLayoutComponent(children[i]))
                count++;
        }
        return count;
    }
}
