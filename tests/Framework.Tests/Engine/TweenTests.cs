/*
 * Tests tweens, which call a setter with changing values in each frame, alone and shared through
 * SynchronizerAnimation. Note records the values as text in trace, next to the words from start
 * and end callbacks, so one comparison covers both values and order. Stage.Step supplies the
 * frames and their length, and Clock.Scale can stop the game time.
 */
using System.Globalization;
using System.Linq;

namespace Gloamcraft.Framework.Tests;

public class TweenTests : IDisposable
{
    private readonly Stage stage = new();
    private readonly List<string> trace = [];

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Rounding hides the small errors of float, and the invariant culture keeps the decimal point
    /// on every machine.
    /// </summary>
    private void Note(float value) => trace.Add(Math.Round(value, 3).ToString(CultureInfo.InvariantCulture));

    /// <summary>
    /// A round of 0.4 s in frames of 0.1 s moves by 2.5. The loop of 0.55 s stops in its second
    /// round after 5, a finished loop completes its current round, and a finished PingPong also
    /// runs back to 0. An undefined type ends without calling start or the setter.
    /// </summary>
    [Theory]
    [InlineData(AnimationType.Once, 0f, false, "start 2.5 5 7.5 10 end")]
    [InlineData(AnimationType.Loop, 0.55f, false, "start 2.5 5 7.5 10 2.5 5 end")]
    [InlineData(AnimationType.Loop, 0f, true, "start 2.5 5 7.5 10 end")]
    [InlineData(AnimationType.PingPong, 0f, true, "start 2.5 5 7.5 10 7.5 5 2.5 0 end")]
    [InlineData((AnimationType)3, 0f, false, "end")]
    public void Tween_follows_its_animation_type(AnimationType type, float duration, bool finish, string expected)
    {
        // The times lie slightly beside the exact steps, so that rounding does not affect the result.
        var tween = NAnimator.AddAnimation(
            Note, EasingFunctions.Linear, 0f, 10f, 0.4f, duration, 0f, type, () => trace.Add("end"), () => trace.Add("start"));
        if (finish)
            tween!.Finish();
        stage.Step(0.1, 12);
        // Equal neighbours are reduced to one, so a value that is reported twice in a row does not
        // matter.
        Assert.Equal(expected, string.Join(" ", trace.Where((line, i) => i == 0 || trace[i - 1] != line)));
        Assert.False(tween!.IsPlaying);
    }

    [Fact]
    public void Tweens_follow_the_scaled_game_time()
    {
        NAnimator.AddAnimation(Note, EasingFunctions.Linear, 0f, 1f, 1f, timeToStart: 0.25f);
        // Five frames pass without game time, so they do not use up the delay of 0.25 s. Two more
        // reach 0.2 s, which is still too early.
        Clock.Scale = 0f;
        stage.Step(0.1, 5);
        Clock.Scale = 1f;
        stage.Step(0.1, 2);
        Assert.Empty(trace);
        stage.Step(0.1);
        // This longer frame also moves the tween by just 0.1, from 0.1 to 0.2.
        stage.Step(0.3);
        Assert.Equal(["0.1", "0.2"], trace);
    }

    [Fact]
    public void Tween_with_a_start_time_in_the_past_begins_at_its_current_value()
    {
        var tween = NAnimator.AddAnimation(
            Note, EasingFunctions.Linear, 0f, 1f, 2f, duration: 2f, timeToStart: -1f, onStart: () => trace.Add("start"));
        // The start lies one second back and the duration is two, so the tween begins half way.
        // Both calls happen inside AddAnimation, before any frame.
        Assert.Equal(["start", "0.5"], trace);
        tween!.Stop(true);
        trace.Clear();
        // Without an easing function there is no tween to return: the setter gets the end value at
        // once, followed by the callback.
        Assert.Null(NAnimator.AddAnimation(Note, null, 0f, 1f, 1f, callback: () => trace.Add("end")));
        Assert.Equal(["1", "end"], trace);
    }

    [Fact]
    public void Exception_in_a_setter_ends_only_its_tween()
    {
        // An ordinary exception is logged, and the tween still calls its end callback. The
        // DestroyedObjectException below ends its tween without a log entry, which is why a single
        // error is expected.
        NAnimator.AddAnimation(
            (float _) => throw new InvalidOperationException("broken"), EasingFunctions.Linear, 0f, 1f, 1f,
            callback: () => trace.Add("end"));
        NAnimator.AddAnimation(
            (float _) => throw new DestroyedObjectException("Label", "gone"), EasingFunctions.Linear, 0f, 1f, 1f);
        NAnimator.AddAnimation(Note, EasingFunctions.Linear, 0f, 1f, 1f);
        stage.Step(0.1, 2);
        Assert.Equal(["end", "0.1", "0.2"], trace);
        Assert.Contains("Exception caught in animation setter.", Assert.Single(stage.Errors));
    }

    [Fact]
    public void Synchronised_setters_get_the_same_value()
    {
        var shared = new SynchronizerAnimation<Vector3>(EasingFunctions.Linear, default, new Vector3(1f, 0f, 0f), 1f);
        float a = 0f, b = 0f;
        var first = shared.AddAnimation(v => a = v.x, () => trace.Add("a"));
        stage.Step(0.1, 3);
        // Joining after 0.3 s, the second setter gets the current shared value and does not start
        // from zero.
        var second = shared.AddAnimation(v => b = v.x, () => trace.Add("b"));
        stage.Step();
        Assert.Equal(a, b);
        // Stop(false) calls the callback, so "a" is recorded, while Stop(true) further down
        // suppresses "b". The shared animation runs on until its last setter has left.
        first.Stop(false);
        stage.Step(0.1, 2);
        Assert.True(b > a);
        Assert.True(second.IsPlaying);
        second.Stop(true);
        stage.Step(0.1, 2);
        Assert.False(shared.IsPlaying);
        Assert.Equal(["a"], trace);
    }

    [Fact]
    public void Finished_setter_leaves_a_shared_loop_at_the_end_of_the_current_round()
    {
        var shared = new SynchronizerAnimation<float>(EasingFunctions.Linear, 0f, 1f, 1f);
        float a = 0f, b = 0f;
        var first = shared.AddAnimation(v => a = v, () => trace.Add("a"));
        shared.AddAnimation(v => b = v);
        stage.Step(0.1, 3);
        // Finish does not cut the setter off: it follows the shared value until the round is over,
        // and its callback waits until then.
        first.Finish();
        stage.Step(0.1, 3);
        Assert.Equal(b, a);
        Assert.Empty(trace);
        // The value falls below 0.3 when the next round begins. By then the finished setter has
        // received exactly 1 and is no longer called, while the other one goes on.
        while (b > 0.3f)
            stage.Step();
        Assert.Equal(1f, a);
        Assert.Equal(["a"], trace);
        Assert.True(shared.IsPlaying);
    }

    [Fact]
    public void Running_tweens_allocate_nothing()
    {
        var sum = 0f;
        for (var i = 0; i < 5; i++)
            NAnimator.AddAnimation(v => sum += v, EasingFunctions.Linear, 0f, 1f, 1f, type: AnimationType.Loop);
        // Frames before the measurement let one-time allocations happen first, so that they are
        // not counted.
        stage.Step(0.016, 100);
        Assert.Equal(0, Garbage.Of(() =>
        {
            // The update is triggered directly, which keeps the work of Stage.Step out of the
            // measured code.
            for (var i = 0; i < 100; i++)
                NEngineEvents.TriggerUpdate();
        }));
        // Guards against an empty success: without running setters the test would allocate nothing
        // either.
        Assert.True(sum > 0f);
    }
}
