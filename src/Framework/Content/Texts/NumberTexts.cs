using System.Globalization;
using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>Numbers that are already on labels follow a change of language.</summary>
public static class NumberTexts
{
    /// <summary>
    /// A number, or two with a slash between them, as the other language writes it. Returns null for any other text.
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
