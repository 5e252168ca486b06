namespace Gloamcraft.Base;

/// <summary>
/// A pool of objects. The object that was returned last is reused first. Each pool may only be used on one thread.
/// </summary>
public class BasePool<ObjectType> : IPool, IPool<ObjectType>
    where ObjectType : notnull
{
    private readonly Stack<ObjectType> cachedItems = new();
    private readonly Func<ObjectType>? factoryFunction;

    public BasePool()
    {
    }

    public BasePool(Func<ObjectType> factoryFunction, int initialCapacity = 0)
    {
        this.factoryFunction = factoryFunction
            ?? throw new ArgumentNullException(nameof(factoryFunction), "Factory function cannot be null");
        FillWithItems(initialCapacity);
    }

    /// <summary>The number of unused objects in the pool.</summary>
    public int Count => cachedItems.Count;

    public Stack<ObjectType> CachedItems => cachedItems;

    public virtual ObjectType Fetch() => cachedItems.TryPop(out var item) ? item : Make();

    public virtual void Release(ObjectType itemToStore)
    {
        if (itemToStore == null)
            throw new ArgumentNullException(nameof(itemToStore), "Item to return cannot be null.");
        cachedItems.Push(itemToStore);
    }

    object IPool.Fetch() => Fetch();

    void IPool.Release(object itemToStore) => Release((ObjectType)itemToStore);

    public void FillWithItems(int count)
    {
        for (var i = 0; i < count; i++)
            cachedItems.Push(Make());
    }

    /// <summary>
    /// Calls the action for the top <paramref name="count"/> unused objects, beginning with the lowest of them.
    /// </summary>
    public void ProcessPoolItems(Action<ObjectType> action, int count = int.MaxValue)
    {
        var items = TemporaryStacks.Fetch<ObjectType>();
        while (items.Count < count && cachedItems.TryPop(out var item))
            items.Push(item);
        while (items.TryPop(out var item))
        {
            try
            {
                action(item);
            }
            catch (Exception e)
            {
                NLog.FatalError(e);
            }
            cachedItems.Push(item);
        }
        TemporaryStacks.Release(items);
    }

    public void Clear() => cachedItems.Clear();

    private ObjectType Make() =>
        factoryFunction != null
            ? factoryFunction()
            : throw new InvalidOperationException("The pool is empty and has no factory.");
}
