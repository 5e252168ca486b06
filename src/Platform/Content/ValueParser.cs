/*
 * Turns a text into a boxed value of a type that is known only at run time. Find looks up the
 * parser of the type, and Make builds it on first use: strings are passed through, float, double
 * and enums have their own parsers, and other types use their IParsable implementation. The result
 * is cached, even the null for a type that can't be parsed, so the reflection isn't repeated.
 */
using System.Collections.Concurrent;
using System.Globalization;
using System.Linq;
using System.Reflection;

namespace Gloamcraft.Platform;

/// <summary>Parses simple values from short texts, independent of the system's language.</summary>
internal static class ValueParser
{
    private delegate bool Parser(string text, out object? value);

    private static readonly ConcurrentDictionary<Type, Parser?> Known = new();

    public static bool IsParsable(Type type) => Find(type) != null;

    public static bool TryParse(Type type, string text, out object? value)
    {
        value = null;
        return Find(type) is { } parser && parser(text, out value);
    }

    private static Parser? Find(Type type) => Known.GetOrAdd(type, static key => Make(key));

    private static Parser? Make(Type type)
    {
        if (type == typeof(string))
            return (string text, out object? value) => (value = text) != null;
        // Float and double must come before the interface test, because they implement IParsable
        // too, and that parser would accept thousands separators.
        if (type == typeof(float))
            return Number(static number => (float)number);
        if (type == typeof(double))
            return Number(static number => number);
        if (type.IsEnum)
            return Enumeration(type);
        if (!type.GetInterfaces().Any(face => face.IsGenericType && face.GetGenericTypeDefinition() == typeof(IParsable<>)))
            return null;
        var method = typeof(ValueParser).GetMethod(nameof(Parsable), BindingFlags.Static | BindingFlags.NonPublic)!;
        return (Parser)method.MakeGenericMethod(type).Invoke(null, null)!;
    }

    private static Parser Parsable<T>() where T : IParsable<T> => static (string text, out object? value) =>
    {
        var good = T.TryParse(text, CultureInfo.InvariantCulture, out var parsed);
        value = parsed;
        return good;
    };

    private static Parser Number(Func<double, object> convert) => (string text, out object? value) =>
    {
        // Thousands separators aren't allowed, because "0,5" would be read as 5.
        var good = double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number);
        // This also runs when parsing failed. The value is then a boxed 0 instead of null, so only
        // the result tells whether it counts.
        value = convert(number);
        return good;
    };

    /// <summary>
    /// Flags can be joined by a bar: "Left|Right" becomes "Left,Right", which Enum.TryParse
    /// combines.
    /// </summary>
    private static Parser Enumeration(Type type) => (string text, out object? value) =>
        Enum.TryParse(type, text.Replace('|', ','), ignoreCase: true, out value);
}
