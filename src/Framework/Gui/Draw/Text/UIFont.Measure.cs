namespace Gloamcraft.Framework;

/// <summary>Measures characters, texts and placeholders.</summary>
public partial class UIFont
{
    private static GlyphInfo mChar;

    /// <summary>Moves the first line up so that the lower end of a 'j' is at the end of the line.</summary>
    private int mDynamicFontOffset;

    /// <summary>Creates the glyphs of a text and reads the line metrics of this font size.</summary>
    public void Request(string? text, int fontSize, FontStyle fontStyle)
    {
        var font = Actual;
        try
        {
            font.RequestGlyphs(text, fontSize, fontStyle);
        }
        catch (Exception e)
        {
            NLog.FatalError("Error requesting string in UIFont method.", e);
        }
    }

    /// <summary>Returns the size in pixels, without tags and line wrapping.</summary>
    public Vector2 CalculatePrintedSize(
        string? text, int fontSize, FontStyle fontStyle, bool encoding, List<UIFontPlaceholderProperties>? placeholders,
        int spacingX = 0, int spacingY = 0)
    {
        var font = Actual;
        if (!font.isValid || string.IsNullOrEmpty(text))
            return default;
        try
        {
            return font.Measure(encoding
                ? VelkTools.StripAllTags(text)!
                : text, fontSize, fontStyle, placeholders, spacingX, fontSize + spacingY);
        }
        catch (Exception e)
        {
            NLog.FatalError("Error calculating string printed size in UIFont method.", e);
            return default;
        }
    }

    /// <summary>Adds the position of each character of a line, followed by the position of the line's end.</summary>
    public void MeasureCharacters(string text, int fontSize, FontStyle fontStyle, int spacingX, List<float> edges)
    {
        var font = Actual;
        font.RequestGlyphs(text, fontSize, fontStyle);
        var x = 0f;
        edges.Add(x);
        for (var i = 0; i < text.Length; i++)
        {
            var first = i;
            x += font.TryMeasure(text, ref i, fontSize, fontStyle, null) ? spacingX + mChar.Advance : 0;
            // The characters of an emoji share one glyph.
            for (; first <= i; first++)
                edges.Add(x);
        }
    }

    /// <summary>Cuts off the text where its last line becomes wider than allowed.</summary>
    public string ClipLastLineToWidth(
        string text, int fontSize, FontStyle fontStyle, int width, bool encoding, List<UIFontPlaceholderProperties>? placeholders,
        int spacingX = 0)
    {
        var font = Actual;
        if (!font.isValid || string.IsNullOrEmpty(text))
            return text;
        try
        {
            return font.Clip(text, fontSize, fontStyle, width, placeholders, spacingX);
        }
        catch (Exception e)
        {
            NLog.FatalError("Error clipping last line in UIFont method.", e);
            return text;
        }
    }

    public int GetThreeDotsWidth(int fontSize, FontStyle fontStyle) =>
        dynamicFont is { } font && font.Glyph('.', fontSize, fontStyle, out var dot) ? 3 * dot.Advance : 0;

    /// <summary>
    /// Returns the index in a placeholder such as {0}, where {} means 0. Returns -1 when the text at this position isn't a
    /// placeholder.
    /// </summary>
    public static int CheckIfItIsPlaceholder(string text, int index, out int numberOfCharacters)
    {
        numberOfCharacters = 0;
        if (text[index] != '{' || index + 2 >= text.Length)
            return -1;
        long value = 0;
        for (var i = index + 1; i < text.Length; i++)
        {
            if (text[i] == '}')
            {
                numberOfCharacters = i - index + 1;
                return (int)value;
            }
            if (!char.IsAsciiDigit(text[i]))
                return -1;
            // A player can type a number that is too large for an integer.
            value = Math.Min(value * 10 + text[i] - '0', int.MaxValue);
        }
        return -1;
    }

    /// <summary>
    /// Returns the length of the placeholder at the index, and an empty glyph with the width of its gap. Returns 0 when there is
    /// no placeholder.
    /// </summary>
    public static int FindPlaceholder(
        string text, int fontSize, int index, List<UIFontPlaceholderProperties>? placeholders, ref GlyphInfo glyph,
        out int placeholderIndex)
    {
        placeholderIndex = -1;
        if (placeholders is not { Count: > 0 })
            return 0;
        var value = CheckIfItIsPlaceholder(text, index, out var length);
        if (value < 0 || value >= placeholders.Count)
            return 0;
        placeholderIndex = value;
        var placeholder = placeholders[value];
        glyph = new GlyphInfo { Advance = (int)MathF.Floor(fontSize * placeholder.DesiredRatio * placeholder.HeightMultiplier) };
        return length;
    }

    private static bool HasNoWidth(char character) => character is < ' ' or ZeroWidthSpace;

    private void RequestGlyphs(string? text, int fontSize, FontStyle fontStyle)
    {
        if (string.IsNullOrEmpty(text) || !isValid)
            return;
        mDynamicFont!.Glyph('j', fontSize, fontStyle, out mChar);
        mDynamicFontOffset = fontSize + mChar.MinY;
        mDynamicFont.Request(text, fontSize, fontStyle);
    }

    private Vector2 Measure(
        string text, int fontSize, FontStyle fontStyle, List<UIFontPlaceholderProperties>? placeholders, int spacingX,
        int lineHeight)
    {
        RequestGlyphs(text, fontSize, fontStyle);
        int width = 0, x = 0, y = 0;
        for (var i = 0; i < text.Length; i++)
        {
            if (text[i] == '\n')
            {
                width = Math.Max(width, x);
                x = 0;
                y += lineHeight;
            }
            else if (TryMeasure(text, ref i, fontSize, fontStyle, placeholders))
            {
                x += spacingX + mChar.Advance;
            }
        }
        return new Vector2(Math.Max(width, x), y + lineHeight);
    }

    /// <summary>
    /// Stores the glyph in the shared field. After a placeholder or an emoji, the index is that of its last character.
    /// </summary>
    private bool TryMeasure(
        string text, ref int i, int fontSize, FontStyle fontStyle, List<UIFontPlaceholderProperties>? placeholders)
    {
        if (HasNoWidth(text[i]))
            return false;
        var length = FindPlaceholder(text, fontSize, i, placeholders, ref mChar, out _);
        if (length == 0)
            return TryGlyph(text, ref i, fontSize, fontStyle);
        i += length - 1;
        return true;
    }

    private bool TryGlyph(string text, ref int i, int fontSize, FontStyle fontStyle)
    {
        var length = TextElements.GlyphLengthAt(text, i);
        var symbol = text.AsSpan(i, length);
        i += length - 1;
        return mDynamicFont!.Glyph(symbol, fontSize, fontStyle, out mChar);
    }

    private string Clip(
        string text, int fontSize, FontStyle fontStyle, int width, List<UIFontPlaceholderProperties>? placeholders, int spacingX)
    {
        RequestGlyphs(text, fontSize, fontStyle);
        var x = 0;
        for (var i = text.LastIndexOf('\n') + 1; i < text.Length; i++)
        {
            if (IsBracket(text[i]) && VelkTools.SkipTag(text, i) is > 0 and var tag)
            {
                i += tag - 1;
                continue;
            }
            var start = i;
            if (!TryMeasure(text, ref i, fontSize, fontStyle, placeholders))
                continue;
            x += spacingX + mChar.Advance;
            if (x > width)
                return text[..start];
        }
        return text;
    }

    private static bool IsBracket(char character) => character is '[' or ']';
}
