using System.Globalization;

namespace Gloamcraft.Base;

/// <summary>
/// Divides texts into text elements, which are what readers see as one character. An accented letter or an emoji can consist of
/// several characters of a string, and must not be split.
/// </summary>
public static class TextElements
{
    private const char Joiner = '\u200D';

    /// <summary>Returns the last boundary between two text elements up to the index.</summary>
    public static int BoundaryUpTo(string text, int index)
    {
        var boundary = 0;
        while (boundary < text.Length)
        {
            var next = boundary + StringInfo.GetNextTextElementLength(text, boundary);
            if (next > index)
                break;
            boundary = next;
        }
        return boundary;
    }

    /// <summary>Removes the end of a text that has more characters than allowed.</summary>
    public static string Shorten(this string text, int longest) =>
        text.Length <= longest ? text : text[..BoundaryUpTo(text, longest)];

    /// <summary>
    /// Returns how many characters are drawn with one glyph. This is a whole text element for emoji and for characters outside
    /// the basic plane. Otherwise it is 1, because accents have their own glyphs.
    /// </summary>
    public static int GlyphLengthAt(ReadOnlySpan<char> text, int index)
    {
        var next = index + 1 < text.Length ? text[index + 1] : '\0';
        return char.IsSurrogate(text[index]) || next >= Joiner && Continues(text[index], next)
            ? StringInfo.GetNextTextElementLength(text[index..])
            : 1;
    }

    /// <summary>
    /// Whether the next character can change the symbol before it: a variation selector, a keycap or a skin tone.
    /// </summary>
    private static bool Continues(char character, char next) =>
        (next is Joiner or '\u20E3' or '\uFE0E' or '\uFE0F' || char.IsHighSurrogate(next)) && !char.IsLetter(character);
}
