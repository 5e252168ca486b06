using System.Globalization;
using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>Reformats the numbers on existing labels after a change of the language.</summary>
public static class NumberTexts
{
    /// <summary>
    /// Converts a number, or several numbers separated by slashes, to the format of another language. Returns null if the text
    /// isn't a number.
    /// </summary>
    public static string? Rewrite(string? text, NumberFormatInfo from, NumberFormatInfo to)
    {
        var numbers = (text ?? "").Trim('+', '-', 'x', 's', '%').Split('/');
        return numbers.All(number => decimal.TryParse(number, NumberStyles.Number, from, out _))
            ? string.Concat(text!.Select(sign => Rewrite(sign, from, to)))
            : null;
    }

    private static string Rewrite(char sign, NumberFormatInfo from, NumberFormatInfo to) =>
        sign == from.NumberGroupSeparator[0] ? to.NumberGroupSeparator
        : sign == from.NumberDecimalSeparator[0] ? to.NumberDecimalSeparator
        : sign.ToString();
}
