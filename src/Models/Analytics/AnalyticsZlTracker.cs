namespace Gloamcraft.Models;

/// <summary>The game's own events. Their ids and keys, misspelt ones too, are what the analytics server reads.</summary>
public abstract partial class AnalyticsZlTracker : VorhaleAnalyticsTrackerBase
{
    public const int GameEventType = 20;
    public const int PerformanceEventType = 21;
    public const int NetworkEventType = 22;

    /// <summary>While it is off, only offers, purchases, calls for support and the state of push messages are reported.</summary>
    public static bool AnalyticsEnabled { get; set; } = true;

    private static void TrackGameEvent(int eventId, params ReadOnlySpan<EventParam> pairs) =>
        TrackIfEnabled(eventId, GameEventType, pairs);

    private static void TrackIfEnabled(int eventId, int eventType, params ReadOnlySpan<EventParam> pairs)
    {
        if (AnalyticsEnabled)
            Track(eventId, eventType, pairs);
    }
}
