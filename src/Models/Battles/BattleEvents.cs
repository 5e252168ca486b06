namespace Gloamcraft.Models;

/// <summary>Raised by the battle master.</summary>
public static class BattleEvents
{
    /// <summary>Comes while the simulator is still being built: the master does not hold it yet.</summary>
    public static readonly EventType BattleInitialized = EventManager.CreateEventType();

    /// <summary>With the first tick.</summary>
    public static readonly EventType BattleStarted = EventManager.CreateEventType();

    /// <summary>Carries <see cref="BattleEndArgs"/>.</summary>
    public static readonly EventType BattleEnded = EventManager.CreateEventType();

    /// <summary>A side has sent an emote.</summary>
    public static readonly EventType BattleChatReceived = EventManager.CreateEventType();
}
