using System.Linq;
using System.Text;
using System.Text.RegularExpressions;
using Gloamcraft.Platform;

namespace Gloamcraft.Game;

/// <summary>
/// Checks that each available language has all texts that exist in English, and that the font can display them.
/// </summary>
internal static partial class TranslationCheck
{
    public static IEnumerable<ContentFault> Faults()
    {
        var english = Lines(LocalizationSettings.DefaultEmbeddedPath).ToList();
        var originals = english.DistinctBy(line => line.Key).ToDictionary(line => line.Key, line => line.Text);
        foreach (var code in ServedFiles.Languages.Where(code => code != LanguageInfo.AmericanEnglish.Code))
        {
            var lines = Lines(ServedFiles.Translations + code).ToList();
            foreach (var line in english.ExceptBy(lines.Select(line => line.Key), line => line.Key))
                yield return line.Fault($"is missing in {ServedFiles.Translations}{code}.");
            foreach (var line in lines)
            {
                if (FaultOf(line.Text, originals.GetValueOrDefault(line.Key)) is { } fault)
                    yield return line.Fault(fault);
            }
        }
    }

    private static string? FaultOf(string text, string? original) =>
        original == null ? "is no key of the English texts."
        : text == "" && original != "" ? "has no text."
        : MarksOf(text) != MarksOf(original) ? $"has the marks '{MarksOf(text)}', English has '{MarksOf(original)}'."
        : (text + text.ToUpperInvariant()).FirstOrDefault(sign => sign != '\n' && !Font.IsBuiltIn(sign)) is > '\0' and var lacking
            ? $"has the character '{lacking}', which the font lacks."
        : null;

    /// <summary>The result is sorted, because languages may use the placeholders in a different order.</summary>
    private static string MarksOf(string text) =>
        string.Join(' ', Mark().Matches(text).Select(mark => mark.Value).Order(StringComparer.Ordinal));

    private static IEnumerable<Line> Lines(string folder) =>
        from file in Content.Files
        where file.IsBelow(folder + "/")
        from line in file.ReadText().Split('\n').Index()
        from entry in LocalizationFileParser.Parse(Encoding.UTF8.GetBytes(line.Item))
        select new Line(file.DisplayName, line.Index + 1, entry.Key, entry.Value);

    /// <summary>Matches icons, placeholders and markup, and single brackets that belong to none of these.</summary>
    [GeneratedRegex(@"\{\{\w+\}\}|\{[^{}]*\}|\[[^\[\]]*\]|[{}\[\]]")]
    private static partial Regex Mark();

    private sealed record Line(string File, int Number, string Key, string Text)
    {
        public ContentFault Fault(string what) => new(File, Number, $"'{Key}' {what}");
    }
}
