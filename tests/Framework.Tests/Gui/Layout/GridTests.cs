/*
 * Compares the results of grid and aspect ratio layouts, of fitting groups to their content, and
 * of addons that synchronise sizes or font sizes with worked numbers. Each test describes a small
 * tree in markup, lets LayoutStage build and show it, and reads the places and sizes of the
 * children. Most results are there as soon as Show or Resize returns, but the font sizes need
 * frames to pass first.
 */
using System.Linq;

namespace Gloamcraft.Framework.Tests;

public sealed class GridTests : IDisposable
{
    private readonly LayoutStage stage = new();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData("cellWidth='100' cellHeight='20' horizontalGap='10'", 4, "0,0 110,0 220,0 0,20", "100x20")]
    [InlineData(
        "cellsPerWidth='3' relativeToWidth='true' keepAspectRatio='true' aspectRatio='2' horizontalGap='15'", 1, "0,0", "100x50")]
    [InlineData(
        "cellsPerWidth='2' cellWidth='100' relativeToHeight='true' verticalGap='20'", 5, "0,0 100,0 0,80 100,80 0,160", "100x60")]
    [InlineData(
        "cellsPerWidth='3' cellWidth='50' cellHeight='20' horizontalAlign='Center' verticalAlign='Middle'", 5,
        "90,90 140,90 190,90 115,110 165,110", "50x20")]
    [InlineData(
        "cellsPerWidth='3' cellWidth='50' cellHeight='20' horizontalAlign='Right' verticalAlign='Bottom'", 4,
        "280,200 230,200 180,200 280,180", "50x20")]
    public void Grid_layout_places_its_cells_in_rows(string grid, int count, string places, string size)
    {
        var cells = string.Concat(Enumerable.Repeat("<Object name='Cell'><NComponent/></Object>", count));
        // The group is 330 x 220. In the first case 3 * 100 + 2 * 10 = 320 fits, so the fourth
        // cell starts a new row. Three relative cells with gaps of 15 are (330 - 30) / 3 = 100
        // wide. Five cells in two columns make three rows, each (220 - 40) / 3 = 60 high. Centred
        // rows are placed one by one: three cells start at (330 - 150) / 2 = 90, two at 115. Right
        // and bottom alignment fills from the right edge and upwards.
        var group = stage.Show($"<Object><NGroup width='330' height='220'/><NGridLayout {grid}/>{cells}</Object>");
        // Adding 0f turns a negative zero into zero, which would otherwise be printed as "-0".
        Assert.Equal(places, string.Join(" ", group.NTransform.Select(cell => $"{cell.X:0},{0f + cell.Y:0}")));
        Assert.All(group.NTransform, cell => Assert.Equal(size, $"{cell.Width:0}x{cell.Height:0}"));
    }

    [Theory]
    [InlineData("", 50, 0, 200, 100)]
    [InlineData("aspectRatioType='Fill'", 0, -25, 300, 150)]
    [InlineData("maxWidth='150'", 75, 12.5, 150, 75)]
    [InlineData("pivot='Right'", 100, 0, 200, 100)]
    [InlineData("maxWidth='20' minWidth='80' minHeight='40'", 110, 30, 80, 40)]
    public void Aspect_ratio_layout_keeps_the_shape_of_its_children(string settings, float x, float y, float width, float height)
    {
        var group = stage.Show($"""
            <Object><NGroup width="300" height="100"/><NAspectRatioLayout/>
              <Object name="Box"><NComponent/><NAspectRatioLayoutSettings aspectRatioValue="2" {settings}/></Object></Object>
            """);
        var box = group.NTransform[0];
        // By default the largest box of ratio 2 inside 300 x 100 is 200 x 100, centred at x = 50.
        // Fill covers the group instead: 300 x 150, with y = (100 - 150) / 2 = -25. Where the
        // limits contradict each other, the minimum wins: 80 x 40 despite a maximum width of 20.
        Assert.Equal((x, y, width, height), (box.X, box.Y, box.Width, box.Height));
    }

    [Fact]
    public void Groups_fit_their_content()
    {
        var row = stage.Show($"""
            <Object><NGroup contentPaddingLeft="5" contentPaddingRight="5"/><NHorizontalLayout horizontalGap="10"/>
              <Object name="A"><NComponent width="50"/></Object><Object name="B"><NComponent width="50"/></Object>
              <Object name="C"><NComponent width="50"/></Object>
              <Object name="D"><NComponent/><NRelativeSettings Width="100%"/></Object></Object>
            """);
        AutofitUtil.FitToHorizontalLayout(row);
        // Three widths of 50, three gaps of 10 and paddings of 5 + 5 make 190. D has a relative
        // width and adds nothing but its gap. The fit adds a further 0.001.
        Assert.Equal(190.001f, row.Width, 0.0001f);

        var grid = stage.Show($"""
            <Object><NGroup/><NGridLayout cellsPerWidth="3" cellWidth="100" cellHeight="40" horizontalGap="10" verticalGap="5"/>
              {string.Concat(Enumerable.Repeat("<Object name='Cell'><NComponent/></Object>", 7))}</Object>
            """);
        AutofitUtil.FitToGridLayout(grid);
        AutofitUtil.FitToGridLayoutHorizontally(grid);
        // Three columns need 3 * 100 + 2 * 10 = 320. Seven cells fill three rows, so the height is
        // 3 * 40 + 2 * 5 = 130, again plus 0.001.
        Assert.Equal((320f, 130.001f), (grid.Width, grid.Height));
    }

    [Fact]
    public void SyncSizeAddon_copies_sizes_within_its_limits()
    {
        var group = stage.Show("""
            <Object><NGroup/><Object name="Leader"><NComponent width="250" height="70"/></Object>
              <Object name="Follower"><NComponent/><SyncSizeAddon componentToSyncWith="@Leader"/></Object></Object>
            """);
        var leader = group.FindChildByPath(["Leader"])!;
        var follower = group.FindChildByPath(["Follower"])!;
        Assert.Equal((250f, 70f), (follower.Width, follower.Height));
        leader.Resize(400f, 20f);
        // The markup sets no limits, so the addon's defaults apply: the width stops at 300 and the
        // height does not go below 50.
        Assert.Equal((300f, 50f), (follower.Width, follower.Height));
        follower.SyncSizeAddon!.SyncWidth = false;
        leader.Resize(200f, 90f);
        // With SyncWidth off the follower keeps its last width, although 200 would be within the
        // limits.
        Assert.Equal((300f, 90f), (follower.Width, follower.Height));
    }

    [Fact]
    public void Labels_of_one_group_have_the_same_font_size()
    {
        var group = stage.Show("""
            <Object><NGroup/>
              <Object name="Short"><NLabel width="400" height="40"/>
                <UILabel mText="Yes" originalFontSize="32" fontSizeShrinkingAllowed="true" mMaxLineCount="1"/>
                <FontSizeSyncAddon/></Object>
              <Object name="Long"><NLabel width="200" height="40"/>
                <UILabel mText="Rather not in this weather" originalFontSize="32" fontSizeShrinkingAllowed="true"
                  mMaxLineCount="1"/><FontSizeSyncAddon/></Object></Object>
            """);
        // The labels need frames to shrink their text and to agree on the smaller size.
        stage.Host.Step(frames: 2);
        var first = group.FindChildByPath(["Short"])!.Label!;
        var second = group.FindChildByPath(["Long"])!.Label!;
        Assert.True(second.PrintFontSize < 32);
        Assert.Equal(second.PrintFontSize, first.PrintFontSize);
        second.Text = "No";
        second.ProcessTextImmediately();
        // Processing the short text at once must also bring the other label back to 32, without
        // another frame.
        Assert.Equal((32, 32), (first.PrintFontSize, second.PrintFontSize));
    }
}
