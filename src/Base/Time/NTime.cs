namespace Gloamcraft.Base;

/// <summary>The clock of the process. It starts with the system's time and isn't affected by later changes of it.</summary>
public static class NTime
{
    private static readonly DateTime AppStartTime;

    // The static constructor makes sure that the start is the first use of any member of this class.
    static NTime() => AppStartTime = UtcNow;

    /// <summary>
    /// The local time for display. It jumps when daylight saving time begins or ends, so durations must be calculated with
    /// <see cref="UtcNow"/>.
    /// </summary>
    public static DateTime Now => UtcNow.ToLocalTime();

    public static DateTime UtcNow => EngineAccess.UtcNow();

    /// <summary>The time since this clock was first used.</summary>
    public static TimeSpan TimeSinceStartup => UtcNow - AppStartTime;
}
