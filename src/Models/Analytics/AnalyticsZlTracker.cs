namespace Gloamcraft.Models;

/// <summary>
/// The game's analytics events. The analytics server reads their ids and keys, so they must not change, even where they are
/// misspelt.
/// </summary>
public abstract partial class AnalyticsZlTracker : VorhaleAnalyticsTrackerBase
{
    public const int GameEventType = 20;
    public const int PerformanceEventType = 21;
    public const int NetworkEventType = 22;

    /// <summary>When false, only offers, purchases, support requests and the state of push notifications are reported.</summary>
    public static bool AnalyticsEnabled { get; set; } = true;

    private static void TrackGameEvent(int eventId, params ReadOnlySpan<EventParam> pairs) =>
        TrackIfEnabled(eventId, GameEventType, pairs);

    private static void TrackIfEnabled(int eventId, int eventType, params ReadOnlySpan<EventParam> pairs)
    {
        if (AnalyticsEnabled)
            Track(eventId, eventType, pairs);
    }
}
