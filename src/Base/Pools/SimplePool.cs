namespace Gloamcraft.Base;

/// <summary>A pool with handlers that are called when an object is taken or returned.</summary>
public class SimplePool<ObjectType> : BasePool<ObjectType>
    where ObjectType : notnull
{
    public SimplePool()
    {
    }

    /// <summary>The handlers aren't called for the initial objects.</summary>
    public SimplePool(
        Func<ObjectType> factoryFunction, int initialCapacity = 0,
        Action<ObjectType>? releaseHandler = null, Action<ObjectType>? fetchHandler = null)
        : base(factoryFunction, initialCapacity)
    {
        OnRelease = releaseHandler;
        OnFetch = fetchHandler;
    }

    public event Action<ObjectType>? OnFetch;

    public event Action<ObjectType>? OnRelease;

    public override ObjectType Fetch()
    {
        var item = base.Fetch();
        OnFetch?.Invoke(item);
        return item;
    }

    public override void Release(ObjectType itemToStore)
    {
        base.Release(itemToStore);
        OnRelease?.Invoke(itemToStore);
    }
}
