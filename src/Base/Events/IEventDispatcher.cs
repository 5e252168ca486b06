namespace Gloamcraft.Base;

public delegate void GenericEventListener(EventArgs args);

/// <summary>Raises events. An event is first raised on its own handlers and then on those of the parent dispatchers.</summary>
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
