namespace Gloamcraft.Base;

/// <summary>A singleton that raises events.</summary>
public abstract class GenericSingletonEventDispatcher<T> : GenericSingletonEventDispatcher<T, T>
    where T : class;

/// <summary>A singleton that raises events and is accessed as an <typeparamref name="I"/>.</summary>
public abstract class GenericSingletonEventDispatcher<R, I> : GenericSingleton<R, I>, IEventDispatcher
    where R : class, I
    where I : class
{
    private IEventDispatcher? eventDispatcher;

    public IEventDispatcher EventDispatcher => eventDispatcher ??= new EventDispatcher(this);

    public EventArgs DefaultEventArgs => new(this, false, false);

    public virtual IEventDispatcher? ParentEventDispatcher => null;

    public virtual void Subscribe(EventType eventType, GenericEventListener handler) =>
        EventDispatcher.Subscribe(eventType, handler);

    public virtual void Subscribe(EventType eventType, Action handler) => EventDispatcher.Subscribe(eventType, handler);

    public virtual void Unsubscribe(EventType eventType, GenericEventListener handler) =>
        EventDispatcher.Unsubscribe(eventType, handler);

    public virtual void Unsubscribe(EventType eventType, Action handler) => EventDispatcher.Unsubscribe(eventType, handler);

    public virtual void Dispatch(EventType eventType) => EventDispatcher.Dispatch(eventType);

    public virtual void Dispatch(EventType eventType, EventArgs args) => EventDispatcher.Dispatch(eventType, args);

    /// <summary>Removes all subscriptions.</summary>
    public void ClearEventDispatcher() => eventDispatcher = null;
}
