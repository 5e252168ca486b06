/*
 * Checks the text tag parser and the rectangle and spring helpers of the Velk classes. The
 * functions are static and keep their state in ref arguments or in the passed list, so each test
 * sets up its own values and needs no stage.
 */
namespace Gloamcraft.Framework.Tests;

public sealed class VelkTests
{
    [Theory]
    [InlineData("[ff0000]x", 0, 8, 2)]
    [InlineData("[ggg000]x", 0, 0, 1)]
    [InlineData("[-]x", 0, 3, 1)]
    [InlineData("a[b]b", 1, 3, 1)]
    [InlineData("[/b]x", 0, 4, 1)]
    [InlineData("[b", 0, 0, 1)]
    [InlineData("[x]yz", 0, 0, 1)]
    public void Text_tags_are_parsed(string text, int index, int length, int colors)
    {
        var style = FontStyle.Bold;
        // The colour starts half transparent and the style bold, so the test can see that a colour
        // tag keeps the alpha of 0.5 and that a closing tag removes the bold style.
        var stack = new List<Color> { new(1f, 1f, 1f, 0.5f) };
        // The result is the number of characters the tag takes, 8 for [ff0000], or 0 if the text
        // at the index is no valid tag. [-] is consumed but leaves the last colour on the stack.
        Assert.Equal(length, VelkTools.ParseTag(text, index, ref style, stack, false));
        Assert.Equal((colors, 0.5f), (stack.Count, stack[^1].a));
        Assert.Equal(length == 4 ? FontStyle.Normal : FontStyle.Bold, style);
    }

    [Fact]
    public void Tags_are_removed_from_texts() => Assert.Equal("abc", VelkTools.StripAllTags("a[b]b[/b][00ff00]c[-]"));

    [Fact]
    public void Rectangles_are_converted_between_pixels_and_texture_coordinates()
    {
        var rect = new Rect(0f, 0f, 64f, 32f);
        // Pixels count from the top and texture coordinates from the bottom, so y becomes 1 - 32 /
        // 128 = 0.75.
        VelkMath.ConvertToTexCoords(ref rect, 128, 128);
        Assert.Equal(new Rect(0f, 0.75f, 0.5f, 0.25f), rect);
        Assert.Equal(new Rect(0f, 0f, 64f, 32f), VelkMath.ConvertToPixels(rect, 128, 128, true));
        // The rectangle starts 5 left of the area and is moved 5 right. It is taller than the
        // area, yet y stays 0.
        Assert.Equal(new Vector2(5f, 0f), VelkMath.ConstrainRect(new(-5f, 0f), new(5f, 20f), new(0f, 0f), new(100f, 10f)));
    }

    [Fact]
    public void Spring_movement_slows_down_and_long_frames_count_as_one_second()
    {
        var velocity = 10f;
        var same = 10f;
        var first = VelkMath.SpringDampen(ref velocity, 9f, 0.02f);
        // The velocity is passed by reference and shrinks with each call, so the second equal time
        // step must move less than the first.
        Assert.InRange(VelkMath.SpringDampen(ref velocity, 9f, 0.02f), 0.1f, first - 0.1f);
        velocity = 10f;
        Assert.Equal(VelkMath.SpringDampen(ref same, 9f, 1f), VelkMath.SpringDampen(ref velocity, 9f, 2f));
        Assert.Equal(same, velocity);
    }
}
