/*
 * Converts between float lists and text, always with the invariant culture, so the text doesn't
 * depend on the user's settings. The value types call Write for ToString, Read in their TryParse,
 * and Parse for their own Parse, which calls back into that TryParse.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Gloamcraft.Base;

/// <summary>Reads and writes values as short texts, which consist of numbers separated by spaces.</summary>
public static class ValueText
{
    /// <summary>Returns how many numbers the text contains, or -1 when it contains anything else or too many numbers.</summary>
    public static int ReadNumbers(ReadOnlySpan<char> text, Span<float> numbers)
    {
        var count = 0;
        foreach (var part in text.SplitAny(' ', '\t', '\r', '\n'))
        {
            // Repeated, leading or trailing separators yield empty parts.
            if (part.Start.Value == part.End.Value)
                continue;
            // The count is tested first, so numbers[count] is never out of range. On failure,
            // numbers read earlier remain in the span.
            if (count == numbers.Length || !TryNumber(text[part], out numbers[count]))
                return -1;
            count++;
        }

        return count;
    }

    public static bool TryNumber(ReadOnlySpan<char> text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);

    public static string Write(params ReadOnlySpan<float> numbers)
    {
        var text = new System.Text.StringBuilder();
        foreach (var number in numbers)
            text.Append(text.Length == 0 ? "" : " ").Append(number.ToString(CultureInfo.InvariantCulture));
        return text.ToString();
    }

    /// <summary>
    /// Null throws ArgumentNullException, and text that TryParse refuses throws FormatException.
    /// </summary>
    internal static T Parse<T>(string? text) where T : IParsable<T>
    {
        ArgumentNullException.ThrowIfNull(text);
        return T.TryParse(text, CultureInfo.InvariantCulture, out var value)
            ? value
            : throw new FormatException($"'{text}' is no {typeof(T).Name}");
    }

    internal static bool Read([NotNullWhen(true)] string? text, Span<float> numbers, out int count)
    {
        // Null gives the count -1 and blank text gives 0, and both make the method return false.
        count = text == null ? -1 : ReadNumbers(text, numbers);
        return count > 0;
    }
}
