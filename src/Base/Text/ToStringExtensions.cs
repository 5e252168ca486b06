/*
 * Takes values from 0 to 200 from an array filled once, and others from a dictionary filled on
 * demand, so repeated values create no new strings.
 */
using System.Globalization;
using System.Linq;

namespace Gloamcraft.Base;

/// <summary>Caches the texts of integers, for counters that are updated in every frame.</summary>
public static class ToStringExtensions
{
    public const int MaxInternedString = 200;

    private static readonly string[] Cache =
        [.. Enumerable.Range(0, MaxInternedString + 1).Select(value => value.ToString(CultureInfo.InvariantCulture))];

    /// <summary>
    /// Each thread fills its own dictionary, so no lock is needed. Entries are never removed.
    /// </summary>
    [ThreadStatic] private static Dictionary<int, string>? justInTimeCache;

    public static string ToStringLookup(this int value)
    {
        if (value is >= 0 and <= MaxInternedString)
            return Cache[value];
        justInTimeCache ??= [];
        if (!justInTimeCache.TryGetValue(value, out var text))
            justInTimeCache[value] = text = value.ToString(CultureInfo.InvariantCulture);
        return text;
    }
}
