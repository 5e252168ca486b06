using System.IO;

namespace Gloamcraft.Platform.Tests;

public class DrawAheadTests
{
    private const string Red =
        """<svg xmlns="http://www.w3.org/2000/svg" width="4" height="4"><rect width="4" height="4" fill="red"/></svg>""";

    [Fact]
    public void Picture_drawn_in_advance_is_not_drawn_again_when_it_is_shown()
    {
        using var stage = new Stage(("Square.svg", Red));
        var texture = Content.Load<Texture>("Square")!;
        var drawing = Texture.DrawAhead([texture, null]);
        Assert.True(System.Threading.SpinWait.SpinUntil(() => drawing.IsCompleted, Hang.Limit));

        File.Delete(Path.Combine(stage.ContentFolder, "Square.svg"));
        Assert.Equal(new Color32(255, 0, 0, 255), texture.Pixels[0]);
    }

    [Theory]
    [InlineData(4, true)]
    [InlineData(1000, false)]
    public void ReleaseUnused_frees_the_pixels_of_large_pictures_that_are_still_referenced(int width, bool staysRed)
    {
        var red = Red.Replace("width=\"4\"", $"width=\"{width}\"");
        using var stage = new Stage(("Square.svg", red));
        var texture = Content.Load<Texture>("Square")!;
        Assert.Equal(255, texture.Pixels[0].r);

        File.WriteAllText(Path.Combine(stage.ContentFolder, "Square.svg"), red.Replace("red", "blue"));
        var release = Content.ReleaseUnused();
        Assert.True(System.Threading.SpinWait.SpinUntil(() => release.IsDone, Hang.Limit));
        Assert.Equal(staysRed ? new Color32(255, 0, 0, 255) : new Color32(0, 0, 255, 255), texture.Pixels[0]);
    }
}
