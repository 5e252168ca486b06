namespace Gloamcraft.Base;

/// <summary>Creates a value when its key is first read, and keeps it.</summary>
public class LookupFactory<TKey, TValue>(Func<TValue>? customInstantiator = null)
    where TKey : notnull
{
    private readonly Dictionary<TKey, TValue> lookupDictionary = [];

    public TValue this[TKey key]
    {
        get
        {
            if (!lookupDictionary.TryGetValue(key, out var value))
            {
                lookupDictionary[key] = value = customInstantiator != null
                    ? customInstantiator()
                    : Activator.CreateInstance<TValue>();
            }

            return value;
        }
    }

    public Dictionary<TKey, TValue>.Enumerator GetEnumerator() => lookupDictionary.GetEnumerator();
}
