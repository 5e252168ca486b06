/*
 * Checks how SessionServerClock estimates the server time from request round trips. The test
 * replaces the static EngineAccess.UtcNow with a variable, so send and receive times are exact;
 * NoteRequest marks the sending and Update the answer.
 */
namespace Gloamcraft.Framework.Tests;

public class ServerClockTests
{
    [Fact]
    public void Shorter_round_trips_improve_the_estimated_clock_offset()
    {
        long now = 0;
        var before = EngineAccess.UtcNow;
        EngineAccess.UtcNow = () => DateTime.UnixEpoch.AddMilliseconds(now);
        try
        {
            var clock = new SessionServerClock(new Session(), new SessionSettings { TimeMarginMultiplier = 1.5f });
            // Without a measurement the offset is 0, so the clock shows local time.
            Assert.False(clock.DesiredAccuracyAchieved);
            Assert.True(clock.RequiredAccuracyAchieved);
            Assert.Equal(now, (long)clock.CurrentTime);

            void Measure(long sent, long received, long serverTime)
            {
                now = sent;
                clock.NoteRequest();
                now = received;
                clock.Update(serverTime);
            }

            Measure(1000, 1200, 5000);
            // The server time is matched with the middle of the round trip: 5000 - (1000 + 1200) /
            // 2 = 3900, with an accuracy of 200.
            Assert.Equal((3900, 200), (clock.GetServerTime(0), clock.Accuracy));
            // The margin is at least 1.5 x 200 = 300, and a larger request such as 500 is kept.
            Assert.Equal((300, 500), (clock.GetMargin(50), clock.GetMargin(500)));
            Measure(2000, 2100, 6000);
            // The shorter trip of 100 replaces the estimate: 6000 - 2050 = 3950.
            Assert.Equal((3950, 100), (clock.GetServerTime(0), clock.Accuracy));
            Assert.Equal((-50, 2100 + 3950, 10), (clock.InverseMargin, (long)clock.CurrentTime, clock.GetTimeTo(2100 + 3960)));
        }
        finally
        {
            EngineAccess.UtcNow = before;
        }
    }
}
