namespace Gloamcraft.Server;

/// <summary>Times in milliseconds since 1970, and durations in milliseconds. Days begin at 00:00 UTC.</summary>
internal static class UnixTime
{
    public const long Second = 1000, Minute = 60 * Second, Hour = 60 * Minute, Day = 24 * Hour, Week = 7 * Day;

    /// <summary>How far a client's clock may be ahead of the server's.</summary>
    public const long ClockLeeway = 5 * Second;

    public static long StartOfDay(long moment) => moment - moment % Day;

    public static long StartOfNextDay(long moment) => StartOfDay(moment) + Day;

    /// <summary>Returns the start of the week, which is Monday. The first of January 1970 was a Thursday.</summary>
    public static long StartOfWeek(long moment) => moment - (moment + 3 * Day) % Week;
}
