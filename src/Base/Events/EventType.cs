using System.Threading;

namespace Gloamcraft.Base;

/// <summary>Identifies a kind of event. Types are compared by reference and not by name.</summary>
public abstract class EventType
{
    private static int lastID;

    private protected EventType(string? eventName)
    {
        ID = Interlocked.Increment(ref lastID);
        EventName = eventName;
    }

    public int ID { get; }

    /// <summary>The name is only used in messages.</summary>
    public string? EventName { get; }

    public override int GetHashCode() => ID;

    public override bool Equals(object? obj) => ReferenceEquals(this, obj);

    public override string ToString() => EventName ?? ID.ToString();
}

public static class EventManager
{
    public static EventType CreateEventType(string? eventName = null) => new ConcreteEventType(eventName);

    private sealed class ConcreteEventType(string? eventName) : EventType(eventName);
}
