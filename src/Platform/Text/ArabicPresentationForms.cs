using System.Text;
using HarfBuzzSharp;
using SkiaSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Gloamcraft.Platform;

/// <summary>
/// Converts Arabic presentation forms to normal letters with joiners. Many fonts have no glyphs for these characters, but contain
/// rules for joining letters that have the same result.
/// </summary>
internal static class ArabicPresentationForms
{
    private const char Joiner = '\u200D';

    public static ushort GlyphOf(SKTypeface typeface, int character)
    {
        if (character is not (>= '\uFB50' and <= '\uFDFB' or >= '\uFE80' and <= '\uFEFC'))
            return 0;
        var letters = Letters((char)character);
        // The characters are in the order isolated, final, initial, medial.
        var form = 0;
        while (form < 3 && Letters((char)(character - form - 1)) == letters)
            form++;
        var before = form is 1 or 3 ? Joiner.ToString() : "";
        var after = form is 2 or 3 ? Joiner.ToString() : "";
        foreach (var letter in letters)
        {
            if (typeface.GlyphOf(letter) == 0)
                return 0;
        }
        return Shape(typeface, before + letters + after);
    }

    private static string Letters(char character) => character.ToString().Normalize(NormalizationForm.FormKD);

    private static ushort Shape(SKTypeface typeface, string text)
    {
        using var buffer = new Buffer();
        buffer.AddUtf16(text);
        buffer.Direction = Direction.RightToLeft;
        buffer.Script = Script.Arabic;
        TextShaper.Shape(typeface, buffer);
        var joiner = typeface.GlyphOf(Joiner);
        var blank = typeface.GlyphOf(' ');
        foreach (var glyph in buffer.GlyphInfos)
        {
            if (glyph.Codepoint != 0 && glyph.Codepoint != joiner && glyph.Codepoint != blank)
                return (ushort)glyph.Codepoint;
        }
        return 0;
    }
}
