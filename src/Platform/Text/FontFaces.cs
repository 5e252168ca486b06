using System.Text;
using SkiaSharp;

namespace Gloamcraft.Platform;

/// <summary>The typeface for a character, and the changes that are needed for its style.</summary>
internal readonly record struct GlyphFace(SKTypeface Typeface, ushort Glyph, bool Slant, bool Thicken);

/// <summary>Finds the first of several families that contains a character, or else a system font.</summary>
internal sealed class FontFaces
{
    /// <summary>A variation selector after a symbol that is to be drawn as an emoji.</summary>
    private const char EmojiStyle = '\uFE0F';

    private readonly string[] families;
    private readonly SKTypeface? own;
    private readonly List<SKTypeface>?[] faces = new List<SKTypeface>?[4];

    public FontFaces(string[] families) => this.families = families;

    /// <summary>Creates an instance with a font file that has priority over all others.</summary>
    public FontFaces(SKTypeface own)
    {
        this.own = own;
        families = [own.FamilyName];
    }

    /// <param name="symbol">One or several characters that are drawn together. The first one determines the typeface.</param>
    public bool Find(ReadOnlySpan<char> symbol, FontStyle style, out GlyphFace face)
    {
        Rune.DecodeFromUtf16(symbol, out var first, out _);
        var character = first.Value;
        if (IsEmoji(symbol) && SystemFonts.Emoji is { } emoji && Matches(emoji, character, style, out face))
            return true;
        foreach (var candidate in FacesOf(style))
        {
            if (Matches(candidate, character, style, out face))
                return true;
        }
        if (SystemFonts.FindFor(character) is { } other)
            return Matches(other, character, style, out face);
        face = default;
        return false;
    }

    /// <summary>Finds the sign that is shown for a symbol that no font contains.</summary>
    public GlyphFace FindReplacement(FontStyle style) =>
        Find([(char)Rune.ReplacementChar.Value], style, out var face) ? face : new GlyphFace(FacesOf(style)[0], 0, false, false);

    /// <summary>Whether the symbol is to have colours. A digit has them only in a keycap, which is a sequence of three.</summary>
    private static bool IsEmoji(ReadOnlySpan<char> symbol) =>
        symbol.Contains(EmojiStyle) && (symbol.Length > 2 || !char.IsAscii(symbol[0]));

    private static bool Matches(SKTypeface typeface, int character, FontStyle style, out GlyphFace face)
    {
        var glyph = typeface.GlyphOf(character);
        if (glyph == 0)
            glyph = ArabicPresentationForms.GlyphOf(typeface, character);
        face = new GlyphFace(typeface, glyph,
            style.HasFlag(FontStyle.Italic) && !typeface.IsItalic, style.HasFlag(FontStyle.Bold) && !typeface.IsBold);
        return glyph != 0;
    }

    private List<SKTypeface> FacesOf(FontStyle style)
    {
        if (faces[(int)style] is { } known)
            return known;
        var found = new List<SKTypeface>();
        if (own != null)
            found.Add(own);
        foreach (var family in families)
        {
            if ((BuiltInFonts.Find(family, style) ?? SystemFonts.Find(family, style)) is { } face)
                found.Add(face);
        }
        // If none of the families exists, the default font is used.
        if (found.Count == 0)
            found.Add(BuiltInFonts.Find(Font.DefaultFamily, style)!);
        return faces[(int)style] = found;
    }
}
