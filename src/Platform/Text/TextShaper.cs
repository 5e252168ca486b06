using System.Runtime.InteropServices;
using HarfBuzzSharp;
using SkiaSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Gloamcraft.Platform;

/// <summary>Applies a typeface's rules for neighbouring characters, which join letters and the parts of an emoji.</summary>
internal static class TextShaper
{
    private static readonly Dictionary<SKTypeface, HarfBuzzSharp.Font> Fonts = new();

    /// <summary>
    /// The pictures of colour fonts. They aren't needed for shaping, and can have a size of hundreds of megabytes.
    /// </summary>
    private static readonly Tag[] Pictures = [Tag.Parse("CBDT"), Tag.Parse("sbix")];

    /// <summary>Replaces the characters in the buffer by glyphs.</summary>
    public static void Shape(SKTypeface typeface, Buffer buffer)
    {
        lock (Fonts)
        {
            if (!Fonts.TryGetValue(typeface, out var font))
            {
                Fonts[typeface] = font = new HarfBuzzSharp.Font(new Face((_, tag) => TableOf(typeface, tag)));
                font.SetFunctionsOpenType();
            }
            font.Shape(buffer);
        }
    }

    /// <summary>
    /// Combines characters into one picture. If the typeface has no glyph for all of them, their own glyphs stand side by side.
    /// </summary>
    /// <param name="lift">How far the glyphs are moved up.</param>
    public static SKTextBlob Shape(ReadOnlySpan<char> symbol, SKFont font, float lift, out float width)
    {
        using var buffer = new Buffer();
        buffer.AddUtf16(symbol);
        buffer.GuessSegmentProperties();
        Shape(font.Typeface, buffer);
        var glyphs = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        var unit = font.Size / font.Typeface.UnitsPerEm;
        using var builder = new SKTextBlobBuilder();
        var run = builder.AllocatePositionedRun(font, CountExisting(glyphs));
        var next = 0;
        width = 0f;
        for (var i = 0; i < glyphs.Length; i++)
        {
            if (glyphs[i].Codepoint == 0)
                continue;
            run.Glyphs[next] = (ushort)glyphs[i].Codepoint;
            run.Positions[next] = new SKPoint(width + places[i].XOffset * unit, -lift - places[i].YOffset * unit);
            width += places[i].XAdvance * unit;
            next++;
        }
        return builder.Build()!;
    }

    /// <summary>The typeface may lack a later part of a symbol, such as the colour of a hand.</summary>
    private static int CountExisting(ReadOnlySpan<HarfBuzzSharp.GlyphInfo> glyphs)
    {
        var count = 0;
        foreach (var glyph in glyphs)
            count += glyph.Codepoint != 0 ? 1 : 0;
        return count;
    }

    private static Blob TableOf(SKTypeface typeface, Tag tag)
    {
        if (Array.IndexOf(Pictures, tag) >= 0 || !typeface.TryGetTableData(tag, out var data))
            return Blob.Empty;
        var pinned = GCHandle.Alloc(data, GCHandleType.Pinned);
        return new Blob(pinned.AddrOfPinnedObject(), data.Length, MemoryMode.ReadOnly, pinned.Free);
    }
}
