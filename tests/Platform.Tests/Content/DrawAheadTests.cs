using System.IO;

namespace Gloamcraft.Platform.Tests;

public class DrawAheadTests
{
    private const string Red =
        """<svg xmlns="http://www.w3.org/2000/svg" width="4" height="4"><rect width="4" height="4" fill="red"/></svg>""";

    [Fact]
    public void A_picture_that_was_drawn_ahead_is_not_drawn_again_when_it_is_shown()
    {
        using var stage = new Stage(("Square.svg", Red));
        var texture = Content.Load<Texture>("Square")!;
        var drawing = Texture.DrawAhead([texture, null]);
        Assert.True(System.Threading.SpinWait.SpinUntil(() => drawing.IsCompleted, Hang.Limit));

        File.Delete(Path.Combine(stage.ContentFolder, "Square.svg"));
        Assert.Equal(new Color32(255, 0, 0, 255), texture.Pixels[0]);
    }
}
