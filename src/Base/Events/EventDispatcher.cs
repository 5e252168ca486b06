namespace Gloamcraft.Base;

/// <summary>
/// Stores handlers by event type. To save memory, it uses no dictionary for a single event type and no set for a single handler.
/// Dictionaries and sets come from a pool and are returned when they are empty.
/// </summary>
public class EventDispatcher : IEventDispatcher
{
    private readonly IEventDispatcher? owner;
    private readonly IEventDispatcher target;

    // A type has either one delegate or a set of delegates.
    private Dictionary<EventType, object>? eventDictionary;
    private EventType? singleSubscribeType;
    private object? singleSubscribeHandlers;

    public EventDispatcher(IEventDispatcher? owner = null)
    {
        this.owner = owner;
        target = owner ?? this;
    }

    public virtual IEventDispatcher? ParentEventDispatcher => owner?.ParentEventDispatcher;

    public virtual void Subscribe(EventType eventType, GenericEventListener handler) => SubscribeImpl(eventType, handler);

    public virtual void Subscribe(EventType eventType, Action handler) => SubscribeImpl(eventType, handler);

    public void Unsubscribe(EventType eventType, GenericEventListener handler) => UnsubscribeImpl(eventType, handler);

    public void Unsubscribe(EventType eventType, Action handler) => UnsubscribeImpl(eventType, handler);

    public virtual void Dispatch(EventType eventType) => Dispatch(eventType, new EventArgs(target, true, true));

    public virtual void Dispatch(EventType eventType, EventArgs args)
    {
        if (eventType == null)
        {
            EngineLog.Warning("Can't dispatch event with null eventType.");
            return;
        }
        args.CurrentTarget = target;
        InvokeHandlers(HandlersOf(eventType), args);
        if (args.Bubbles && !args.Consumed)
            target.ParentEventDispatcher?.Dispatch(eventType, args);
    }

    protected virtual object AddToHandlers(object? oldHandlers, Delegate newHandler)
    {
        if (oldHandlers is not HashSet<Delegate> set)
        {
            if (oldHandlers == null)
                return newHandler;
            set = TemporaryHashSets.Fetch<Delegate>();
            set.Add((Delegate)oldHandlers);
        }
        set.Add(newHandler);
        return set;
    }

    protected virtual object? RemoveFromHandlers(object oldHandlers, Delegate handler)
    {
        if (oldHandlers is not HashSet<Delegate> set)
            return oldHandlers.Equals(handler) ? null : oldHandlers;
        set.Remove(handler);
        if (set.Count > 0)
            return set;
        TemporaryHashSets.Release(set);
        return null;
    }

    protected virtual void UnsubscribeImpl(EventType eventType, Delegate handler)
    {
        if (eventType == null || handler == null)
        {
            EngineLog.Info("Unsubscribing with irregular (null) arguments.");
            return;
        }
        if (singleSubscribeType != null)
        {
            if (singleSubscribeType != eventType)
                return;
            singleSubscribeHandlers = RemoveFromHandlers(singleSubscribeHandlers!, handler);
            if (singleSubscribeHandlers == null)
                singleSubscribeType = null;
        }
        else if (eventDictionary != null && eventDictionary.TryGetValue(eventType, out var handlers))
        {
            RemoveFromMap(eventDictionary, eventType, handlers, handler);
        }
    }

    protected virtual void InvokeHandler(object handler, EventArgs args)
    {
        try
        {
            if (handler is GenericEventListener withArgs)
                withArgs(args);
            else if (handler is Action withoutArgs)
                withoutArgs();
            else
                EngineLog.Error("Found subscribed handler is none of supported data types.");
        }
        catch (Exception e)
        {
            NLog.FatalError("Exception caught while executing an EventDispatcher handler", e);
        }
    }

    private void SubscribeImpl(EventType eventType, Delegate handler)
    {
        if (eventType == null || handler == null)
        {
            EngineLog.Warning("Subscribing with irregular (null) arguments.");
            return;
        }
        if (eventDictionary != null)
        {
            eventDictionary[eventType] = AddToHandlers(eventDictionary.GetValueOrDefault(eventType), handler);
        }
        else if (singleSubscribeType == null || singleSubscribeType == eventType)
        {
            singleSubscribeType = eventType;
            singleSubscribeHandlers = AddToHandlers(singleSubscribeHandlers, handler);
        }
        else
        {
            eventDictionary = TemporaryDictionaries.Fetch<EventType, object>();
            eventDictionary[singleSubscribeType] = singleSubscribeHandlers!;
            eventDictionary[eventType] = AddToHandlers(null, handler);
            singleSubscribeType = null;
            singleSubscribeHandlers = null;
        }
    }

    private void RemoveFromMap(Dictionary<EventType, object> map, EventType eventType, object handlers, Delegate handler)
    {
        if (RemoveFromHandlers(handlers, handler) is { } remaining)
        {
            map[eventType] = remaining;
            return;
        }
        map.Remove(eventType);
        if (map.Count > 0)
            return;
        TemporaryDictionaries.Release(map);
        eventDictionary = null;
    }

    private object? HandlersOf(EventType eventType) =>
        singleSubscribeType == eventType ? singleSubscribeHandlers : eventDictionary?.GetValueOrDefault(eventType);

    private void InvokeHandlers(object? handlers, EventArgs args)
    {
        if (handlers is not HashSet<Delegate> set)
        {
            if (handlers != null)
                InvokeHandler(handlers, args);
            return;
        }
        // The loop runs over a copy, so changes by the handlers take effect at the next dispatch.
        var copy = TemporaryLists.Fetch<Delegate>();
        copy.AddRange(set);
        for (var i = 0; i < copy.Count; i++)
            InvokeHandler(copy[i], args);
        TemporaryLists.Release(copy);
    }
}
