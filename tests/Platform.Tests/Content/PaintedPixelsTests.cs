using System.Linq;

namespace Gloamcraft.Platform.Tests;

public class PaintedPixelsTests
{
    [Fact]
    public void Compressed_pictures_keep_their_pixels_while_they_reuse_memory()
    {
        foreach (var round in Enumerable.Range(0, 3))
        {
            var colors = new[] { Color32.White, new Color32(1, 2, 3, 4), new Color32(5, 6, 7, 8) };
            var pictures = new[] { Paint(1000, colors[0]), Paint(300_000, colors[1]), Paint(100_000, colors[2]) };
            foreach (var picture in pictures)
                picture.Compress();
            Assert.All(pictures, picture => Assert.True(picture.IsCompressed));

            foreach (var picture in pictures)
                picture.Decompress();
            Assert.Equal([1000, 300_000, 100_000], pictures.Select((picture, index) => picture.Span.Count(colors[index])));
            foreach (var picture in pictures)
                picture.Dispose();
        }
    }

    private static PaintedPixels Paint(int count, Color32 color)
    {
        var pixels = new PaintedPixels(count);
        pixels.Span.Fill(color);
        return pixels;
    }
}
