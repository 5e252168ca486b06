namespace Gloamcraft.Base;

/// <summary>
/// A cache with a limited size. If a new value doesn't fit, the oldest ones are removed; reading a value doesn't change its age.
/// Several values can have the same key, and the oldest of them is found first.
/// </summary>
public class LimitedSizeDictionary<K, V>(float maxSize, Func<V, float>? sizeOfElement = null, Action<V>? releaseAction = null)
{
    private readonly LinkedList<(K Key, V Value)> list = new();
    private readonly float maxSize = maxSize;
    private float free = maxSize;

    /// <summary>Returns false when the value is larger than the whole cache. The caller then still owns it.</summary>
    public bool Put(K key, V value)
    {
        var size = SizeOf(value);
        if (size > maxSize)
            return false;
        while (free < size && list.First is { } oldest)
        {
            releaseAction?.Invoke(oldest.Value.Value);
            free += SizeOf(oldest.Value.Value);
            list.RemoveFirst();
        }
        // Rounding errors can leave the free space slightly smaller than it is.
        if (list.Count == 0)
            free = maxSize;
        free -= size;
        list.AddLast((key, value));
        return true;
    }

    public V? Get(K key) => Find(key) is { } node ? node.Value.Value : default;

    /// <summary>Removes the value and returns it without releasing it.</summary>
    public V? Remove(K key)
    {
        if (Find(key) is not { } node)
            return default;
        free += SizeOf(node.Value.Value);
        list.Remove(node);
        return node.Value.Value;
    }

    public void Clear()
    {
        free = maxSize;
        if (releaseAction != null)
        {
            foreach (var (_, value) in list)
                releaseAction(value);
        }
        list.Clear();
    }

    private float SizeOf(V value) => sizeOfElement?.Invoke(value) ?? 1f;

    private LinkedListNode<(K Key, V Value)>? Find(K key)
    {
        var node = list.First;
        while (node != null && !EqualityComparer<K>.Default.Equals(node.Value.Key, key))
            node = node.Next;
        return node;
    }
}
