/*
 * Turns one symbol into metrics and, on demand, pixels. Make picks a typeface and keeps either the
 * outline of a single glyph or a shaped text blob for sequences and coloured fonts, and Enclose
 * computes the pixel box. Nothing is rasterized until Pixels is read. Draw then uses a bitmap and
 * an array that all instances share, so the pixels must be used before another drawing renders,
 * and by one thread at a time.
 */
using System.Buffers;
using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;
using SkiaSharp;

namespace Gloamcraft.Platform;

/// <summary>A character or emoji that is rendered in one size. Its pixels begin with the bottom row.</summary>
internal sealed class GlyphDrawing : IDisposable
{
    /// <summary>
    /// Skia's y axis points down, so the negative factor leans the top to the right: a point 100
    /// pixels above the baseline moves right by 21.
    /// </summary>
    private const float Slant = -0.21f;

    /// <summary>Emoji are taller than letters. This reduces them to the height of a line.</summary>
    private const float EmojiScale = 0.85f;

    /// <summary>How far emoji are moved up, so that their middle is at that of capital letters.</summary>
    private const float EmojiLift = 0.06f;

    private static SKBitmap scratch = new(new SKImageInfo(64, 64, SKColorType.Rgba8888, SKAlphaType.Premul));
    private static Color32[] pixels = new Color32[64 * 64];

    /// <summary>
    /// At most one of the two is set. Both are null for a glyph without an outline, whose width is
    /// then 0, and its Pixels must not be read.
    /// </summary>
    private readonly SKPath? path;
    private readonly SKTextBlob? shaped;

    private GlyphDrawing(GlyphInfo info, SKPath? path, SKTextBlob? shaped = null)
    {
        Info = info;
        this.path = path;
        this.shaped = shaped;
    }

    public GlyphInfo Info { get; }

    /// <summary>Only valid until the next character is rendered.</summary>
    public ReadOnlySpan<Color32> Pixels => Draw();

    /// <summary>
    /// Returns null when there is nothing to draw. If no typeface contains the symbol, a replacement character is drawn.
    /// </summary>
    public static GlyphDrawing? Make(FontFaces faces, ReadOnlySpan<char> symbol, int size, FontStyle style)
    {
        var isCharacter = Rune.DecodeFromUtf16(symbol, out var character, out var length) == OperationStatus.Done;
        if (!isCharacter || Rune.IsControl(character))
            return null;
        var isReplacement = !faces.Find(symbol, style, out var face);
        if (isReplacement)
        {
            // Invisible characters and noncharacters without a glyph are dropped, so that no
            // replacement sign appears for something that is not meant to be seen.
            if (!VisibleText.IsVisible(character) || IsNoncharacter(character.Value))
                return null;
            face = faces.FindReplacement(style);
        }
        else if (length < symbol.Length || face.Typeface.IsColored())
        {
            // A single outline can neither join several characters nor carry colours. A lone
            // surrogate pair isn't a sequence: its length of 2 equals that of the symbol, so it
            // comes here only if the typeface is coloured.
            return Shape(face.Typeface, symbol, size);
        }
        using var font = new SKFont(face.Typeface, size)
        {
            Edging = SKFontEdging.Antialias,
            Hinting = SKFontHinting.None,
            Embolden = face.Thicken,
            SkewX = face.Slant ? Slant : 0,
        };
        var info = new GlyphInfo { Advance = Advance(font, character.Value, face.Glyph), IsReplacement = isReplacement };
        var path = font.GetGlyphPath(face.Glyph);
        if (path == null || path.IsEmpty)
        {
            path?.Dispose();
            // A space ends here. It still needs a drawing, because its advance moves the text on.
            return new GlyphDrawing(info, null);
        }
        Enclose(ref info, path.TightBounds);
        // The drawing now owns the path and frees it in Dispose.
        return new GlyphDrawing(info, path);
    }

    public void Dispose()
    {
        path?.Dispose();
        shaped?.Dispose();
    }

    /// <summary>These codes are never assigned to characters.</summary>
    private static bool IsNoncharacter(int code) => (code & 0xFFFE) == 0xFFFE || code is >= 0xFDD0 and <= 0xFDEF;

    private static GlyphDrawing Shape(SKTypeface typeface, ReadOnlySpan<char> symbol, int size)
    {
        var isColored = typeface.IsColored();
        // At size 20, a coloured typeface is drawn at 17 and lifted by 1.2, while other typefaces
        // keep the full size.
        using var font = new SKFont(typeface, isColored ? size * EmojiScale : size)
        {
            Edging = SKFontEdging.Antialias,
            Hinting = SKFontHinting.None,
        };
        var shaped = TextShaper.Shape(symbol, font, isColored ? size * EmojiLift : 0, out var width);
        var info = new GlyphInfo { Advance = (int)MathF.Round(width), IsColored = isColored };
        Enclose(ref info, shaped.Bounds);
        return new GlyphDrawing(info, null, shaped);
    }

    /// <summary>
    /// Rounds outwards, so that antialiased edges stay inside the box, and flips y to point up.
    /// Bounds of left 0.4, top -11.3, right 9.2 and bottom 2.6 give MinX 0, MaxY 12, MinY -3, a
    /// width of 10 and a height of 15.
    /// </summary>
    private static void Enclose(ref GlyphInfo info, SKRect bounds)
    {
        info.MinX = (int)MathF.Floor(bounds.Left);
        info.MaxY = (int)MathF.Ceiling(-bounds.Top);
        info.MinY = (int)MathF.Floor(-bounds.Bottom);
        info.GlyphWidth = (int)MathF.Ceiling(bounds.Right) - info.MinX;
        info.GlyphHeight = info.MaxY - info.MinY;
    }

    /// <summary>Combining marks are drawn over the previous letter and have no width.</summary>
    private static int Advance(SKFont font, int character, ushort glyph)
    {
        if (CharUnicodeInfo.GetUnicodeCategory(character) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark)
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
            // Taking twice the needed size makes reallocation rare: a glyph of 50 by 70 turns 64
            // by 64 into 100 by 140. The old content can go, because each call draws from scratch.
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
            // Moves the left edge of the box to column 0 and its top to row 0, so that the
            // baseline lies at row MaxY.
            canvas.Translate(-Info.MinX, Info.MaxY);
            if (shaped != null)
                canvas.DrawText(shaped, 0, 0, paint);
            else
                canvas.DrawPath(path!, paint);
        }
        var drawn = MemoryMarshal.Cast<byte, Color32>(scratch.GetPixelSpan());
        // Skia's first row is the top one, so the order is reversed: with a height of 15, row 0 is
        // copied to row 14. The source advances by the bitmap's width, which may exceed that of
        // the glyph.
        for (var row = 0; row < height; row++)
            drawn.Slice(row * scratch.Width, width).CopyTo(pixels.AsSpan((height - 1 - row) * width));
        return pixels.AsSpan(0, width * height);
    }
}
