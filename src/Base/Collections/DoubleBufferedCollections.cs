namespace Gloamcraft.Base;

// While a consumer walks the primary collection, producers fill the secondary one; then the two swap.

public class DoubleBufferedHashSet<T>
{
    public HashSet<T> primary = [];
    public HashSet<T> secondary = [];

    public int Count => primary.Count + secondary.Count;

    public void Swap() => (primary, secondary) = (secondary, primary);

    public void RemoveFromBoth(T item)
    {
        primary.Remove(item);
        secondary.Remove(item);
    }

    /// <summary>Moves the secondary items into the primary set.</summary>
    public void Combine()
    {
        foreach (var item in secondary)
            primary.Add(item);
        secondary.Clear();
    }

    /// <summary>Takes the secondary items out of the primary set.</summary>
    public void Substract()
    {
        foreach (var item in secondary)
            primary.Remove(item);
        secondary.Clear();
    }

    public void Clear()
    {
        primary.Clear();
        secondary.Clear();
    }
}

public class DoubleBufferedList<T>
{
    public List<T> primary = [];
    public List<T> secondary = [];

    public int Count => primary.Count + secondary.Count;

    public void Swap() => (primary, secondary) = (secondary, primary);

    public void RemoveFromBoth(T item)
    {
        primary.Remove(item);
        secondary.Remove(item);
    }

    /// <summary>Moves the secondary items to the end of the primary list.</summary>
    public void Combine()
    {
        primary.AddRange(secondary);
        secondary.Clear();
    }

    public void Clear()
    {
        primary.Clear();
        secondary.Clear();
    }
}
