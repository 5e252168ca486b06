namespace Gloamcraft.Battle;

/// <summary>Takes back the actions that the factories lent.</summary>
public static class CreepActionFactoryBase
{
    [ThreadStatic] private static Dictionary<Type, IPool>? mapping;

    internal static void Register<T>(SimplePool<T> pool) where T : ReusableCreepAction =>
        (mapping ??= new Dictionary<Type, IPool>())[typeof(T)] = pool;

    /// <summary>An action of a battle that moved here from another thread is just dropped.</summary>
    public static void Return(ReusableCreepAction action)
    {
        if (mapping != null && mapping.TryGetValue(action.GetType(), out var pool))
            pool.Release(action);
    }
}

/// <summary>Lends actions of one kind. What they hold beside their unit is left from their last use.</summary>
public static class CreepActionFactory<T> where T : ReusableCreepAction, new()
{
    [ThreadStatic] private static SimplePool<T>? pool;

    /// <summary>The unit's running action when it is of this kind, so that it keeps its state.</summary>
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
