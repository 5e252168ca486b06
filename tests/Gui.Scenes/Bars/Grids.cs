namespace Gloamcraft.Gui.Scenes;

/// <summary>Shows cells in rows, diamonds, and boxes with a fixed aspect ratio.</summary>
public sealed class Grids : GuiScene
{
    protected override void Build(NRoot root)
    {
        var columns = Columns(root, 1f, 1f, 1f);
        var cells = Area(columns[0]);
        var diamonds = Area(columns[1]);
        var shapes = Area(columns[2]);
        var grid = cells.SetLayout<NGridLayout>();
        grid.CellsPerWidth = 3;
        grid.RelativeToWidth = true;
        grid.KeepAspectRatio = true;
        grid.HorizontalGap = 10f;
        grid.VerticalGap = 10f;
        grid.HorizontalAlign = NGridLayout.GridHorizontalAlignType.Center;
        Fill(cells, 11);
        diamonds.SetLayout<NIsometricGridLayout>().CellsPerWidth = 3;
        // Leave room for the diamonds that extend beyond the grid: half of the first row above it, and half of every other row
        // beside it.
        diamonds.ContentPaddingTop = diamonds.ContentPaddingLeft = diamonds.ContentPaddingRight =
            70f * Dimension.ScaledPixelScale;
        Fill(diamonds, 19);
        shapes.SetLayout<NAspectRatioLayout>();
        foreach (var (pivot, ratio, limit) in new[] { (Pivot.Top, 2f, 0f), (Pivot.Bottom, 0.5f, 160f), (Pivot.Right, 1f, 90f) })
        {
            var place = Cell(shapes, shapes.NTransform.Count).AddSettings<NAspectRatioLayoutSettings>();
            place.Pivot = pivot;
            place.AspectRatioValue = ratio;
            place.MaxWidth = limit;
        }
        foreach (var area in new[] { cells, diamonds, shapes })
            area.ForceResize();
    }

    private static NGroup Area(NGroup column) => Share(GuiUtil.InstantiateNComponent<NGroup>(column, "Area"), 1f, 1f);

    private static void Fill(NGroup group, int count)
    {
        for (var i = 0; i < count; i++)
            Cell(group, i);
    }

    private static NComponent Cell(NGroup group, int number) =>
        Add<NGroup>(group, "UIPrefabs/Common/TextRow", (number + 1).ToString());
}
