/*
 * Checks rounding of times, a clock that ignores changes of the system clock, and comparison of
 * server times. SettableTime plays the system clock, so a test can move it at will.
 */
namespace Gloamcraft.Base.Tests;

public class TimeTests
{
    /// <summary>
    /// 0.0005f is slightly above 0.0005. As a double, the product with 1000 would be 0.50000002 and
    /// round to 1; the expected 0 needs the product rounded to float, which is exactly 0.5.
    /// </summary>
    [Theory]
    [InlineData(0.0025f, 2)]
    [InlineData(0.0035f, 4)]
    [InlineData(0.0015f, 2)]
    [InlineData(0.0005f, 0)]
    [InlineData(-0.0025f, -2)]
    public void Half_milliseconds_are_rounded_to_the_even_number(float seconds, long expected) =>
        Assert.Equal(expected, TimeUtils.ToMiliseconds(seconds));

    [Fact]
    public void Timestamps_are_rounded_toward_zero()
    {
        Assert.Equal(1999, TimeUtils.ToEpochTimestamp(TimeUtils.EpochUtc.AddMilliseconds(1999.9)));
        Assert.Equal(3_600_000, TimeUtils.FloorToHour(7_199_999));
        // Rounding down would give -3,600,000 here.
        Assert.Equal(0, TimeUtils.FloorToHour(-1));
        Assert.Equal(86_400_000, TimeUtils.FloorToDay(86_400_000));
        // 90,000,000 ms are 25 hours. The result is the hour within the day, as the minutes of 61
        // minutes are 1.
        Assert.Equal(1, TimeUtils.HoursInTimestamp(90_000_000));
        Assert.Equal(1, TimeUtils.MinutesInTimestamp(3_660_000));
        // Converted back to UTC so that the test doesn't depend on the machine's time zone.
        Assert.Equal(DateTime.UnixEpoch, TimeUtils.EpochToLocal(0).ToUniversalTime());
    }

    [Fact]
    public void MonotonicTime_ignores_changes_of_the_system_clock()
    {
        var wall = new SettableTime { Moment = new DateTimeOffset(2030, 1, 7, 9, 0, 0, TimeSpan.Zero) };
        var steady = new MonotonicTime(wall);
        wall.Moment += TimeSpan.FromDays(-1);
        var left = steady.GetUtcNow() - wall.Moment;
        // The steady clock keeps its start, so it is now a day ahead of the wall clock. The hour
        // of margin covers the real time that passes.
        Assert.InRange(left.TotalHours, 24, 25);
        System.Threading.Thread.Sleep(2);
        Assert.True(steady.GetUtcNow() - wall.Moment > left);
    }

    [Fact]
    public void Server_times_equal_only_server_times()
    {
        Assert.True(new ServerTime(5) + new ServerTime(7) == new ServerTime(12));
        Assert.True(new ServerTime(5).Equals((object)new ServerTime(5)));
        Assert.False(new ServerTime(5).Equals(5L));
        var clock = DefaultGameClock.Instance;
        // The clock may advance between its two readings, so the result can be below 60,000.
        // Integer division turns 0 to 60,000 into 0.
        Assert.Equal(0, clock.GetTimeTo(clock.CurrentTime + 60_000) / 60_001);
    }

    private sealed class SettableTime : TimeProvider
    {
        public DateTimeOffset Moment { get; set; }

        /// <summary>
        /// Only the wall time is replaced; the timestamps of TimeProvider still come from the
        /// system's Stopwatch and keep running.
        /// </summary>
        public override DateTimeOffset GetUtcNow() => Moment;
    }
}
