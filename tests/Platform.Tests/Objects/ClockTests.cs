/*
 * Tests how Clock derives game time, real time and pauses from the frame lengths that the stage is
 * given. Sleeper records the pause callbacks and the time seen by another thread meanwhile.
 */
using System.Threading;

namespace Gloamcraft.Platform.Tests;

public sealed class ClockTests : IDisposable
{
    private readonly Stage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Game_time_is_scaled_and_a_long_frame_counts_a_third_of_a_second()
    {
        stage.Step(0.1);
        Clock.Scale = 0.5f;
        stage.Step(2);
        // The frame of 2 s counts as 1/3 s and is then halved by the scale, which gives 1/6 s.
        // Unscaled and real time keep the full 2 s.
        Assert.Equal(0.1f + 1f / 6f, Clock.GameTime, 4);
        Assert.Equal(2f, Clock.UnscaledFrameTime);
        Assert.Equal(2.1, Clock.RealTime, 6);
        Assert.Equal(2, Clock.Frame);
        Clock.Scale = 0f;
        stage.Step(0.1);
        Assert.Equal(0f, Clock.FrameTime);
    }

    [Fact]
    public void Long_gap_between_frames_is_reported_as_a_pause_since_the_last_frame()
    {
        var sleeper = new SceneObject("x").AddComponent<Sleeper>();
        stage.Step();
        var before = Clock.UtcNow;
        stage.Step(9);
        Assert.Empty(sleeper.Notices);
        stage.Step(600);
        // Nine seconds are no pause, but 600 are. The first notice carries the time of the last
        // frame, the second the present.
        Assert.Equal([(true, before.AddSeconds(9)), (false, before.AddSeconds(609))], sleeper.Notices);
        Assert.All(sleeper.TimesElsewhere, time => Assert.Equal(before.AddSeconds(609), time));
    }

    private sealed class Sleeper : Component
    {
        public List<(bool, DateTime)> Notices { get; } = [];

        /// <summary>The times that other threads read during the frame.</summary>
        public List<DateTime> TimesElsewhere { get; } = [];

        protected internal override void EnginePause(bool paused)
        {
            Notices.Add((paused, Clock.UtcNow));
            var reader = new Thread(() => TimesElsewhere.Add(Clock.UtcNow));
            reader.Start();
            // Joining makes the other thread read during the callback, before the clock moves on.
            reader.Join();
        }
    }
}
