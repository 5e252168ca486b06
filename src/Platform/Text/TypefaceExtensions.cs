using SkiaSharp;

namespace Gloamcraft.Platform;

internal static class TypefaceExtensions
{
    /// <summary>0 when the face does not have the character.</summary>
    public static ushort GlyphOf(this SKTypeface typeface, char character)
    {
        using var font = new SKFont(typeface);
        return font.GetGlyph(character);
    }
}
