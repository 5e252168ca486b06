namespace Gloamcraft.Framework;

/// <summary>A component that is added to the scene object of a GUI component and extends it.</summary>
public abstract class Addon<T> : SceneBehaviourProxy
    where T : NComponent
{
    private NLazy<T?> myComponent;

    public T MyComponent
    {
        get
        {
            if (!myComponent.IsAssigned || !myComponent.Value.Alive())
                myComponent = GetComponent<T>() ?? throw new InvalidOperationException("Must have NComponent.");
            return myComponent.Value!;
        }
    }

    /// <summary>Whether the component exists. Unlike <see cref="MyComponent"/>, this never throws.</summary>
    public bool MyComponentExists
    {
        get
        {
            if (!myComponent.IsAssigned && this.Alive())
                myComponent = GetComponent<T>();
            return myComponent.Value.Alive();
        }
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        myComponent.ClearValue();
    }
}

/// <summary>An addon with its own events. They don't bubble, and are dropped when there is no subscriber.</summary>
public abstract class AddonEventDispatcher<T> : Addon<T>, IEventDispatcher
    where T : NComponent
{
    private EventDispatcher? eventDispatcher;

    public virtual IEventDispatcher? ParentEventDispatcher => null;

    public virtual void Subscribe(EventType eventType, GenericEventListener handler) =>
        (eventDispatcher ??= new EventDispatcher(this)).Subscribe(eventType, handler);

    public virtual void Subscribe(EventType eventType, Action handler) =>
        (eventDispatcher ??= new EventDispatcher(this)).Subscribe(eventType, handler);

    public virtual void Unsubscribe(EventType eventType, GenericEventListener handler) =>
        eventDispatcher?.Unsubscribe(eventType, handler);

    public virtual void Unsubscribe(EventType eventType, Action handler) => eventDispatcher?.Unsubscribe(eventType, handler);

    public virtual void Dispatch(EventType eventType) => eventDispatcher?.Dispatch(eventType);

    public virtual void Dispatch(EventType eventType, EventArgs args) => eventDispatcher?.Dispatch(eventType, args);

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        eventDispatcher = null;
    }
}
