/*
 * Fills staggered rows with squares that stand on a corner. Only the content width determines the
 * cell size, and rows continue downwards for as long as there are children. RepositionChildren
 * tracks the row and column itself, because rows alternate in length.
 */
namespace Gloamcraft.Framework;

/// <summary>Places children in an isometric grid, in which squares are rotated by 45 degrees.</summary>
public class NIsometricGridLayout : NLayout
{
    public static readonly float diagonalDevider = MathF.Sqrt(2f);

    [Authored] private int cellsPerWidth = 1;

    public override LayoutTypes LayoutType => LayoutTypes.IsometricGrid;

    /// <summary>The number of cells in even rows. Odd rows have one more.</summary>
    public int CellsPerWidth { get => cellsPerWidth; set => cellsPerWidth = value; }

    public override void SizeChanged(float contentLeft, float contentTop, float contentWidth, float contentHeight) =>
        RepositionChildren(contentLeft, contentTop, contentWidth, 0f);

    public void RepositionChildren(float contentLeft, float contentTop, float contentWidth, float contentHeight)
    {
        var length = Math.Max(1, cellsPerWidth);
        var pitch = contentWidth / length;
        // The pitch is the diagonal of a rotated square, which is its side times the square root
        // of 2.
        var side = pitch / diagonalDevider;
        int row = 0, column = 0;
        var children = NTransform;
        for (int i = 0, count = children.Count; i < count && i < children.Count; i++)
        {
            var child = children[i];
            if (!ShouldLayoutComponent(child))
                continue;
            var isOdd = row % 2 == 1;
            // With 2 cells per width and a width of 200, the pitch is 100. Odd rows begin at -50
            // and hold 3 cells, so they reach half a pitch beyond both edges, and rows are 50
            // apart.
            var x = contentLeft + column * pitch - (isOdd ? pitch / 2f : 0f);
            Place(child, ApplyOffsets(side, side, child, FillAvailableSpace), x, contentTop + row * pitch / 2f);
            child.Transform.Rotation = Quaternion.FromAngles(0f, 0f, 45f);
            if (++column >= (isOdd ? length + 1 : length))
            {
                row++;
                column = 0;
            }
        }
    }
}
