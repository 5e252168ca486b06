using SkiaSharp;

namespace Gloamcraft.Platform;

internal static class TypefaceExtensions
{
    /// <summary>Returns 0 when the typeface doesn't contain the character.</summary>
    public static ushort GlyphOf(this SKTypeface typeface, char character)
    {
        using var font = new SKFont(typeface);
        return font.GetGlyph(character);
    }
}
