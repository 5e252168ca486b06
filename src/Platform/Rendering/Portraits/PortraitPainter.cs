using System.Linq;
using System.Runtime.InteropServices;
using System.Threading.Tasks;
using SkiaSharp;

namespace Gloamcraft.Platform;

/// <summary>Combines the backdrop, figures, foreground and light of a portrait. It needs no window.</summary>
internal sealed class PortraitPainter(Portrait portrait)
{
    /// <summary>The factor by which figures are painted larger to get smooth edges.</summary>
    private const int Supersampling = 2;

    private const int JpegQuality = 92;

    private readonly int width = (int)portrait.Size.x, height = (int)portrait.Size.y;

    /// <summary>Returns a JPEG, or a PNG when the picture has transparent parts.</summary>
    public (byte[] Bytes, string Extension) Paint()
    {
        using SKBitmap figures = NewBitmap(Supersampling), shine = NewBitmap(Supersampling), picture = NewBitmap(1);
        PaintFigures(figures, shine);
        using var canvas = new SKCanvas(picture);
        canvas.Clear(SKColors.Transparent);
        var whole = new SKRect(0, 0, width, height);
        portrait.Backdrop?.Draw(canvas, whole);
        portrait.Scene?.Draw(canvas, whole);
        if (portrait.Backdrop != null)
        {
            var blur = height / 40f;
            DrawLayer(canvas, figures, SKImageFilter.CreateDropShadowOnly(0, height / 60f, blur, blur, new SKColor(0x90150c2b)));
        }

        DrawLayer(canvas, figures, null);
        portrait.SceneFront?.Draw(canvas, whole);
        DrawLayer(canvas, shine, SKImageFilter.CreateBlur(height / 45f, height / 45f), SKBlendMode.Screen);
        var opaque = picture.Pixels.All(pixel => pixel.Alpha == byte.MaxValue);
        using var pixels = picture.PeekPixels();
        using var data = opaque
            ? pixels.Encode(new SKJpegEncoderOptions(JpegQuality,
                SKJpegEncoderDownsample.Downsample444, SKJpegEncoderAlphaOption.Ignore))
            : pixels.Encode(SKPngEncoderOptions.Default);
        return (data!.ToArray(), opaque ? ".jpg" : ".png");
    }

    private SKBitmap NewBitmap(int factor) => new(width * factor, height * factor, SKColorType.Rgba8888, SKAlphaType.Premul);

    private void PaintFigures(SKBitmap figures, SKBitmap shine)
    {
        var light = new PortraitLight(portrait, figures.Width, figures.Height);
        Parallel.For(0, figures.Height, y =>
        {
            var colors = MemoryMarshal.Cast<byte, Color32>(figures.GetPixelSpan(0, y));
            var shines = MemoryMarshal.Cast<byte, Color32>(shine.GetPixelSpan(0, y));
            for (var x = 0; x < width * Supersampling; x++)
            {
                colors[x] = light.At(x, y, out var shed);
                shines[x] = shed;
            }
        });
    }

    private void DrawLayer(SKCanvas canvas, SKBitmap layer, SKImageFilter? filter, SKBlendMode blend = SKBlendMode.SrcOver)
    {
        using var owned = filter;
        using var paint = new SKPaint { ImageFilter = filter, BlendMode = blend };
        using var image = SKImage.FromBitmap(layer);
        canvas.DrawImage(image, new SKRect(0, 0, width, height), new SKSamplingOptions(SKFilterMode.Linear), paint);
    }
}
