/*
 * Checks how the logical screen's size is derived from the window's size, a height limit and the
 * time since a resize. Screen and Window are static, so their state outlives a test: Dispose puts
 * the screen back to its default size, and the test that changes the window restores that itself.
 */
namespace Gloamcraft.Platform.Tests;

/// <summary>Tests that the logical screen follows the window's size and shape.</summary>
public sealed class ScreenTests : IDisposable
{
    public void Dispose() => Screen.Start(Screen.DefaultWidth, Screen.DefaultHeight);

    /// <summary>
    /// Shapes from 4:3 to 2.4:1 are used in full. Outside of that range one side is cut: 1000 x
    /// 1000 gives a height of 1000 * 3 / 4 = 750, and 3000 x 1000 a width of 1000 * 2.4 = 2400.
    /// </summary>
    [Theory]
    [InlineData(2844, 1600, 2844, 1600)]
    [InlineData(1366, 748, 1366, 748)] // maximised, below a title bar
    [InlineData(1200, 900, 1200, 900)]
    [InlineData(1000, 1000, 1000, 750)] // too narrow: bars above and below
    [InlineData(3000, 1000, 2400, 1000)] // too wide: bars left and right
    public void Screen_fills_every_window_of_a_usual_shape(
        int windowWidth, int windowHeight, int expectedWidth, int expectedHeight)
    {
        Screen.Start(windowWidth, windowHeight);
        Assert.Equal((expectedWidth, expectedHeight), (Screen.Width, Screen.Height));
        Assert.Equal((expectedWidth, expectedHeight), (Screen.Target.PixelWidth, Screen.Target.PixelHeight));
    }

    [Fact]
    public void Screen_follows_the_window_when_its_size_has_settled()
    {
        Screen.Start(1422, 800);
        var target = Screen.Target;
        Screen.Follow(711, 400, 10);
        Screen.Follow(2844, 1600, 10.2);
        // The new size was first seen at 10.2. At 10.4 it is 0.2 seconds old and still ignored, at
        // 10.46 it is 0.26 seconds old and accepted.
        Screen.Follow(2844, 1600, 10.4);
        Assert.Equal(800, Screen.Height);
        Screen.Follow(2844, 1600, 10.46);
        Assert.Equal(1600, Screen.Height);
        // A window this small is not followed, even after a full second.
        Screen.Follow(300, 190, 20);
        Screen.Follow(300, 190, 21);
        Assert.Equal(1600, Screen.Height);
        // The target is resized in place, so references to it stay valid.
        Assert.Same(target, Screen.Target);
    }

    [Fact]
    public void Limited_height_does_not_change_the_full_height()
    {
        Screen.Start(1600, 1000);
        // The width follows the shape of the window: 720 * 1600 / 1000 = 1152. A height of 0 lifts
        // the limit.
        Screen.SetHeight(720);
        Assert.Equal((1152, 720, 1000), (Screen.Width, Screen.Height, Screen.FullHeight));
        Screen.SetHeight(0);
        Assert.Equal((1600, 1000), (Screen.Width, Screen.Height));
    }

    [Fact]
    public void Window_positions_are_converted_to_screen_positions_except_on_the_bars()
    {
        Window.StartWithout(1000, 1000);
        Screen.Start(2000, 2000);
        // The window counts 1000 units for 2000 pixels, and the square shape leaves bars of 250
        // pixels above and below. So y = 500 is pixel 1000, or 750 on the screen, while y = 10 is
        // pixel 20, on a bar.
        Assert.True(Screen.FromWindow(500, 500, out var middle));
        Assert.Equal((1000f, 750f), (middle.x, middle.y));
        Assert.False(Screen.FromWindow(500, 10, out _));
        Window.StartWithout(Screen.DefaultWidth, Screen.DefaultHeight);
    }
}
