namespace Gloamcraft.Framework.Tests;

public sealed class ScrollingTests : IDisposable
{
    private readonly ScrollStage stage = new();

    private NDraggableContentHolder Panel => stage.Panel;

    public ScrollingTests() => stage.Fill(100);

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Content_continues_to_scroll_after_a_flick_but_not_after_a_pause()
    {
        stage.Swipe(-40f, 3);
        stage.Host.Step(frames: 120);
        // Friction reduces the momentum by 1000 / 60 in each frame, which gives this distance.
        Assert.Equal(-120f - 700f, Panel.ContentOffset.y, 0);
        var before = Panel.ContentOffset.y;
        stage.Swipe(-40f, 3, restingFrames: 5);
        stage.Host.Step(frames: 120);
        Assert.Equal(before - 120f, Panel.ContentOffset.y, 1);
    }

    [Fact]
    public void Content_dragged_beyond_its_end_springs_back()
    {
        stage.Press(true);
        for (var i = 0; i < 40; i++)
            stage.Move(20f);
        // The content never follows the finger further than the spring allows.
        Assert.InRange(Panel.ContentOffset.y, 50f, 221f);
        stage.Host.Step(frames: 30);
        Assert.True(Panel.ContentOffset.y > 50f);
        stage.Press(false);
        stage.Host.Step(frames: 90);
        Assert.Equal(0f, Panel.ContentOffset.y, 1);
    }

    [Fact]
    public void Mouse_wheel_scrolls_only_within_the_content()
    {
        stage.Wheel(-5f);
        Assert.Equal(0f, Panel.ContentOffset.y);
        stage.Wheel(1f);
        Assert.Equal(-300f, Panel.ContentOffset.y);
        for (var i = 0; i < 30; i++)
            stage.Wheel(1f);
        Assert.Equal(200f - stage.List.ContentGroupSize, Panel.ContentOffset.y, 1);
    }

    [Fact]
    public void Snapping_list_stops_at_an_item()
    {
        stage.List.SnapToRenderers = true;
        stage.Swipe(-20f, 3);
        stage.Host.Step(frames: 120);
        Assert.Equal(0f, Panel.ContentOffset.y % 55f, 1);
        Assert.True(Panel.ContentOffset.y < -100f);
        // A slow drag ends at the nearer item.
        var before = Panel.ContentOffset.y;
        stage.Swipe(-1f, 20, restingFrames: 40);
        stage.Host.Step(frames: 120);
        Assert.Equal(before, Panel.ContentOffset.y, 1);
    }

    [Fact]
    public void Scroll_bar_and_content_move_each_other()
    {
        var bar = stage.List.GetComponent<ScrollViewDynamicAddon>()!.VerticalBar!;
        Assert.Equal(200f / stage.List.ContentGroupSize, bar.SliderSize, 4);
        stage.List.ScrollToBottom(false);
        Assert.Equal(1f, bar.Position, 4);
        bar.Position = 0.5f;
        Assert.Equal(-(stage.List.ContentGroupSize - 200f) / 2f, Panel.ContentOffset.y, 1);
        stage.Fill(2);
        stage.Host.Step(frames: 90);
        Assert.False(bar.Visible);
        Assert.Equal(0f, Panel.ContentOffset.y, 1);
    }

    [Fact]
    public void Interrupted_scroll_animation_still_calls_its_callback()
    {
        var log = "";
        Panel.Subscribe(NDraggableContentHolder.AnimationStartedEvent, () => log += "s");
        Panel.Subscribe(NDraggableContentHolder.AnimationEndedEvent, () => log += "e");
        stage.List.FocusOnIndex(20, callback: () => log += "1");
        stage.Host.Step();
        stage.List.FocusOnIndex(30, callback: () => log += "2");
        stage.Host.Step(frames: 60);
        Assert.Equal("sse1e2", log);
        Assert.Equal(-30 * 55f, Panel.ContentOffset.y, 1);
    }
}
