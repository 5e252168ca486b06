/*
 * Searches the keys of a vocabulary by prefix, substring or regular expression. The throwing
 * methods call their safe counterparts and turn a null result into an exception, so the check of
 * the query stays in the safe ones. Null means that the query was unusable, while an empty list
 * means that no key fits.
 */
using System.Linq;
using System.Text.RegularExpressions;

namespace Gloamcraft.Framework;

/// <summary>
/// Finds keys. A positive limit restricts the number of results. For an invalid query the safe methods return nothing, and the
/// others throw.
/// </summary>
public static class VocabularyQueries
{
    extension(IVocabulary vocabulary)
    {
        public List<string> KeysThatBeginsWith(string? keyPrefix, int most = 0) =>
            vocabulary.SafeKeysThatBeginsWith(keyPrefix, most) ?? throw NothingToSearchFor();

        public List<string> KeysThatContain(string? searchedString, int most = 0) =>
            vocabulary.SafeKeysThatContain(searchedString, most) ?? throw NothingToSearchFor();

        public List<string> KeysThatMatch(Regex? regex, int most = 0) =>
            vocabulary.SafeKeysThatMatch(regex, most) ?? throw new ArgumentNullException(nameof(regex));

        public List<string>? SafeKeysThatBeginsWith(string? keyPrefix, int most = 0) => string.IsNullOrEmpty(keyPrefix)
            ? null
            : Find(vocabulary, key => key.StartsWith(keyPrefix, StringComparison.Ordinal), most);

        public List<string>? SafeKeysThatContain(string? searchedString, int most = 0) =>
            string.IsNullOrEmpty(searchedString) ? null : Find(vocabulary, key => key.Contains(searchedString), most);

        public List<string>? SafeKeysThatMatch(Regex? regex, int most = 0) =>
            regex == null ? null : Find(vocabulary, regex.IsMatch, most);

        // An invalid pattern gives null, like an empty one, because the Regex constructor throws
        // RegexParseException. The throwing overload can be called here, since the regex it gets
        // is never null.
        public List<string>? SafeKeysThatMatch(string? regexPattern, int most = 0)
        {
            try
            {
                return string.IsNullOrEmpty(regexPattern) ? null : vocabulary.KeysThatMatch(new Regex(regexPattern), most);
            }
            catch (RegexParseException)
            {
                return null;
            }
        }
    }

    /// <summary>
    /// Results keep the vocabulary's own order, so a limit of 5 gives the first five hits it
    /// enumerates, and 0 or less gives them all.
    /// </summary>
    private static List<string> Find(IVocabulary vocabulary, Func<string, bool> fits, int most) =>
        [.. vocabulary.Where(fits).Take(most > 0 ? most : int.MaxValue)];

    private static ArgumentException NothingToSearchFor() => new("Search string cannot be null or empty.");
}
