namespace Gloamcraft.Base;

/// <summary>The process clock.</summary>
public static class NTime
{
    private static readonly DateTime AppStartTime = UtcNow;

    public static DateTime Now => UtcNow.ToLocalTime();

    public static DateTime UtcNow => EngineAccess.UtcNow();

    /// <summary>Time since the clock was first used.</summary>
    public static TimeSpan TimeSinceStartup => UtcNow - AppStartTime;
}
