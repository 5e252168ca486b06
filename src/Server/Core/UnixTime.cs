namespace Gloamcraft.Server;

/// <summary>The server counts in milliseconds, and its moments since 1970. Days begin at 00:00 UTC.</summary>
internal static class UnixTime
{
    public const long Second = 1000, Minute = 60 * Second, Hour = 60 * Minute, Day = 24 * Hour, Week = 7 * Day;

    /// <summary>How far a client's idea of the time may be ahead.</summary>
    public const long ClockLeeway = 5 * Second;

    public static long StartOfDay(long moment) => moment - moment % Day;

    public static long StartOfNextDay(long moment) => StartOfDay(moment) + Day;

    /// <summary>Weeks begin on Monday; 1970 began on a Thursday.</summary>
    public static long StartOfWeek(long moment) => moment - (moment + 3 * Day) % Week;
}
