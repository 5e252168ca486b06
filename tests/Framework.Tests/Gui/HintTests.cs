/*
 * Checks where hints are placed, when asking for a hint again closes it, and how queued popups
 * follow one another. LayoutStage provides a running host and builds components from markup.
 * HintOverlay and PopupScheduler are reached through shared instances, so the scheduler tests end
 * by clearing the queue and switching showing off.
 */
namespace Gloamcraft.Framework.Tests;

public sealed class HintTests : IDisposable
{
    private readonly LayoutStage stage = new();

    public void Dispose() => stage.Dispose();

    // The screen is 1200 by 800, and the speech bubble is 200 by 100.
    [Theory]
    [InlineData(100, 300, 100, 100, ArrowDirection.Left, 200, 300)]
    [InlineData(1000, 300, 200, 100, ArrowDirection.Right, 800, 300)]
    [InlineData(50, 100, 1100, 100, ArrowDirection.Up, 500, 200)]
    [InlineData(50, 600, 1100, 200, ArrowDirection.Down, 500, 500)]
    [InlineData(10, 50, 1180, 750, ArrowDirection.Down, 500, 0)]
    public void Hint_is_placed_where_it_has_room(
        float x, float y, float width, float height, ArrowDirection direction, float left, float top)
    {
        var bubble = (InPlacePopupGroup)stage.Show("""<Object><InPlacePopupGroup/></Object>""");
        bubble.Resize(200f, 100f);
        var area = new Rect(x, y, width, height);
        Assert.Equal(direction, bubble.DetermineHintArrowDirection(area));
        // The bubble is centred along the side it touches: for the area at 50 with width 1100, x
        // is 50 + 550 - 100 = 500. In the last case no side has room, as only 50 are free above.
        // The bubble goes there anyway, and its y of 50 - 100 = -50 is limited to 0.
        Assert.Equal(new Vector2(left, top), InPlacePopupGroup.DetermineHintPosition(area, 200f, 100f, direction));
    }

    [Fact]
    public void Hint_at_an_area_does_not_count_as_the_previous_components_hint()
    {
        var component = stage.Show("""<Object><NGroup width="100" height="50"/></Object>""");
        var hints = HintOverlay.Instance;
        var box = hints.MyComponent.FindChildByPath(["Hint"])!;
        ShowAtComponent();
        // The hint at an area must make the overlay forget the component. Otherwise the next
        // request would count as a repeated one and close the hint instead of showing it.
        hints.ShowHintAtArea("There", 600f, 400f, 100f, 50f);
        ShowAtComponent();
        Assert.True(box.VisibleAndEnabled);
        // A second request for the same hint closes it.
        ShowAtComponent();
        Assert.False(box.VisibleAndEnabled);
        // This template contains nothing to show, so no hint is created.
        Assert.Null(hints.ShowHintWithRendererAtNComponent(stage.Add("Plain", "<Object><NGroup/></Object>"), component, null));
        // The failed request must not count as a shown hint either, so this one opens the box.
        ShowAtComponent();
        Assert.True(box.VisibleAndEnabled);

        void ShowAtComponent()
        {
            hints.ShowHintAtNComponent(component, "Here");
            // Wait until the hint has faded out.
            stage.Host.Step(frames: 60);
        }
    }

    [Fact]
    public void Scheduled_popups_open_one_after_another()
    {
        var scheduler = PopupScheduler.Instance;
        var opened = new List<int>();
        for (var i = 1; i <= 4; i++)
        {
            // The loop variable is shared by the closures, so each action needs its own copy.
            // Without it they would add the value left after the loop.
            var number = i;
            scheduler.ScheduleShowing(() => opened.Add(number));
        }
        Assert.Empty(opened);
        scheduler.TogglePopupShowing(true);
        Assert.Equal([1], opened);
        scheduler.NextAction();
        Assert.Equal([1, 2], opened);
        // The second hint was destroyed with its scene.
        scheduler.TogglePopupShowing(false);
        scheduler.TogglePopupShowing(true);
        Assert.Equal([1, 2, 3], opened);
        scheduler.Clear();
        // Popup 4 was still waiting, so an empty queue here shows that Clear dropped it.
        scheduler.TogglePopupShowing(false);
        Assert.False(scheduler.HasScheduledPopups);
    }

    [Fact]
    public void Next_scheduled_popup_opens_after_one_that_fails()
    {
        var scheduler = PopupScheduler.Instance;
        var opened = false;
        scheduler.ScheduleShowing(() => throw new InvalidOperationException("the first one failed"));
        scheduler.ScheduleShowing(() => opened = true);
        stage.Host.Expect("the first one failed");
        // The first action throws inside this call. The error is reported to the host, and the
        // second popup opens without a call to NextAction.
        scheduler.TogglePopupShowing(true);
        Assert.True(opened);
        scheduler.Clear();
        scheduler.TogglePopupShowing(false);
    }
}
