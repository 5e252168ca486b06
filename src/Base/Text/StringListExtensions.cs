using System.Text.RegularExpressions;

namespace Gloamcraft.Base;

/// <summary>
/// Searches in collections of texts. The matches are returned in their original order. The maximum number is not limited if it is
/// less than 1. For an empty search text, the result is null.
/// </summary>
public static class StringListExtensions
{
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

    /// <summary>Returns null when the pattern is invalid.</summary>
    public static List<string>? ThatMatch(
        this ICollection<string> collection, string? regexPattern, int maximumNumberOfElement = 0)
    {
        if (string.IsNullOrEmpty(regexPattern))
            return null;
        try
        {
            var pattern = new Regex(regexPattern);
            return collection.FilterByCriteria(pattern.IsMatch, maximumNumberOfElement);
        }
        catch (ArgumentException)
        {
            return null;
        }
    }
}
