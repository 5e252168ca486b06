using System.Linq;
using System.Runtime.CompilerServices;

namespace Gloamcraft.Framework;

/// <summary>
/// A text remembers how it was looked up. So every label can say the same in another language, whoever gave it its words;
/// only what was put together from several texts must be put together anew.
/// </summary>
public partial class NLocalization
{
    private static readonly ConditionalWeakTable<string, Lookup> Lookups = [];

    /// <summary>What the present language has for a text that was looked up in another; none for all other texts.</summary>
    public static string? GetAgain(string? text) =>
        text != null && Lookups.TryGetValue(text, out var lookup) ? lookup.Repeat() : null;

    private static string Remember(string text, string key, IReadOnlyList<string>? parameters, bool addColon)
    {
        if (text != "" && !Lookups.TryGetValue(text, out _))
            Lookups.TryAdd(text, new Lookup(key, parameters, addColon));
        return text;
    }

    private sealed record Lookup(string Key, IReadOnlyList<string>? Parameters, bool AddColon)
    {
        public string Repeat() =>
            Get(Key, Parameters?.Select(static text => GetAgain(text) ?? text).ToList(), addColon: AddColon);
    }
}
