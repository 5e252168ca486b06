/*
 * Extends the pool with a set of the objects on loan. Fetch adds to the set, and Release accepts
 * only objects that are in it, so foreign objects and second returns are rejected.
 */
namespace Gloamcraft.Base;

/// <summary>A pool that remembers the objects that were taken, so that all of them can be returned at once.</summary>
public class TrackingPool<ObjectType> : SimplePool<ObjectType>
    where ObjectType : notnull
{
    /// <summary>
    /// Uses default equality, so objects on loan at the same time must not equal each other.
    /// </summary>
    private readonly HashSet<ObjectType> activeItems = [];

    public TrackingPool()
    {
    }

    public TrackingPool(
        Func<ObjectType> factoryFunction, int initialCapacity = 0,
        Action<ObjectType>? releaseHandler = null, Action<ObjectType>? fetchHandler = null)
        : base(factoryFunction, initialCapacity, releaseHandler, fetchHandler)
    {
    }

    public HashSet<ObjectType> ActiveItems => activeItems;

    public override ObjectType Fetch()
    {
        var item = base.Fetch();
        activeItems.Add(item);
        return item;
    }

    public override void Release(ObjectType itemToStore)
    {
        // Checked before the base call, so a rejected object neither enters the pool nor reaches
        // the release handler.
        if (!activeItems.Remove(itemToStore))
            throw new ArgumentException("Returned object not created by pool");
        base.Release(itemToStore);
    }

    public void ReleaseAll()
    {
        // Calls the base method because this class's own Release would remove objects from the set
        // during the loop.
        foreach (var item in activeItems)
            base.Release(item);
        activeItems.Clear();
    }
}
