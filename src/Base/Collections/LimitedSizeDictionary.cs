namespace Gloamcraft.Base;

/// <summary>
/// A cache with a size budget. What doesn't fit pushes the oldest entries out; reading doesn't make an entry younger. Two
/// entries under one key are both kept, the older is found first.
/// </summary>
public class LimitedSizeDictionary<K, V>(float maxSize, Func<V, float>? sizeOfElement = null, Action<V>? releaseAction = null)
{
    private readonly LinkedList<(K Key, V Value)> list = new();
    private readonly float maxSize = maxSize;
    private float free = maxSize;

    /// <summary>False when the value alone is larger than the budget; it then stays the caller's.</summary>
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
        // Sums of single precision can stay a little short of the whole budget.
        if (list.Count == 0)
            free = maxSize;
        free -= size;
        list.AddLast((key, value));
        return true;
    }

    public V? Get(K key) => Find(key) is { } node ? node.Value.Value : default;

    /// <summary>Hands the value back to the caller without releasing it.</summary>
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
