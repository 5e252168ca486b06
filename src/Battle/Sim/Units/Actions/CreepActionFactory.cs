namespace Gloamcraft.Battle;

/// <summary>Returns pooled actions to their pools.</summary>
public static class CreepActionFactoryBase
{
    [ThreadStatic] private static Dictionary<Type, IPool>? mapping;

    internal static void Register<T>(SimplePool<T> pool) where T : ReusableCreepAction =>
        (mapping ??= new Dictionary<Type, IPool>())[typeof(T)] = pool;

    /// <summary>If the battle has moved to another thread, the action is discarded.</summary>
    public static void Return(ReusableCreepAction action)
    {
        if (mapping != null && mapping.TryGetValue(action.GetType(), out var pool))
            pool.Release(action);
    }
}

/// <summary>
/// Takes actions of one type from a pool. A pooled action is only assigned to its unit; its other fields keep the values from
/// its last use.
/// </summary>
public static class CreepActionFactory<T> where T : ReusableCreepAction, new()
{
    [ThreadStatic] private static SimplePool<T>? pool;

    /// <summary>Returns the unit's current action if it has this type, so that the action keeps its state.</summary>
    public static T Create(Creep creep)
    {
        if (creep.CurrentAction is T running)
            return running;
        var action = Pool.Fetch();
        action.Creep = creep;
        return action;
    }

    private static SimplePool<T> Pool
    {
        get
        {
            if (pool != null)
                return pool;
            pool = new SimplePool<T>(() => new T(), 8);
            CreepActionFactoryBase.Register(pool);
            return pool;
        }
    }
}
