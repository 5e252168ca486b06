namespace Gloamcraft.Base;

public delegate void GenericEventListener(EventArgs args);

/// <summary>Raises events. After its own handlers an event bubbles to the parent, up to the end of the chain.</summary>
public interface IEventDispatcher
{
    void Subscribe(EventType eventType, GenericEventListener handler);
    void Subscribe(EventType eventType, Action handler);
    void Unsubscribe(EventType eventType, GenericEventListener handler);
    void Unsubscribe(EventType eventType, Action handler);
    void Dispatch(EventType eventType);
    void Dispatch(EventType eventType, EventArgs args);

    IEventDispatcher? ParentEventDispatcher { get; }
}
