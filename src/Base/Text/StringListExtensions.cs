using System.Text.RegularExpressions;

namespace Gloamcraft.Base;

/// <summary>Each gives the matching texts in order, at most so many (below 1: all), and nothing for an empty criterion.</summary>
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

    /// <summary>Nothing for an invalid pattern either.</summary>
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
