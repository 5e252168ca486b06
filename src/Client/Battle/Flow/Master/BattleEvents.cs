namespace Gloamcraft.Client;

/// <summary>Raised by the battle master.</summary>
public static class BattleEvents
{
    public static readonly EventType BattleInitialized = EventManager.CreateEventType();
    public static readonly EventType BattleStarted = EventManager.CreateEventType();
    public static readonly EventType BattleEnded = EventManager.CreateEventType();
}
