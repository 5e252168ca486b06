using System.Threading;

namespace Gloamcraft.Base;

/// <summary>What kind of event is raised. Two types of the same name are different events.</summary>
public abstract class EventType
{
    private static int lastID;

    private protected EventType(string? eventName)
    {
        ID = Interlocked.Increment(ref lastID);
        EventName = eventName;
    }

    public int ID { get; }

    /// <summary>A label only.</summary>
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
