namespace Gloamcraft.Base;

/// <summary>
/// A pair of collections. A consumer enumerates the primary one while producers add to the secondary one. Then the two are
/// swapped.
/// </summary>
public abstract class DoubleBufferedCollection<TCollection, T>
    where TCollection : ICollection<T>, new()
{
    public TCollection primary = new();
    public TCollection secondary = new();

    public int Count => primary.Count + secondary.Count;

    public void Swap() => (primary, secondary) = (secondary, primary);

    public void RemoveFromBoth(T item)
    {
        primary.Remove(item);
        secondary.Remove(item);
    }

    public void Clear()
    {
        primary.Clear();
        secondary.Clear();
    }
}

public class DoubleBufferedHashSet<T> : DoubleBufferedCollection<HashSet<T>, T>
{
    /// <summary>Moves the secondary elements to the primary set.</summary>
    public void Combine()
    {
        foreach (var item in secondary)
            primary.Add(item);
        secondary.Clear();
    }

    /// <summary>Removes the secondary elements from the primary set.</summary>
    public void Substract()
    {
        foreach (var item in secondary)
            primary.Remove(item);
        secondary.Clear();
    }
}

public class DoubleBufferedList<T> : DoubleBufferedCollection<List<T>, T>
{
    /// <summary>Moves the secondary elements to the end of the primary list.</summary>
    public void Combine()
    {
        primary.AddRange(secondary);
        secondary.Clear();
    }
}
