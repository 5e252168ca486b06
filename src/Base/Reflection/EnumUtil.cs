using System.Collections.Concurrent;
using System.Linq;

namespace Gloamcraft.Base;

/// <summary>Provides the values of enumerations. All calls return the same array or list, which must not be changed.</summary>
public static class EnumUtil
{
    private static readonly ConcurrentDictionary<Type, Array> Mapping = new();

    public static Array GetValues(Type enumType) => Mapping.GetOrAdd(enumType, Enum.GetValues);

    public static List<T> GetValues<T>()
        where T : struct, Enum =>
        Cache<T>.Values;

    public static int GetCount<T>()
        where T : struct, Enum =>
        Cache<T>.Values.Count;

    public static int GetMaxValue<T>()
        where T : struct, Enum =>
        Cache<T>.MaxValue;

    /// <summary>Like <c>ToString</c>, but without an allocation for declared members.</summary>
    public static string NameOf<T>(T value)
        where T : struct, Enum =>
        Enum.GetName(value) ?? value.ToString();

    private static class Cache<T>
        where T : struct, Enum
    {
        public static readonly List<T> Values = [.. Enum.GetValues<T>()];
        public static readonly int MaxValue =
            Values.Select(value => (int)Convert.ToInt64(value)).DefaultIfEmpty(int.MinValue).Max();
    }
}
