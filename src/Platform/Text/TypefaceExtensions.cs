using SkiaSharp;

namespace Gloamcraft.Platform;

internal static class TypefaceExtensions
{
    /// <summary>CBDT, sbix, COLR and SVG.</summary>
    private static readonly uint[] ColorTables = [0x43424454, 0x73626978, 0x434F4C52, 0x53564720];

    /// <summary>Returns 0 when the typeface doesn't contain the character.</summary>
    public static ushort GlyphOf(this SKTypeface typeface, int character)
    {
        using var font = new SKFont(typeface);
        return font.GetGlyph(character);
    }

    /// <summary>Whether the glyphs have their own colours.</summary>
    public static bool IsColored(this SKTypeface typeface) =>
        Array.Exists(typeface.GetTableTags(), tag => Array.IndexOf(ColorTables, tag) >= 0);
}
