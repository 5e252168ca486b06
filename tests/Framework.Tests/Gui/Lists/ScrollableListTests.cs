using System.Linq;
using Strategy = Gloamcraft.Framework.NScrollableList.SecondaryAxisResizeStrategyType;

namespace Gloamcraft.Framework.Tests;

public sealed class ScrollableListTests : IDisposable
{
    private readonly ScrollStage stage = new();

    private NScrollableList List => stage.List;

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(0, Strategy.DoNotResize, 100, 5, "0,0,100 105,0,100 0,55,100 105,55,100 0,110,100", 160)]
    [InlineData(2, Strategy.ResizeRenderers, 100, 5, "0,0,147.5 152.5,0,147.5 0,55,147.5 152.5,55,147.5 0,110,147.5", 160)]
    [InlineData(3, Strategy.ResizeGaps, 80, 5, "0,0,80 110,0,80 220,0,80 0,55,80 110,55,80", 105)]
    [InlineData(1, Strategy.ResizeRenderers, 100, 5, "0,0,300 0,55,300 0,110,300 0,165,300 0,220,300", 270)]
    public void Items_are_placed_in_lines_with_the_configured_sizes(
        int perLine, Strategy strategy, float width, float gap, string places, float contentSize)
    {
        List.ReturnRenderersToPool = false;
        List.RenderersPerSecondaryAxis = perLine;
        List.SecondaryAxisResizeStrategy = strategy;
        List.DesiredRendererSize = new Vector2(width, 50f);
        List.Gap = new Vector2(gap, gap);
        stage.Fill(5);
        Assert.Equal(
            places,
            string.Join(" ", List.Renderers.Select(cell => FormattableString.Invariant($"{cell.X},{cell.Y + 0f},{cell.Width}"))));
        Assert.Equal(contentSize, List.ContentGroupSize, 2);
    }

    [Theory]
    [InlineData(600, 400)]
    [InlineData(1800, 1200)]
    public void List_shows_the_same_rows_after_the_window_was_resized(int width, int height)
    {
        stage.Fill(100);
        List.CurrentContentOffset = -80 * 55f - 10f;
        stage.Host.Step();
        Window.Resize(width, height);
        stage.Host.Step(0.1, 10);
        Assert.Equal((height, 80), (Screen.Height, List.FirstVisibleRendererIndex));
    }

    [Fact]
    public void Enlarged_item_stays_in_place_when_the_list_is_resized()
    {
        stage.Fill(10);
        var cell = List.Renderers[1];
        var center = cell.PivotPosition(0.5f, 0.5f);
        cell.ScaleFromCenter(1.5f);
        List.Height += 10f;
        Assert.True(Vector3.Distance(center, cell.PivotPosition(0.5f, 0.5f)) < 1e-5f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Mouse_wheel_scrolls_a_horizontal_list(bool snaps)
    {
        List.ListOrientation = NScrollableList.Orientation.Horizontal;
        List.SnapToRenderers = snaps;
        stage.Fill(10);
        stage.Wheel(0.35f);
        stage.Host.Step(frames: 60);
        Assert.Equal(-105f, List.CurrentContentOffset, 1);
        stage.Wheel(100f);
        stage.Host.Step(frames: 60);
        Assert.Equal(List.PanelSize - List.ContentGroupSize, List.CurrentContentOffset, 1);
    }

    [Fact]
    public void Gap_entries_add_space()
    {
        List.DataProvider = new object[] { "a", new NScrollableList.GapBetweenRenderers(20f), "b" };
        Assert.Equal([0f, 75f], List.Renderers.Select(cell => cell.Y));
        List.DataProvider = new object[] { new NScrollableList.GapBetweenRenderers(20f) };
        Assert.Empty(List.Renderers);
        Assert.Equal(0f, List.ContentGroupSize);
    }

    [Fact]
    public void Scrolling_updates_only_visible_items_and_reuses_renderers()
    {
        stage.Fill(10_000);
        Assert.Equal("0 1 2 3", stage.Shown);
        var known = List.Renderers.ToHashSet();
        for (var i = 0; i < 500; i++)
            stage.Wheel(1f);
        known.UnionWith(List.Renderers);
        Assert.Equal(2727, List.FirstVisibleRendererIndex);
        Assert.Equal("2727 2728 2729 2730", stage.Shown);
        Assert.True(List.Renderers.All(cell => (string)cell.Data! == $"item {cell.Index}"));
        List.ScrollToBottom(false);
        known.UnionWith(List.Renderers);
        Assert.Equal("9996 9997 9998 9999", stage.Shown);
        Assert.Equal(9999, List.LastFullyVisibleRendererIndex);
        // Renderers are reused: their number does not grow, and every line has one at once.
        Assert.True(known.Count + List.PoolOfRenderers.Count < 15);
    }

    [Fact]
    public void The_selection_survives_scrolling()
    {
        stage.Fill(100);
        List.SelectedIndex = 1;
        List.FocusOnIndex(50, animate: false);
        List.FocusOnIndex(0, animate: false);
        Assert.EndsWith("+item 1", Cell.Log);
        Assert.Equal(1, List.SelectedIndex);
    }

    [Theory]
    [InlineData(NScrollableList.FocusPosition.Beginning, 10)]
    [InlineData(NScrollableList.FocusPosition.Center, 75)]
    [InlineData(NScrollableList.FocusPosition.End, 150)]
    [InlineData(NScrollableList.FocusPosition.NearestEdge, 150)]
    public void Focused_item_is_scrolled_to_the_requested_position(NScrollableList.FocusPosition position, float placeInView)
    {
        List.LeadingContentOffset = 10f;
        stage.Fill(100);
        List.FocusOnIndex(20, position, animate: false);
        Assert.Equal(placeInView, List.GetRendererForIndex(20)!.Y + List.CurrentContentOffset, 1);
    }

    [Fact]
    public void The_end_can_be_reached_with_large_offsets()
    {
        List.LeadingContentOffset = 60f;
        List.TailingContentOffset = 5f;
        stage.Fill(20);
        List.ScrollToBottom(false);
        Assert.Equal(200f - List.ContentGroupSize, List.CurrentContentOffset, 1);
    }

    [Fact]
    public void New_data_keeps_the_visible_items_in_place()
    {
        List.SetDataProviderAndKeepPosition(new List<object>());
        List.SetDataProviderAndKeepPosition(Enumerable.Range(10, 50).Cast<object>().ToList());
        List.FocusOnIndex(5, animate: false);
        List.CurrentContentOffset -= 7f;
        List.SetDataProviderAndKeepPosition(Enumerable.Range(7, 53).Cast<object>().ToList());
        Assert.Equal(8, List.FirstVisibleRendererIndex);
        Assert.Equal(-8 * 55f - 7f, List.CurrentContentOffset, 2);
    }

    [Fact]
    public void Dragging_the_list_selects_no_item()
    {
        stage.Fill(100);
        stage.Swipe(-10f, 3);
        Click(List.Renderers[0]);
        Assert.Equal(-1, List.SelectedIndex);
        stage.Host.Step(frames: 60);
        stage.Press(true);
        stage.Press(false);
        Click(List.Renderers[0]);
        Assert.Equal(List.Renderers[0].Index, List.SelectedIndex);
    }

    private static void Click(NComponent cell) => cell.Dispatch(MouseEvents.OnClick, new ClickArgs(cell, false, true, true));
}
