using System.Collections;

namespace Gloamcraft.Base;

/// <summary>A pool that lends at most one object for each index. Objects are returned by their index.</summary>
public class IndexedPool<ObjectType> : BasePool<ObjectType>
    where ObjectType : notnull
{
    private readonly Dictionary<int, ObjectType> activeObjects = [];

    /// <summary>
    /// Initial objects are passed to the release handler with the index -1, so that they are in the same state as returned ones.
    /// </summary>
    public IndexedPool(
        Func<ObjectType> factoryFunction, int initialCapacity = 0,
        Action<ObjectType, int>? releaseHandler = null, Action<ObjectType, int>? fetchHandler = null)
        : base(factoryFunction, initialCapacity)
    {
        OnRelease = releaseHandler;
        OnFetch = fetchHandler;
        if (releaseHandler != null)
            ProcessPoolItems(item => releaseHandler(item, -1));
    }

    public event Action<ObjectType, int>? OnFetch;

    public event Action<ObjectType, int>? OnRelease;

    public ICollection ActiveObjects => activeObjects.Values;

    public ObjectType Fetch(int index, bool shouldActivate = false)
    {
        if (activeObjects.TryGetValue(index, out var item))
        {
            if (shouldActivate)
                OnFetch?.Invoke(item, index);
            return item;
        }
        item = Fetch();
        activeObjects[index] = item;
        OnFetch?.Invoke(item, index);
        return item;
    }

    public void Release(int index)
    {
        if (!activeObjects.TryGetValue(index, out var item))
            return;
        Release(item);
        OnRelease?.Invoke(item, index);
        activeObjects.Remove(index);
    }

    public bool IsActive(int index) => activeObjects.ContainsKey(index);

    public void ReleaseAll()
    {
        foreach (var (index, item) in activeObjects)
        {
            Release(item);
            OnRelease?.Invoke(item, index);
        }
        activeObjects.Clear();
    }
}
