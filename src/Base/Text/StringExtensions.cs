/*
 * Extends strings with helpers for formatting, searching, counting lines, masking, hashing and
 * reading numbers. Most methods depend only on their arguments and accept null where the parameter
 * is nullable. Two of them keep state between calls: the search without diacritics holds on to its
 * culture data, and the removal of tags reuses one builder under a lock. The right-to-left methods
 * of this class share the line delimiters defined here.
 */
using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Gloamcraft.Base;

public static partial class StringExtensions
{
    /// <summary>
    /// With "\r\n" in the list, Split consumes it as one break and leaves no "\r" at the end of a
    /// line. A lone "\r" doesn't break a line.
    /// </summary>
    public static readonly string[] NewLineDelimiters = ["\r\n", "\n"];

    /// <summary>
    /// Shared by all threads, so it may only be used while holding the lock on it.
    /// </summary>
    private static readonly StringBuilder StaticStringBuilder = new();

    private static CompareInfo? en_US_CultureCompare;

    // These methods use composite formatting with placeholders in braces, and format numbers by the current culture.

    public static string SwapPlaceholders(this string format, object? arg0) => string.Format(format, arg0);

    public static string SwapPlaceholders(this string format, object? arg0, object? arg1) => string.Format(format, arg0, arg1);

    public static string SwapPlaceholders(this string format, object? arg0, object? arg1, object? arg2) =>
        string.Format(format, arg0, arg1, arg2);

    public static string SwapPlaceholders(this string format, params object?[] args) => string.Format(format, args);

    public static bool IsNullOrWhiteSpace([System.Diagnostics.CodeAnalysis.NotNullWhen(false)] this string? value) =>
        string.IsNullOrWhiteSpace(value);

    /// <summary>Returns -1 when the text isn't found or one of the texts is null.</summary>
    public static int IndexOfIgnoreCaseAndDiacritics(this string? firstString, string? secondString)
    {
        if (firstString == null || secondString == null)
            return -1;
        // A fixed culture keeps the result independent of the current culture of the thread.
        en_US_CultureCompare ??= CultureInfo.GetCultureInfo("en-US").CompareInfo;
        // IgnoreNonSpace skips combining accents, so "cafe" is found in "Café". The index refers
        // to the first string, and the matched part can differ in length from the second one.
        return en_US_CultureCompare.IndexOf(firstString, secondString, CompareOptions.IgnoreCase | CompareOptions.IgnoreNonSpace);
    }

    public static bool EqualsIgnoreCase(this string? a, string? b) => string.Equals(a, b, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// Counts line breaks plus one, so "" has 1 line and "a\n" has 2. Only null gives 0.
    /// </summary>
    public static int NumberOfLines(this string? value) => value == null ? 0 : value.AsSpan().Count('\n') + 1;

    public static bool IsMultiline(this string? value) => value != null && value.Contains('\n');

    /// <summary>Returns the first lines. If the limit is 0 or less, the text stays the same.</summary>
    public static string TrimLines(this string? value, int maxNumberOfLines)
    {
        if (value == null)
            return "";
        var end = -1;
        for (var line = 0; line < maxNumberOfLines; line++)
        {
            // Each pass moves to the next line break. For "a\nb\nc" and a limit of 2, the end
            // becomes 1 and then 3, which leaves "a\nb" without its last break. A text with fewer
            // breaks than the limit is returned whole.
            end = value.IndexOf('\n', end + 1);
            if (end < 0)
                return value;
        }

        // The end is still -1 only if the loop didn't run, which means that the limit was 0 or
        // less.
        return end < 0 ? value : value[..end];
    }

    public static string? TrimIfNotNull(this string? value, string? resultIfNull = null) =>
        value == null ? resultIfNull : value.Trim();

    public static string ToPasswordString(this string? stringToConvert, bool showLastCharacter)
    {
        if (string.IsNullOrWhiteSpace(stringToConvert))
            return "";
        // The mask has the length of the text: "abc" becomes "**c" or "***". The check above
        // guarantees at least one character, so the length minus 1 can't be negative.
        return showLastCharacter
            ? new string('*', stringToConvert.Length - 1) + stringToConvert[^1]
            : new string('*', stringToConvert.Length);
    }

    /// <summary>Counts occurrences that don't overlap. The result for an empty pattern is 0.</summary>
    public static int CountStringOccurrences(this string? text, string pattern) =>
        text == null || pattern.Length == 0 ? 0 : text.AsSpan().Count(pattern);

    /// <summary>Removes everything from "&lt;" to the next "&gt;", or to the end when there is none.</summary>
    public static string RemoveHTMLTags(this string source)
    {
        lock (StaticStringBuilder)
        {
            // The builder still holds the result of the previous call.
            StaticStringBuilder.Clear();
            var inTag = false;
            foreach (var c in source)
            {
                if (c == '<')
                    inTag = true;
                else if (c == '>')
                    inTag = false;
                else if (!inTag)
                    StaticStringBuilder.Append(c);
            }

            return StaticStringBuilder.ToString();
        }
    }

    public static string ToMD5(this string source) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(source)));

    /// <summary>
    /// Gives the same 32 hexadecimal digits as ToMD5, but computes them with the caller's instance,
    /// which isn't disposed here.
    /// </summary>
    public static string GetMd5Hash(MD5 md5Hash, string input) =>
        Convert.ToHexStringLower(md5Hash.ComputeHash(Encoding.UTF8.GetBytes(input)));

    /// <summary>Returns false when a letter isn't lower-case. Ideographs have no case and count as not lower-case.</summary>
    public static bool IsLowerCase(this string? text)
    {
        // Null, empty texts and texts without letters pass, because only a letter can fail the
        // check.
        foreach (var c in text ?? "")
        {
            if (char.IsLetter(c) && !char.IsLower(c))
                return false;
        }
        return true;
    }

    public static bool Contains(this string source, string toCheck, StringComparison comparison) =>
        source.IndexOf(toCheck, comparison) >= 0;

    /// <summary>Reads a number without a sign, beginning at the index. The decimal separator can be "." or ",".</summary>
    public static float ParseFloat(this string input, int startIndex = 0)
    {
        if (input.Length == 0)
            throw new Exception("Input string cannot be empty");
        if (startIndex < 0 || startIndex >= input.Length)
            throw new IndexOutOfRangeException();
        var end = startIndex;
        var separator = -1;
        for (; end < input.Length; end++)
        {
            if (char.IsDigit(input[end]))
                continue;
            // A second separator ends the number like any other character, so "1.5.2" is read as
            // 1.5 and "12px" as 12.
            if (separator >= 0 || input[end] is not ('.' or ','))
                break;
            separator = end;
        }

        if (end == startIndex)
            throw new Exception($"No digits found in input string '{input}' at starting index {startIndex}");
        // The invariant culture accepts only "." as decimal separator, so "2,5" must become "2.5"
        // first. A separator without digits gets past the check above and makes float.Parse throw
        // a FormatException.
        return float.Parse(input[startIndex..end].Replace(',', '.'), NumberStyles.Float, CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Relies on the exceptions of ParseFloat, so a start index outside the text also gives false
    /// and 0 instead of throwing.
    /// </summary>
    public static bool TryParseFloat(this string input, out float result, int startIndex = 0)
    {
        try
        {
            result = ParseFloat(input, startIndex);
            return true;
        }
        catch (Exception)
        {
            result = 0f;
            return false;
        }
    }
}
