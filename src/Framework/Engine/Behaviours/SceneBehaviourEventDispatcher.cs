/*
 * Gives components their own event dispatcher and forwards subscriptions and dispatches to it. The
 * forwarding methods go through the EventDispatcher property, so whichever is called first creates
 * the dispatcher. Subclasses can supply another kind by overriding CreateEventDispatcher.
 */
namespace Gloamcraft.Framework;

/// <summary>A component that raises events. The dispatcher is created when it is first used.</summary>
public abstract class SceneBehaviourEventDispatcher : SceneBehaviourExtender, IEventDispatcher
{
    private EventDispatcher? eventDispatcher;

    public EventDispatcher EventDispatcher => eventDispatcher ??= CreateEventDispatcher();

    public virtual IEventDispatcher? ParentEventDispatcher => null;

    public virtual void Subscribe(EventType eventType, GenericEventListener handler) =>
        EventDispatcher.Subscribe(eventType, handler);

    public virtual void Subscribe(EventType eventType, Action handler) => EventDispatcher.Subscribe(eventType, handler);

    public virtual void Unsubscribe(EventType eventType, GenericEventListener handler) =>
        EventDispatcher.Unsubscribe(eventType, handler);

    public virtual void Unsubscribe(EventType eventType, Action handler) => EventDispatcher.Unsubscribe(eventType, handler);

    public virtual void Dispatch(EventType eventType) => EventDispatcher.Dispatch(eventType);

    public virtual void Dispatch(EventType eventType, EventArgs args) => EventDispatcher.Dispatch(eventType, args);

    protected virtual EventDispatcher CreateEventDispatcher() => new(this);

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        // Lets go of the dispatcher together with its listeners. Using the property after this
        // creates a new dispatcher without the earlier subscriptions.
        eventDispatcher = null;
    }
}
