/*
 * Collects small, independent text helpers: searching and editing a StringBuilder, filtering
 * collections of strings, cached number texts, character tests and Base64 conversion. Apart from
 * the number cache, they keep no state between calls.
 */
using System.Globalization;
using System.Linq;
using System.Text;
using System.Text.RegularExpressions;

namespace Gloamcraft.Base;

public static class StringBuilderExtensions
{
    public static int IndexOf(this StringBuilder builder, char c)
    {
        for (var i = 0; i < builder.Length; i++)
        {
            if (builder[i] == c)
                return i;
        }
        return -1;
    }

    public static string Substring(this StringBuilder builder, int startIndex, int length) =>
        builder.ToString(startIndex, length);

    public static string Substring(this StringBuilder builder, int startIndex) =>
        builder.ToString(startIndex, builder.Length - startIndex);

    /// <summary>
    /// Changes the given builder itself and returns it for chaining. With "a-b-c", replacing "-" by
    /// "+" gives "a+b-c". A null builder, an empty old value or one that isn't found leaves
    /// everything as it was.
    /// </summary>
    [return: System.Diagnostics.CodeAnalysis.NotNullIfNotNull(nameof(builder))]
    public static StringBuilder? ReplaceFirstOccurence(this StringBuilder? builder, string oldValue, string newValue)
    {
        var index = builder == null || oldValue.Length == 0 ? -1 : builder.ToString().IndexOf(oldValue, StringComparison.Ordinal);
        return index < 0 ? builder : builder!.Remove(index, oldValue.Length).Insert(index, newValue);
    }
}

/// <summary>Each gives the matching texts in order, at most so many (below 1: all), and nothing for an empty criterion.</summary>
public static class StringListExtensions
{
    /// <summary>
    /// Compares by the rules of the current culture, unlike StringsContaining, which compares
    /// ordinally.
    /// </summary>
    public static List<string>? BeginsWith(this ICollection<string> collection, string? prefix, int maximumNumberOfElement = 0) =>
        string.IsNullOrEmpty(prefix)
            ? null
            : collection.FilterByCriteria(
                text => text.StartsWith(prefix, StringComparison.CurrentCulture), maximumNumberOfElement);

    public static List<string>? StringsContaining(
        this ICollection<string> collection, string? searchedString, int maximumNumberOfElement = 0) =>
        string.IsNullOrEmpty(searchedString)
            ? null
            : collection.FilterByCriteria(text => text.Contains(searchedString), maximumNumberOfElement);

    /// <summary>Nothing for an invalid pattern either.</summary>
    public static List<string>? ThatMatch(
        this ICollection<string> collection, string? regexPattern, int maximumNumberOfElement = 0)
    {
        if (string.IsNullOrEmpty(regexPattern))
            return null;
        try
        {
            // The constructor throws an ArgumentException for an invalid pattern, which is why it
            // stands inside the try block. The pattern may match anywhere in a text unless it has
            // anchors.
            var pattern = new Regex(regexPattern);
            return collection.FilterByCriteria(pattern.IsMatch, maximumNumberOfElement);
        }
        catch (ArgumentException)
        {
            return null;
        }
    }
}

/// <summary>Whole numbers as texts that are made once, for counters that show every frame.</summary>
public static class ToStringExtensions
{
    /// <summary>
    /// The limit is inclusive, so the shared array has 201 entries and each index equals its
    /// number.
    /// </summary>
    public const int MaxInternedString = 200;

    private static readonly string[] cache =
        [.. Enumerable.Range(0, MaxInternedString + 1).Select(value => value.ToString(CultureInfo.InvariantCulture))];

    /// <summary>
    /// Each thread has its own dictionary, so no lock is needed. A field initializer would run for
    /// one thread only, so ToStringLookup creates the dictionary on first use.
    /// </summary>
    [ThreadStatic] private static Dictionary<int, string>? justInTimeCache;

    public static string ToStringLookup(this int value)
    {
        if (value is >= 0 and <= MaxInternedString)
            return cache[value];
        // Negative numbers and those from 201 on come here. Entries are never removed, so the
        // dictionary grows with each distinct value.
        justInTimeCache ??= [];
        if (!justInTimeCache.TryGetValue(value, out var text))
            justInTimeCache[value] = text = value.ToString(CultureInfo.InvariantCulture);
        return text;
    }
}

public static class CharacterExtensions
{
    public static bool IsNewLine(this char c) => c is '\n' or '\r';

    /// <summary>
    /// Accepts decimal digits of other scripts too, such as U+0663, so subtracting '0' doesn't
    /// always give the digit's value.
    /// </summary>
    public static bool IsDigit(this char c) => char.IsDigit(c);
}

public static class EncodingTools
{
    public static string StringToBase64(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));

    /// <summary>
    /// Bytes that aren't valid UTF-8 decode to the replacement character U+FFFD, so this suits
    /// encoded text but not arbitrary binary data.
    /// </summary>
    public static string Base64ToString(string base64String) => Encoding.UTF8.GetString(Convert.FromBase64String(base64String));
}
