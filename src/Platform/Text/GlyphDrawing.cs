using System.Globalization;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Gloamcraft.Platform;

/// <summary>A character that is rendered in one size. Its pixels begin with the bottom row.</summary>
internal sealed class GlyphDrawing : IDisposable
{
    private const float Slant = -0.21f;

    private static SKBitmap scratch = new(new SKImageInfo(64, 64, SKColorType.Rgba8888, SKAlphaType.Premul));
    private static Color32[] pixels = new Color32[64 * 64];

    private readonly SKPath? path;

    private GlyphDrawing(GlyphInfo info, SKPath? path) => (Info, this.path) = (info, path);

    public GlyphInfo Info { get; }

    /// <summary>Only valid until the next character is rendered.</summary>
    public ReadOnlySpan<Color32> Pixels => Draw();

    /// <summary>Returns null when no typeface contains the character.</summary>
    public static GlyphDrawing? Make(FontFaces faces, char character, int size, FontStyle style)
    {
        if (char.IsControl(character) || char.IsSurrogate(character) || !faces.Find(character, style, out var face))
            return null;
        using var font = new SKFont(face.Typeface, size)
        {
            Edging = SKFontEdging.Antialias,
            Hinting = SKFontHinting.None,
            Embolden = face.Thicken,
            SkewX = face.Slant ? Slant : 0,
        };
        var info = new GlyphInfo { Advance = Advance(font, character, face.Glyph) };
        var path = font.GetGlyphPath(face.Glyph);
        if (path == null || path.IsEmpty)
        {
            path?.Dispose();
            return new GlyphDrawing(info, null);
        }
        var bounds = path.TightBounds;
        info.MinX = (int)MathF.Floor(bounds.Left);
        info.MaxY = (int)MathF.Ceiling(-bounds.Top);
        info.MinY = (int)MathF.Floor(-bounds.Bottom);
        info.GlyphWidth = (int)MathF.Ceiling(bounds.Right) - info.MinX;
        info.GlyphHeight = info.MaxY - info.MinY;
        return new GlyphDrawing(info, path);
    }

    public void Dispose() => path?.Dispose();

    /// <summary>Combining marks are drawn over the previous letter and have no width.</summary>
    private static int Advance(SKFont font, char character, ushort glyph)
    {
        if (char.GetUnicodeCategory(character) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark)
            return 0;
        Span<float> width = stackalloc float[1];
        font.GetGlyphWidths([glyph], width, []);
        return (int)MathF.Round(width[0]);
    }

    private ReadOnlySpan<Color32> Draw()
    {
        int width = Info.GlyphWidth, height = Info.GlyphHeight;
        if (scratch.Width < width || scratch.Height < height)
        {
            var larger = scratch.Info.WithSize(Math.Max(scratch.Width, width * 2), Math.Max(scratch.Height, height * 2));
            scratch.Dispose();
            scratch = new SKBitmap(larger);
        }
        if (pixels.Length < width * height)
            pixels = new Color32[width * height * 2];
        using (var canvas = new SKCanvas(scratch))
        using (var paint = new SKPaint { Color = SKColors.White, IsAntialias = true })
        {
            canvas.Clear(SKColors.Transparent);
            canvas.Translate(-Info.MinX, Info.MaxY);
            canvas.DrawPath(path!, paint);
        }
        var drawn = MemoryMarshal.Cast<byte, Color32>(scratch.GetPixelSpan());
        for (var row = 0; row < height; row++)
            drawn.Slice(row * scratch.Width, width).CopyTo(pixels.AsSpan((height - 1 - row) * width));
        return pixels.AsSpan(0, width * height);
    }
}
