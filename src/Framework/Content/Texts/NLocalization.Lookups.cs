using System.Globalization;
using System.Linq;
using System.Runtime.CompilerServices;

namespace Gloamcraft.Framework;

/// <summary>
/// Remembers for each text by which key and parameters it was looked up. So every label can look its text up again after a change
/// of the language. Texts that were combined from several lookups must be combined again by their owner.
/// </summary>
public partial class NLocalization
{
    private static readonly ConditionalWeakTable<string, Lookup> Lookups = [];

    /// <summary>
    /// Looks a text up again in the current language. Returns null when the text didn't come from the vocabulary.
    /// </summary>
    public static string? GetAgain(string? text) =>
        text != null && Lookups.TryGetValue(text, out var lookup) ? lookup.Repeat() : null;

    private static string Remember(string text, string key, IReadOnlyList<string>? parameters, bool addColon)
    {
        if (text != "" && !Lookups.TryGetValue(text, out _))
            Lookups.TryAdd(text, new Lookup(key, parameters, addColon, Numbers.NumberFormat));
        return text;
    }

    private sealed record Lookup(string Key, IReadOnlyList<string>? Parameters, bool AddColon, NumberFormatInfo WrittenIn)
    {
        public string Repeat() =>
            Get(Key, Parameters?.Select(InPresentLanguage).ToList(), addColon: AddColon);

        private string InPresentLanguage(string parameter) =>
            GetAgain(parameter) ?? NumberTexts.Rewrite(parameter, WrittenIn, Numbers.NumberFormat) ?? parameter;
    }
}
