namespace Gloamcraft.Base;

/// <summary>The process clock. It begins with the time of day, and no correction of the system's clock moves it.</summary>
public static class NTime
{
    private static readonly DateTime AppStartTime;

    // The first use of any member, not of this field, is the start.
    static NTime() => AppStartTime = UtcNow;

    /// <summary>
    /// For people to read. It jumps when summer time begins or ends: a duration is a difference of <see cref="UtcNow"/>.
    /// </summary>
    public static DateTime Now => UtcNow.ToLocalTime();

    public static DateTime UtcNow => EngineAccess.UtcNow();

    /// <summary>Time since the clock was first used.</summary>
    public static TimeSpan TimeSinceStartup => UtcNow - AppStartTime;
}
