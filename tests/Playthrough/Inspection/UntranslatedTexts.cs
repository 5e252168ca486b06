using System.Linq;
using System.Text.RegularExpressions;

namespace Gloamcraft.Playthrough;

/// <summary>Finds English texts on a screen that should be in another language.</summary>
public static partial class UntranslatedTexts
{
    /// <summary>Texts with placeholders that have fewer other letters would match too many other texts.</summary>
    private const int FewestLetters = 4;

    private static IVocabulary? collectedFor;
    private static HashSet<string> phrases = [];
    private static List<Regex> patterns = [];

    public static IEnumerable<string> Find()
    {
        CollectTexts(NLocalization.Instance.CurrentLanguage);
        return
            from part in VisibleGui.Components()
            let words = VisibleGui.TextOf(part)
            // A player's name is not translated when the language changes.
            where words != UserModel.Instance.UserInfo.UserName
            where phrases.Contains(words) || words.Length > FewestLetters && patterns.Exists(pattern => pattern.IsMatch(words))
                || HasForeignNumber(words)
            select $"still English: {VisibleGui.NameOf(part)} \"{words}\"";
    }

    /// <summary>Finds "1,400" or "10.4" in languages that write "1.400" and "10,4".</summary>
    private static bool HasForeignNumber(string words) =>
        NLocalization.Numbers.NumberFormat.NumberDecimalSeparator != "." && EnglishNumber.IsMatch(words);

    /// <summary>
    /// Collects the English texts that have a different translation, and are not themselves a translation of another text.
    /// </summary>
    private static void CollectTexts(IVocabulary language)
    {
        if (collectedFor == language)
            return;
        collectedFor = language;
        var english = NLocalization.Instance.DefaultLanguage;
        var own = language.Select(key => Plain(language[key]!)).ToHashSet();
        var foreign = english.Keys.Where(key => language[key] is { Length: > 0 }).Select(key => Plain(english[key]!))
            .Where(text => text != "" && !own.Contains(text)).ToLookup(text => text.Contains('{'));
        phrases = [.. foreign[false]];
        patterns = [.. foreign[true].Distinct().Where(text => Place.Replace(text, "").Count(char.IsLetter) >= FewestLetters)
            .Select(text => new Regex($"^{string.Join(".+", Place.Split(text).Select(Regex.Escape))}$"))];
    }

    private static string Plain(string text) => VelkTools.StripAllTags(text)!.ReplaceLineEndings(" ").Trim();

    [GeneratedRegex(@"\d,\d{3}\b|\b\d+\.\d{1,2}\b")]
    private static partial Regex EnglishNumber { get; }

    [GeneratedRegex(@"\{+[^{}]*\}+")]
    private static partial Regex Place { get; }
}
