using System.Diagnostics.CodeAnalysis;

namespace Gloamcraft.Base;

public static class DictionaryExtensions
{
    public static bool IsNullOrEmpty<K, V>([NotNullWhen(false)] this IDictionary<K, V>? dictionary) =>
        dictionary is not { Count: > 0 };

    /// <summary>Returns the default value when the key or the dictionary is missing.</summary>
    public static V? GetValue<K, V>(this IDictionary<K, V>? dictionary, K key) =>
        dictionary != null && dictionary.TryGetValue(key, out var value) ? value : default;

    public static void AddOrOverwrite<K, V>(this IDictionary<K, V>? dictionary, K key, V value)
    {
        if (dictionary == null)
            NLog.FatalError("Cannot add to dictionary since it is null.");
        else
            dictionary[key] = value;
    }

    /// <summary>Collects the matching entries first, because the dictionary must not change during the enumeration.</summary>
    public static void RemoveAll<K, V>(this Dictionary<K, V> dictionary, Predicate<KeyValuePair<K, V>> shouldBeRemoved)
        where K : notnull
    {
        var keys = TemporaryLists.Fetch<K>();
        foreach (var pair in dictionary.Reusable())
        {
            if (shouldBeRemoved(pair))
                keys.Add(pair.Key);
        }
        foreach (var key in keys)
            dictionary.Remove(key);
        TemporaryLists.Release(keys);
    }

    /// <summary>Returns a pooled enumerator, which avoids an allocation. It can only be enumerated once.</summary>
    public static ReusableEnumerator<KeyValuePair<K, V>> Reusable<K, V>(this Dictionary<K, V> dictionary)
        where K : notnull
    {
        var walk = EnumeratorFactory<DictionaryEnumerator<K, V>>.Pool.Fetch();
        walk.Reuse(dictionary);
        return walk;
    }

    public sealed class DictionaryEnumerator<K, V> : ReusableEnumerator<KeyValuePair<K, V>>
        where K : notnull
    {
        private Dictionary<K, V>.Enumerator innerEnumerator;

        public override KeyValuePair<K, V> Current => innerEnumerator.Current;

        public void Reuse(Dictionary<K, V> dictionary)
        {
            innerEnumerator = dictionary.GetEnumerator();
            Reuse();
        }

        public override bool MoveNext() => innerEnumerator.MoveNext();

        public override void Reset()
        {
        }

        protected override bool MoveNextImplementation() => false;

        protected override void OnDispose()
        {
            innerEnumerator = default;
            EnumeratorFactory<DictionaryEnumerator<K, V>>.Pool.Release(this);
        }
    }
}
