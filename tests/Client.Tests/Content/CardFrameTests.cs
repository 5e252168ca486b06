/*
 * Finds the card frames and the glow in the card atlas and checks that each pixel inside their
 * borders has zero alpha. The borders come from the sheet itself, so a changed border also changes
 * the area under test.
 */
using System.Linq;

namespace Gloamcraft.Client.Tests;

/// <summary>The frames of cards and the glow around them are drawn without their covered middle.</summary>
public class CardFrameTests
{
    public CardFrameTests() => ClientProgram.RegisterContent();

    [Fact]
    public void Centre_of_card_frames_is_transparent()
    {
        var sheet = Platform.Content.Load<Sheet>("Atlases/Cards")!;
        var frames = sheet.Pictures
            .Where(picture => picture.Name.StartsWith("ui_cardFrame_") || picture.Name == "ui_card_glow").ToList();
        Assert.NotEmpty(frames);
        var pixels = sheet.Texture.Pixels.ToArray();
        var width = sheet.Texture.PixelWidth;
        var height = sheet.Texture.PixelHeight;
        foreach (var frame in frames)
        {
            var columns = Enumerable.Range(frame.X + frame.BorderLeft, frame.Width - frame.BorderLeft - frame.BorderRight);
            var rows = Enumerable.Range(frame.Y + frame.BorderTop, frame.Height - frame.BorderTop - frame.BorderBottom);
            // Without this check, borders that cover nearly the whole picture would leave few
            // pixels or none, and the next assertion would pass without proving anything.
            Assert.True(columns.Count() > frame.Width / 2 && rows.Count() > frame.Height / 2, frame.Name);
            // Picture rows count from the top but the pixel array starts with the bottom row: in a
            // sheet 100 high, y = 0 reads row 99.
            Assert.All(rows, y => Assert.All(columns, x => Assert.Equal(0, pixels[(height - 1 - y) * width + x].a)));
        }
    }
}
