namespace Gloamcraft.Framework.Tests;

public sealed class BarTests : IDisposable
{
    private readonly LayoutStage stage = new();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(BarOrientation.Horizontal, false, 0, 0, 50, 40)]
    [InlineData(BarOrientation.Horizontal, true, 150, 0, 50, 40)]
    [InlineData(BarOrientation.Vertical, false, 0, 0, 200, 10)]
    [InlineData(BarOrientation.Vertical, true, 0, 30, 200, 10)]
    public void Progress_bar_fills_from_its_start_or_inverted_from_its_end(
        BarOrientation orientation, bool invert, float x, float y, float width, float height)
    {
        var bar = Add<NProgressBar>();
        bar.Resize(200f, 40f);
        bar.Orientation = orientation;
        bar.Invert = invert;
        bar.Position = 0.25f;
        var fill = bar.ProgressComponent!;
        Assert.Equal((x, y, width, height), (fill.X, fill.Y, fill.Width, fill.Height));
    }

    // The whole animation takes two seconds for each section that has something to show.
    [Theory]
    [InlineData(0.5f, 0.5f, 0f, 2f, 0f)]
    [InlineData(0.8f, 0.6f, 0f, 2f, 0.4f)]
    [InlineData(0.2f, 0f, 0.3f, 4f, 0.5f)]
    [InlineData(0.2f, 0.3f, 0.7f, 6f, 0.2f)]
    public void Animated_progress_continues_from_zero_when_the_bar_is_full(
        float start, float gain, float addition, float seconds, float end)
    {
        var bar = Add<NAnimatedProgressBar>();
        // The animation uses real time, so it continues while the game's time stands still.
        Clock.Scale = 0f;
        bar.Animate(start, gain, addition, (float)Clock.RealTime);
        stage.Host.Step(0.05, (int)(seconds / 0.05f) - 2);
        Assert.True(bar.AnimationInProgress);
        stage.Host.Step(0.05, 6);
        Assert.False(bar.AnimationInProgress);
        Assert.Equal(end, bar.Position, 0.001f);
        bar.Animate(start, gain, addition, (float)Clock.RealTime - 10f);
        Assert.Equal(end, bar.Position, 0.001f);
    }

    [Fact]
    public void Fill_of_a_slider_ends_at_the_middle_of_its_handle()
    {
        var bar = Add<NSliderBar>();
        bar.Orientation = BarOrientation.Horizontal;
        bar.Resize(200f, 20f);
        bar.Position = 0.3f;
        Assert.Equal(bar.SliderComponent!.X + bar.SliderComponent.Width / 2f, bar.ProgressBar!.ProgressComponent!.Width, 0.01f);
    }

    [Fact]
    public void Bounded_slider_stays_between_its_bounds()
    {
        var bar = Add<BoundedSliderBar>();
        foreach (var (wanted, place) in new[] { (0.1f, 0.3f), (0.5f, 0.5f), (0.9f, 0.7f) })
        {
            bar.ChangeSliderPosition(wanted);
            Assert.Equal(place, bar.Position, 0.001f);
        }
        bar.SetBounds(0.6f, 0.2f);
        bar.SetBounds(-0.1f, 0.5f);
        Assert.Equal((0.6f, 0.6f), (bar.LeftBound, bar.RightBound));
    }

    private T Add<T>()
        where T : NComponent
    {
        var added = GuiUtil.InstantiateNComponent<T>(stage.Root, typeof(T).Name);
        stage.Host.Step();
        return added;
    }
}
