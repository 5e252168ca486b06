namespace Gloamcraft.Base;

/// <summary>Remembers the event subscriptions of an owner, so that one call can remove all of them.</summary>
public class SafeSubscriber : NDelegateSafeSubscriber
{
    [ThreadStatic] private static SimplePool<SafeSubscriber>? pool;

    private Dictionary<IEventDispatcher, List<Subscription>>? subscriptions;

    /// <summary>The current thread's pool. A subscriber may only be returned after <see cref="UnsubscribeAll"/>.</summary>
    public static SimplePool<SafeSubscriber> Pool => pool ??= new(() => new SafeSubscriber(), 1);

    public void SafeSubscribe(IEventDispatcher dispatcher, EventType eventType, GenericEventListener handler)
    {
        dispatcher.Subscribe(eventType, handler);
        Store(dispatcher, new(eventType, handler, null));
    }

    public void SafeSubscribe(IEventDispatcher dispatcher, EventType eventType, Action handler)
    {
        dispatcher.Subscribe(eventType, handler);
        Store(dispatcher, new(eventType, null, handler));
    }

    public override void UnsubscribeAll()
    {
        base.UnsubscribeAll();
        if (subscriptions is not { } all)
            return;
        foreach (var (dispatcher, records) in all)
        {
            foreach (var record in records)
                record.Unsubscribe(dispatcher);
            TemporaryLists.Release(records);
        }
        TemporaryDictionaries.Release(all);
        subscriptions = null;
    }

    private void Store(IEventDispatcher dispatcher, Subscription record)
    {
        subscriptions ??= TemporaryDictionaries.Fetch<IEventDispatcher, List<Subscription>>();
        if (!subscriptions.TryGetValue(dispatcher, out var records))
            subscriptions[dispatcher] = records = TemporaryLists.Fetch<Subscription>();
        records.Add(record);
    }

    /// <summary>Exactly one of the two handlers is not null.</summary>
    private readonly record struct Subscription(EventType Type, GenericEventListener? HandlerWithArgs, Action? HandlerWithoutArgs)
    {
        public void Unsubscribe(IEventDispatcher dispatcher)
        {
            if (HandlerWithArgs != null)
                dispatcher.Unsubscribe(Type, HandlerWithArgs);
            if (HandlerWithoutArgs != null)
                dispatcher.Unsubscribe(Type, HandlerWithoutArgs);
        }
    }
}
