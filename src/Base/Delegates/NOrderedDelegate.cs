/*
 * Adds typed subscription and dispatch to the base class, which keeps one plain delegate per order
 * number. Dispatch asks NextGroup for one group after another and runs each to its end before it
 * fetches the next. A change to the running group therefore waits for that group to finish, while
 * a change to a later group already counts in the same dispatch.
 */
namespace Gloamcraft.Base;

public interface INOrderedDelegate : INDelegate
{
    void Subscribe(int order, Action? handler);
}

public interface INOrderedDelegate<T> : INDelegate<T>
{
    void Subscribe(int order, Action<T>? handler);
}

/// <summary>A multicast delegate whose handlers run in ascending order of a number. The default is 0.</summary>
public class NOrderedDelegate : NOrderedDelegateBase, INOrderedDelegate
{
    public static NOrderedDelegate operator +(NOrderedDelegate? self, Action? handler)
    {
        self ??= new NOrderedDelegate();
        self.Subscribe(handler);
        return self;
    }

    public static NOrderedDelegate? operator -(NOrderedDelegate? self, Action? handler)
    {
        self?.Unsubscribe(handler);
        return self;
    }

    /// <summary>
    /// Throws if the handler is already subscribed with a different order.
    /// </summary>
    public virtual void Subscribe(int order, Action? handler) => SubscribeHandler(order, handler);

    public virtual void Subscribe(Action? handler) => SubscribeHandler(0, handler);

    public virtual void Unsubscribe(Action? handler) => UnsubscribeHandler(handler);

    public void Dispatch()
    {
        var index = -1;
        // A long lies below each possible int order, so a group with int.MinValue also runs.
        var order = long.MinValue;
        // With groups 0 and 10, a handler in group 0 that adds group 5 makes it run next. An added
        // group -5 waits for the next dispatch.
        while (NextGroup(ref index, ref order) is { } group)
            ((NDelegate)group).Dispatch();
    }

    /// <summary>
    /// Dispatch casts the groups to this type, so both must match.
    /// </summary>
    protected override NDelegateBase InstantiateNDelegate() => new NDelegate();
}

/// <summary>Like <see cref="NOrderedDelegate"/>, with one argument.</summary>
public class NOrderedDelegate<T> : NOrderedDelegateBase, INOrderedDelegate<T>
{
    public static NOrderedDelegate<T> operator +(NOrderedDelegate<T>? self, Action<T>? handler)
    {
        self ??= new NOrderedDelegate<T>();
        self.Subscribe(handler);
        return self;
    }

    public static NOrderedDelegate<T>? operator -(NOrderedDelegate<T>? self, Action<T>? handler)
    {
        self?.Unsubscribe(handler);
        return self;
    }

    public virtual void Subscribe(int order, Action<T>? handler) => SubscribeHandler(order, handler);

    public virtual void Subscribe(Action<T>? handler) => SubscribeHandler(0, handler);

    public virtual void Unsubscribe(Action<T>? handler) => UnsubscribeHandler(handler);

    public void Dispatch(T parameter)
    {
        var index = -1;
        var order = long.MinValue;
        while (NextGroup(ref index, ref order) is { } group)
            ((NDelegate<T>)group).Dispatch(parameter);
    }

    protected override NDelegateBase InstantiateNDelegate() => new NDelegate<T>();
}
