using System.Linq;
using System.Text.RegularExpressions;

namespace Gloamcraft.Playthrough;

/// <summary>Translates the English texts in steps, because the random player may switch to another language.</summary>
internal static class TranslationPattern
{
    private static readonly Dictionary<(LanguageInfo, string), Regex> Known = [];

    /// <summary>
    /// Returns a pattern for the text and its translation into the current language. "*" stands for any characters.
    /// </summary>
    public static Regex Of(string words)
    {
        var spoken = NLocalization.Instance.CurrentLanguage;
        if (Known.TryGetValue((spoken.LanguageInfo, words), out var known))
            return known;
        var english = NLocalization.Instance.DefaultLanguage;
        var pattern = AnyOf([words]);
        var translations =
            from key in english.Keys
            where words != "*" && spoken[key] is { } text && text != english[key] && pattern.IsMatch(OneLine(english[key]!))
            select OneLine(spoken[key]!);
        return Known[(spoken.LanguageInfo, words)] = AnyOf(translations.Prepend(words));
    }

    private static string OneLine(string text) => text.ReplaceLineEndings(" ");

    private static Regex AnyOf(IEnumerable<string> phrases) => new(
        $"^(?=.)({string.Join('|', phrases.Select(phrase => Regex.Escape(phrase).Replace(@"\*", ".*")))})$",
        RegexOptions.IgnoreCase | RegexOptions.CultureInvariant);
}
