using System.Collections.ObjectModel;

namespace Gloamcraft.Models;

/// <summary>A list from which models provide a read-only view.</summary>
public class ModelList<T> : List<T>
{
    public ModelList()
    {
    }

    public ModelList(IEnumerable<T> collection) : base(collection)
    {
    }

    public ModelList(int capacity) : base(capacity)
    {
    }

    public ReadOnlyCollection<T> ReadOnly => field ??= AsReadOnly();
}

public static class ModelListUtil
{
    public static ModelList<T> ToModelList<T>(this IEnumerable<T> items) => new(items);
}

public static class EmptyCollection<T>
{
    public static readonly ReadOnlyCollection<T> Instance = ReadOnlyCollection<T>.Empty;
}
