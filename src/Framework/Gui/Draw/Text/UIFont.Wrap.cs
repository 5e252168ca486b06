using System.Text;

namespace Gloamcraft.Framework;

/// <summary>Breaks texts into lines.</summary>
public partial class UIFont
{
    private static readonly StringBuilder Wrapped = new();

    /// <summary>Returns false when the text doesn't fit. <paramref name="finalText"/> then contains the part that fits.</summary>
    /// <param name="maxLines">0 means that there is no limit.</param>
    /// <param name="isFontShrinking">Whether to report that the text doesn't fit instead of breaking a word.</param>
    public bool WrapText(
        string text, int fontSize, FontStyle fontStyle, out string finalText, int width, int height, int maxLines, bool encoding,
        bool isFontShrinking, List<UIFontPlaceholderProperties>? placeholders, bool allowVerticalTextOverflow,
        int spacingX = 0, int spacingY = 0)
    {
        var font = Actual;
        finalText = "";
        if (width < 1 || height < 1 && !allowVerticalTextOverflow)
            return false;
        var lines = height / Math.Max(fontSize + spacingY, 1);
        if (allowVerticalTextOverflow)
            lines = Math.Max(lines, 1);
        if (maxLines > 0)
            lines = Math.Min(lines, maxLines);
        if (lines == 0)
            return false;
        try
        {
            text = text.FixRightToLeftWordOrderPerLine()!;
            font.RequestGlyphs(text, fontSize, fontStyle);
            var wrapping = new Wrapping(font, text, fontSize, fontStyle, width, lines, maxLines == 1, placeholders, spacingX);
            var fits = wrapping.Run(encoding, isFontShrinking);
            // Returns the same string if nothing has changed. This saves an allocation per frame for labels that are being
            // animated.
            finalText = (Wrapped.Equals(text.AsSpan()) ? text : Wrapped.ToString()).FixRightToLeftWordOrderPerLine()!;
            return fits;
        }
        catch (Exception e)
        {
            NLog.FatalError("Error word wrapping string in UIFont method.", e);
            finalText = text;
            return false;
        }
    }

    /// <summary>The state of one pass over a text.</summary>
    private struct Wrapping(
        UIFont font, string text, int fontSize, FontStyle fontStyle, int width, int lastLine, bool isSingleLine,
        List<UIFontPlaceholderProperties>? placeholders, int spacingX)
    {
        private readonly bool isRightToLeft = text.HasRightToLeftCharacters();

        /// <summary>The first character that was not written to the output.</summary>
        private int start;
        private int remainingWidth;
        private int line = 1;
        private char previous;
        private bool hasWordOnLine;

        /// <summary>Returns true when the whole text fits.</summary>
        public bool Run(bool encoding, bool isFontShrinking)
        {
            Wrapped.Clear();
            remainingWidth = width;
            var i = 0;
            for (; i < text.Length; i++)
            {
                var character = text[i];
                if (character == '\n')
                {
                    if (line == lastLine || isSingleLine)
                        break;
                    Wrapped.Append(text, start, i + 1 - start);
                    BeginLine(i + 1);
                    continue;
                }
                EndWord(character, i);
                if (encoding && IsBracket(character) && TagLength(i) is > 0 and var tag)
                {
                    i += tag - 1;
                    continue;
                }
                var first = i;
                var taken = Measure(ref i);
                remainingWidth -= taken;
                previous = character;
                if (remainingWidth >= 0)
                    continue;
                if (hasWordOnLine && !isSingleLine && line != lastLine)
                {
                    while (start < text.Length && IsBlank(text[start]))
                        start++;
                    EndLine();
                    BeginLine(start);
                    i = start - 1;
                    continue;
                }
                if (isRightToLeft)
                    return false;
                Wrapped.Append(text, start, Math.Max(first - start, 0));
                if (line == lastLine || isSingleLine || isFontShrinking && !CanBreakWords)
                    return false;
                EndLine();
                BeginLine(IsBlank(character) ? i + 1 : first);
                if (!IsBlank(character))
                {
                    remainingWidth = width - taken;
                    previous = character;
                }
            }
            Wrapped.Append(text, start, i - start);
            return i == text.Length;
        }

        private static bool CanBreakWords =>
            LanguageUtil.LanguageCanBreakWords(LanguageUtil.GetCachedLanguageId());

        private static bool IsBlank(char character) => character is ' ' or ZeroWidthSpace;

        private void BeginLine(int from)
        {
            start = from;
            remainingWidth = width;
            previous = '\0';
            hasWordOnLine = false;
            line++;
        }

        /// <summary>
        /// Writes the word before a white-space character. A space is written too, but a space without width isn't.
        /// </summary>
        private void EndWord(char character, int i)
        {
            if (start >= i || !IsBlank(character) || IsBlank(previous))
                return;
            Wrapped.Append(text, start, i - start);
            if (character == ' ')
                Wrapped.Append(' ');
            start = i + 1;
            hasWordOnLine = true;
        }

        /// <summary>Ends the line. A white-space character at its end is replaced by the line break.</summary>
        private static void EndLine()
        {
            var last = Wrapped.Length - 1;
            if (last > 0 && IsBlank(Wrapped[last]))
                Wrapped[last] = '\n';
            else
                Wrapped.Append('\n');
        }

        private readonly int Measure(ref int i)
        {
            if (HasNoWidth(text[i]))
                return 0;
            return (font.TryMeasure(text, ref i, fontSize, fontStyle, placeholders) ? mChar.Advance : 0) + spacingX;
        }

        private readonly int TagLength(int i)
        {
            var length = VelkTools.SkipTag(text, i);
            return length == 8 && !text.AsSpan(i + 1, 6)
                .Equals(VelkTools.EncodeColor(VelkTools.ParseColor(text, i + 1)), StringComparison.OrdinalIgnoreCase)
                ? 0
                : length;
        }
    }
}
