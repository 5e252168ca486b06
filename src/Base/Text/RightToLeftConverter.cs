using System.Globalization;
using System.Text;

namespace Gloamcraft.Base;

/// <summary>
/// Converts right-to-left text from reading order to display order. It is a simplified version of the Unicode bidirectional
/// algorithm for right-to-left paragraphs without embeddings.
/// </summary>
internal static class RightToLeftConverter
{
    private enum Kind : byte
    {
        Neutral,
        Left,
        Right,
        EuropeanNumber,
        ArabicNumber,
        NumberSeparator,
        NumberTerminator,

        /// <summary>A combining mark or a later part of an emoji, which stays with the character before it.</summary>
        Follower,
    }

    public static string Convert(string text)
    {
        var result = new StringBuilder(text.Length);
        var start = 0;
        while (start <= text.Length)
        {
            var end = text.IndexOf('\n', start);
            end = end < 0 ? text.Length : end;
            var hasReturn = end > start && text[end - 1] == '\r';
            AppendLine(result, text.AsSpan(start, end - start - (hasReturn ? 1 : 0)));
            if (hasReturn)
                result.Append('\r');
            if (end < text.Length)
                result.Append('\n');
            start = end + 1;
        }

        return result.ToString();
    }

    private static void AppendLine(StringBuilder result, ReadOnlySpan<char> line)
    {
        var characters = ArabicLetters.Join(line);
        var kinds = new Kind[characters.Length];
        for (var i = 0; i < kinds.Length; i++)
        {
            kinds[i] = KindOf(characters[i]);
            for (var last = i + TextElements.GlyphLengthAt(characters, i) - 1; i < last;)
                kinds[++i] = Kind.Follower;
        }
        ResolveNumbers(characters, kinds);
        ResolveNeutrals(kinds);
        Reorder(characters, kinds);
        result.Append(characters);
    }

    private static Kind KindOf(char c)
    {
        if (char.GetUnicodeCategory(c) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark)
            return Kind.Follower;
        return c switch
        {
            >= '0' and <= '9' or >= '\u06f0' and <= '\u06f9' => Kind.EuropeanNumber,
            >= '\u0660' and <= '\u0669' or '\u066b' or '\u066c' => Kind.ArabicNumber,
            '.' or ',' or ':' or '/' or '+' or '-' => Kind.NumberSeparator,
            '%' or '#' or '$' or '\u20ac' or '\u00a3' or '\u00b0' or '\u066a' => Kind.NumberTerminator,
            '\u060c' or '\u061b' or '\u061f' => Kind.Neutral,
            _ when StringExtensions.IsRightToLeftCharacter(c) => Kind.Right,
            _ when char.IsLetter(c) => Kind.Left,
            _ => Kind.Neutral,
        };
    }

    /// <summary>
    /// Assigns a direction to numbers by the letters before them, and replaces European digits by Arabic ones after Arabic
    /// letters. Numbers at the start use the first letter of the text.
    /// </summary>
    private static void ResolveNumbers(char[] characters, Kind[] kinds)
    {
        var first = Array.FindIndex(characters, char.IsLetter);
        var afterArabic = first >= 0 && ArabicLetters.IsArabic(characters[first]);
        var afterLeft = false;
        for (var i = 0; i < kinds.Length; i++)
        {
            if (kinds[i] is Kind.Left or Kind.Right)
            {
                afterLeft = kinds[i] == Kind.Left;
                afterArabic = ArabicLetters.IsArabic(characters[i]);
            }
            else if (kinds[i] == Kind.EuropeanNumber && afterLeft)
            {
                kinds[i] = Kind.Left;
            }
            else if (kinds[i] == Kind.EuropeanNumber && afterArabic && characters[i] <= '9')
            {
                characters[i] = (char)(characters[i] - '0' + '\u0660');
                kinds[i] = Kind.ArabicNumber;
            }
        }

        for (var i = 0; i < kinds.Length; i++)
        {
            if (kinds[i] == Kind.NumberSeparator && i > 0 && i < kinds.Length - 1 && IsNumber(kinds[i - 1])
                && kinds[i + 1] == kinds[i - 1])
            {
                kinds[i] = kinds[i - 1];
            }
            else if (kinds[i] == Kind.NumberTerminator && i > 0 && IsNumber(kinds[i - 1]))
            {
                kinds[i] = kinds[i - 1];
            }
        }

        for (var i = kinds.Length - 2; i >= 0; i--)
        {
            if (kinds[i] == Kind.NumberTerminator && IsNumber(kinds[i + 1]))
                kinds[i] = kinds[i + 1];
        }
    }

    /// <summary>
    /// Neutral characters between two left-to-right parts also run from left to right. All others have the direction of the
    /// paragraph.
    /// </summary>
    private static void ResolveNeutrals(Kind[] kinds)
    {
        for (var i = 0; i < kinds.Length; i++)
        {
            if (kinds[i] == Kind.Follower && i > 0)
                continue;
            if (kinds[i] is Kind.Left or Kind.Right || IsNumber(kinds[i]))
                continue;
            var end = i;
            while (end < kinds.Length && kinds[end] is not (Kind.Left or Kind.Right) && !IsNumber(kinds[end]))
                end++;
            var between = PreviousStrong(kinds, i) == Kind.Left && end < kinds.Length && kinds[end] == Kind.Left;
            for (; i < end; i++)
            {
                if (kinds[i] != Kind.Follower)
                    kinds[i] = between ? Kind.Left : Kind.Right;
            }
            i--;
        }
    }

    private static Kind PreviousStrong(Kind[] kinds, int index)
    {
        for (var i = index - 1; i >= 0; i--)
        {
            if (kinds[i] != Kind.Follower)
                return kinds[i];
        }
        return Kind.Right;
    }

    /// <summary>Reverses the line, and then reverses the left-to-right parts in it again.</summary>
    private static void Reorder(char[] characters, Kind[] kinds)
    {
        Array.Reverse(characters);
        Array.Reverse(kinds);
        for (var i = 0; i < kinds.Length; i++)
        {
            if (!RunsRight(kinds, i))
            {
                // Combining marks must stay after their letter.
                var mark = i;
                while (mark < kinds.Length - 1 && kinds[mark] == Kind.Follower)
                    mark++;
                Array.Reverse(characters, i, mark - i + 1);
                i = mark;
                continue;
            }

            var end = i;
            while (end < kinds.Length && RunsRight(kinds, end))
                end++;
            Array.Reverse(characters, i, end - i);
            i = end - 1;
        }

        for (var i = 0; i < characters.Length; i++)
        {
            if (kinds[i] == Kind.Right)
                characters[i] = Mirrored(characters[i]);
        }
    }

    /// <summary>
    /// Returns whether the character runs from left to right. In the reversed line, marks come before their letter.
    /// </summary>
    private static bool RunsRight(Kind[] kinds, int index)
    {
        while (index < kinds.Length - 1 && kinds[index] == Kind.Follower)
            index++;
        return kinds[index] == Kind.Left || IsNumber(kinds[index]);
    }

    private static bool IsNumber(Kind kind) => kind is Kind.EuropeanNumber or Kind.ArabicNumber;

    private static char Mirrored(char c) => c switch
    {
        '(' => ')',
        ')' => '(',
        '[' => ']',
        ']' => '[',
        '{' => '}',
        '}' => '{',
        '<' => '>',
        '>' => '<',
        '\u00ab' => '\u00bb',
        '\u00bb' => '\u00ab',
        _ => c,
    };
}
