/*
 * Converts between DateTime values and long counts of milliseconds since the Unix epoch, and
 * splits or rounds such counts with integer arithmetic. The DateTime overloads of the rounding
 * methods go through ToEpochTimestamp first, so hours and days begin at UTC boundaries, while
 * EpochToLocal returns local time.
 */
namespace Gloamcraft.Base;

/// <summary>Converts between calendar dates and milliseconds since 1970-01-01 00:00 UTC.</summary>
public static class TimeUtils
{
    public const int MilisecondsInSecond = 1000;
    public const int SecondsInMinute = 60;
    public const int MinutesInHour = 60;
    public const int HoursInDay = 24;
    public const int MilisecondsInMinute = MilisecondsInSecond * SecondsInMinute;
    public const int MilisecondsInHour = MilisecondsInMinute * MinutesInHour;
    /// <summary>
    /// This is 86,400,000, which fits an int. A product with 25 or more days doesn't, so one
    /// operand must then be a long.
    /// </summary>
    public const int MilisecondsInDay = MilisecondsInHour * HoursInDay;
    public const int SecondsInHour = SecondsInMinute * MinutesInHour;
    public const int SecondsInDay = SecondsInHour * HoursInDay;

    public static readonly DateTime EpochUtc = DateTime.UnixEpoch;

    public static DateTime EpochToLocal(long epochTimestamp) =>
        DateTimeOffset.FromUnixTimeMilliseconds(epochTimestamp).LocalDateTime;

    /// <summary>
    /// ToUniversalTime treats a DateTime of unspecified kind as local time. The cast drops
    /// fractions of a millisecond.
    /// </summary>
    public static long ToEpochTimestamp(DateTime dateTime) => (long)(dateTime.ToUniversalTime() - EpochUtc).TotalMilliseconds;

    public static TimeSpan TimeSpanBetweenEpochs(long endTimestamp, long startTimestamp) =>
        TimeSpan.FromTicks((endTimestamp - startTimestamp) * TimeSpan.TicksPerMillisecond);

    public static bool IsToday(DateTime dateTime) => IsSameDay(dateTime, NTime.Now);

    /// <summary>
    /// The dates are compared without a time zone conversion, so both arguments must use the same
    /// zone.
    /// </summary>
    public static bool IsSameDay(DateTime a, DateTime b) => a.Date == b.Date;

    /// <summary>
    /// Whole days are dropped: 90,000,000 ms are 25 hours, which gives 1.
    /// </summary>
    public static int HoursInTimestamp(long timestamp) => (int)(timestamp / MilisecondsInHour % HoursInDay);

    public static int MinutesInTimestamp(long timestamp) => (int)(timestamp / MilisecondsInMinute % MinutesInHour);

    public static long FloorToHour(long timestamp) => timestamp - timestamp % MilisecondsInHour;

    public static long FloorToHour(DateTime dateTime) => FloorToHour(ToEpochTimestamp(dateTime));

    /// <summary>Returns the start of the day in UTC.</summary>
    public static long FloorToDay(long timestamp) => timestamp - timestamp % MilisecondsInDay;

    public static long FloorToDay(DateTime dateTime) => FloorToDay(ToEpochTimestamp(dateTime));

    /// <summary>
    /// Halves go to the even neighbour, so 0.0625 s is 62.5 ms and gives 62.
    /// </summary>
    public static long ToMiliseconds(float seconds) => (long)Math.Round((double)(seconds * 1000f), MidpointRounding.ToEven);
}
