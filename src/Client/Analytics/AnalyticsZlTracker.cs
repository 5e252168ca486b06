namespace Gloamcraft.Client;

/// <summary>The game's own events.</summary>
public abstract partial class AnalyticsZlTracker : VorhaleAnalyticsTrackerBase
{
    public const int GameEventType = 20;
    public const int PerformanceEventType = 21;
    public const int NetworkEventType = 22;

    /// <summary>How long something took.</summary>
    [Shell]
    public static void Timer(string name, float elapsedTime)
    {
    }

    [Shell] public static void ScreenChanged() => Track(6003, GameEventType);
}
