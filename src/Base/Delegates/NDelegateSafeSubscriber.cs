/*
 * Records each handler under its source before subscribing it, so that UnsubscribeAll can later
 * walk the records and undo them. The records hold untyped delegates, which the interfaces can't
 * take back. Removal therefore goes through the internal methods of the two base classes, and
 * sources of other types are rejected up front. The dictionary and its lists come from pools and
 * return there in UnsubscribeAll, after which the object can be used again.
 */
namespace Gloamcraft.Base;

/// <summary>Remembers the subscriptions of an owner, so that one call can remove all of them.</summary>
public class NDelegateSafeSubscriber
{
    private const string UnknownDelegate =
        "Because of implementation, all INDelegates that are passed to NDelegateSafeSubscriber have to extend NDelegateBase "
        + "or NOrderedDelegateBase";

    private const string UnknownOrderedDelegate =
        "Because of implementation, all INOrderedDelegate that are passed to NDelegateSafeSubscriber have to extend "
        + "NOrderedDelegateBase";

    private Dictionary<object, List<Delegate>>? subscriptions;

    public void SafeSubscribe(INDelegate source, Action handler)
    {
        // A null source fails this test too, and throws the same exception.
        if (source is not (NDelegateBase or NOrderedDelegateBase))
            throw new InvalidOperationException(UnknownDelegate);
        StoreSubscription(source, handler);
        source.Subscribe(handler);
    }

    public void SafeSubscribe<T>(INDelegate<T> source, Action<T> handler)
    {
        if (source is not (NDelegateBase or NOrderedDelegateBase))
            throw new InvalidOperationException(UnknownDelegate);
        StoreSubscription(source, handler);
        source.Subscribe(handler);
    }

    public void SafeSubscribe(INOrderedDelegate source, int order, Action handler)
    {
        if (source is not NOrderedDelegateBase)
            throw new InvalidOperationException(UnknownOrderedDelegate);
        StoreSubscription(source, handler);
        source.Subscribe(order, handler);
    }

    public void SafeSubscribe<T>(INOrderedDelegate<T> source, int order, Action<T> handler)
    {
        if (source is not NOrderedDelegateBase)
            throw new InvalidOperationException(UnknownOrderedDelegate);
        StoreSubscription(source, handler);
        source.Subscribe(order, handler);
    }

    public virtual void UnsubscribeAll()
    {
        if (subscriptions is not { } all)
            return;
        // A handler recorded twice is removed by the first call, and the second call finds
        // nothing. If a source is dispatching at this moment, its removal waits until that
        // dispatch has ended.
        foreach (var (source, handlers) in all)
        {
            foreach (var handler in handlers)
                Unsubscribe(source, handler);
            TemporaryLists.Release(handlers);
        }
        TemporaryDictionaries.Release(all);
        subscriptions = null;
    }

    /// <summary>
    /// The source must extend one of the two base classes, because Unsubscribe casts it without a
    /// further check.
    /// </summary>
    protected void StoreSubscription(object source, Delegate handler)
    {
        subscriptions ??= TemporaryDictionaries.Fetch<object, List<Delegate>>();
        if (!subscriptions.TryGetValue(source, out var handlers))
            subscriptions[source] = handlers = TemporaryLists.Fetch<Delegate>();
        handlers.Add(handler);
    }

    private static void Unsubscribe(object source, Delegate handler)
    {
        if (source is NDelegateBase plain)
            plain.UnsubscribeHandler(handler);
        else
            ((NOrderedDelegateBase)source).UnsubscribeHandler(handler);
    }
}
