/*
 * Checks how Dimension turns a nominal length with a minimum in millimetres into pixels, and when
 * assigning a new length discards that minimum.
 */
namespace Gloamcraft.Framework.Tests;

public sealed class UnitTests
{
    [Theory]
    [InlineData(800, 10f, 0f, 10f)]
    [InlineData(1600, 10f, 0f, 20f)]
    [InlineData(800, 10f, 2f, 10.472441f)]
    [InlineData(800, -10f, -2f, -10.472441f)]
    [InlineData(800, -10f, 2f, -10f)]
    public void Length_is_scaled_with_the_screen_and_keeps_its_minimum_in_millimetres(
        int screen, float nominal, float minimum, float pixels)
    {
        // Lengths scale with the height, 800 being factor 1. Two millimetres give 10.472441
        // pixels, which beats 10; a minimum of the opposite sign is ignored.
        using var stage = new LayoutStage(screen * 3 / 2, screen);
        Assert.Equal(pixels, new Dimension(nominal, minimum).ActualValue, 3);
    }

    [Fact]
    public void Storing_the_same_length_keeps_the_minimum()
    {
        using var stage = new LayoutStage();
        var length = new Dimension(100, 3);
        // A difference of 0.00005 counts as the same length, so the minimum stays; 101 is a new
        // length and resets it to 0.
        Dimension.Assign(ref length, 100.00005f);
        Assert.Equal(3, length.MinimumInMm);
        Dimension.Assign(ref length, 101);
        Assert.Equal((101f, 0f), (length.NominalInSp, length.MinimumInMm));
    }
}
