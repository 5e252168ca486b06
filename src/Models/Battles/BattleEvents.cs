namespace Gloamcraft.Models;

/// <summary>The events that the battle master raises.</summary>
public static class BattleEvents
{
    /// <summary>Raised while the simulator is still being created, before the master has a reference to it.</summary>
    public static readonly EventType BattleInitialized = EventManager.CreateEventType();

    /// <summary>Raised with the first tick.</summary>
    public static readonly EventType BattleStarted = EventManager.CreateEventType();

    /// <summary>The event arguments are <see cref="BattleEndArgs"/>.</summary>
    public static readonly EventType BattleEnded = EventManager.CreateEventType();

    /// <summary>Raised when a player has sent an emote.</summary>
    public static readonly EventType BattleChatReceived = EventManager.CreateEventType();
}
