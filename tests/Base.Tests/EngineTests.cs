/*
 * Drives the engine's update by hand, so that queued actions, timers and ticks can be checked
 * without waiting for real time. The constructor puts a fake clock in place of EngineAccess.UtcNow
 * and then initializes the runtime; Dispose puts the saved clock back. A test queues actions or
 * starts timers, calls Step to move the clock and trigger one update, and compares the names
 * collected in calls with the expected order. Errors thrown by callbacks end up in log, where
 * tests count them.
 */
namespace Gloamcraft.Base.Tests;

/// <summary>Tests the engine's events, the timers and the main thread.</summary>
public class EngineTests : IDisposable
{
    private readonly List<string> calls = [];
    /// <summary>
    /// Field initializers run before the constructor body, so this holds the previous clock and not
    /// the fake one.
    /// </summary>
    private readonly Func<DateTime> clock = EngineAccess.UtcNow;
    private readonly LogCapture log = new();
    private DateTime now = new(2026, 10, 25, 0, 0, 0, DateTimeKind.Utc);

    public EngineTests()
    {
        // The lambda reads the field on each call, so Step has to change nothing but now to move
        // the time.
        EngineAccess.UtcNow = () => now;
        AppInitializer.EngineRuntimeInitializeOnLoad();
    }

    public void Dispose()
    {
        log.Dispose();
        EngineAccess.UtcNow = clock;
    }

    /// <summary>
    /// With zero seconds the clock stands still but an update still runs, which shows what is left
    /// over for a later update.
    /// </summary>
    private void Step(double seconds = 0)
    {
        now = now.AddSeconds(seconds);
        NEngineEvents.TriggerUpdate();
    }

    private Action Call(string name) => () => calls.Add(name);

    /// <summary>
    /// The first update runs "invoke" before "frame". The action queued from inside another action
    /// waits for the second update, along with "next" and "after 1", while a delay of 0 frames runs
    /// at once. The exception is logged once and doesn't keep "invoke" from running.
    /// </summary>
    [Fact]
    public void Queued_actions_run_in_order_before_the_frame()
    {
        // Call creates a new closure each time, so the same delegate must be kept to unsubscribe
        // it later.
        var frame = Call("frame");
        NEngineEvents.Update += frame;
        MainThreadInvoker.InvokeOnNextUpdate(Call("next"));
        MainThreadInvoker.Invoke(() => MainThreadInvoker.Invoke(Call("nested")));
        MainThreadInvoker.Invoke(() => throw new InvalidOperationException());
        MainThreadInvoker.Invoke(Call("invoke"));
        MainThreadInvoker.InvokeAfterFrames(0, Call("at once"));
        MainThreadInvoker.InvokeAfterFrames(1, Call("after 1"));
        Step();
        Step();
        NEngineEvents.Update -= frame;
        Step();
        Assert.Equal(["at once", "invoke", "frame", "nested", "next", "after 1", "frame"], calls);
        Assert.Single(log.Errors);
    }

    /// <summary>
    /// One update is enough here for both actions, whereas without buffering the test above needs a
    /// second one for them.
    /// </summary>
    [Fact]
    public void Buffered_actions_run_in_the_next_update()
    {
        MainThreadInvoker.StartBufferingActions();
        MainThreadInvoker.InvokeOnNextUpdate(Call("later"));
        MainThreadInvoker.Invoke(() => MainThreadInvoker.Invoke(Call("nested")));
        Step();
        Assert.Equal(["later", "nested"], calls);
    }

    /// <summary>
    /// A call on the main thread returns without an update. A call from another thread blocks until
    /// an update runs its function there.
    /// </summary>
    [Fact]
    public void InvokeBlocking_waits_until_the_main_thread_has_run_the_function()
    {
        Assert.Equal(1, MainThreadInvoker.InvokeBlocking(() => 1));
        var main = Environment.CurrentManagedThreadId;
        // Starting failed at 5 makes the final 0 prove that a throwing function yields the default
        // value.
        int? ran = null, failed = 5;
        var thread = new Thread(() =>
        {
            ran = MainThreadInvoker.InvokeBlocking(() => Environment.CurrentManagedThreadId);
            failed = MainThreadInvoker.InvokeBlocking<int>(() => throw new InvalidOperationException());
        });
        thread.Start();
        // Updates must go on while the worker lives, because it waits for them; Join(1) gives it
        // up to a millisecond between two updates.
        while (!thread.Join(1))
            Step();
        Assert.Equal((main, 0), (ran, failed));
    }

    [Fact]
    public void Timers_run_in_order_of_their_due_times_and_do_not_drift()
    {
        NTimer.Start(3, Call("3"));
        NTimer.Start(2, Call("2"));
        var once = NTimer.Start(1, () => NTimer.Start(-1, Call("inner")));
        Step(0.5);
        Assert.Empty(calls);
        // The clock is now at 4.5 seconds, so all three timers are due. "inner" is started during
        // this update with a due time already past, yet it has to wait for the next update.
        Step(4);
        Assert.Equal(["2", "3"], calls);
        Assert.False(once.IsAlive);
        Step();
        Assert.Equal(["2", "3", "inner"], calls);

        var repeating = NTimer.Repeat(1, Call("tick"));
        calls.Clear();
        // Started at 4.5, the timer is due at 5.5, 6.5 and so on up to 9.5. The missed runs are
        // made up for, and the extra updates at the same time show that there are five and no
        // more.
        Step(5);
        for (var i = 0; i < 8; i++)
            Step();
        Assert.Equal(5, calls.Count);
        // Runs the callback a sixth time, stops the timer and sets the variable to null.
        NTimer.TerminateAndClear(ref repeating, executeCallback: true);
        Step(5);
        Assert.Equal(6, calls.Count);
        Assert.Null(repeating);
    }

    [Fact]
    public void Repeating_timer_continues_after_an_error()
    {
        var repeating = NTimer.Repeat(1, () =>
        {
            calls.Add("run");
            throw new InvalidOperationException();
        });
        Step(1);
        Step(1);
        Assert.Equal((2, 2, true), (calls.Count, log.Errors.Count(), repeating.IsAlive));
        // In an update the exception is logged and the timer lives on, but here it reaches the
        // caller. The timer is dead afterwards, so a second Terminate(true) doesn't run the
        // callback again.
        Assert.Throws<InvalidOperationException>(() => repeating.Terminate(true));
        Assert.False(repeating.IsAlive);
        repeating.Terminate(true);
        Step(5);
        Assert.Equal(3, calls.Count);
    }

    /// <summary>
    /// All three timers are due in one step of 3 seconds. The repeating one runs for second 1, then
    /// the callback for second 2 stops both others, which also cancels the runs still owed for
    /// seconds 2 and 3.
    /// </summary>
    [Fact]
    public void Timer_that_was_terminated_in_the_same_update_does_not_run()
    {
        ITimerInfo? second = null, repeating = null;
        repeating = NTimer.Repeat(1, Call("repeating"));
        NTimer.Start(2, () =>
        {
            second!.Terminate();
            repeating.Terminate();
        });
        second = NTimer.Start(3, Call("second"));
        Step(3);
        Step(3);
        Assert.Equal(["repeating"], calls);
        Assert.Empty(log.Errors);
    }

    /// <summary>
    /// Makes Terminate race with the update that runs the due timer. Either may win, so nothing but
    /// the absence of logged errors is checked.
    /// </summary>
    [Fact]
    public void Timers_can_be_terminated_by_other_threads()
    {
        for (var i = 0; i < 300; i++)
        {
            var timer = NTimer.Start(0, static () => { });
            var thread = new Thread(() => timer.Terminate());
            thread.Start();
            Step(1);
            thread.Join();
        }
        Assert.Empty(log.Errors);
    }

    [Fact]
    public void Ticker_counts_whole_seconds()
    {
        var time = EngineAccess.RealTimeSinceStartup;
        var application = EngineAccess.Application;
        double seconds = 100;
        EngineAccess.RealTimeSinceStartup = () => seconds;
        EngineAccess.Application = application with { IsPlaying = true };
        GenericEventListener listener = args => calls.Add(((TickEventArgs)args).ElapsedTicks.ToString());
        Ticker.Instance.Subscribe(Ticker.TickEvent, listener);
        // Lets the ticker take in the jump to the fake time; what it reports for that is dropped.
        Step();
        calls.Clear();
        // The time reaches 100.99, 102.79, 103.29 and 103.89. The first step completes no second,
        // the second step reports 2 at once, and the last two together add 1.
        foreach (var step in (double[])[0.99, 1.8, 0.5, 0.6])
        {
            seconds += step;
            Step();
        }
        // The ticker and EngineAccess are shared by other tests, so the listener and both replaced
        // values must be taken back.
        Ticker.Instance.Unsubscribe(Ticker.TickEvent, listener);
        EngineAccess.RealTimeSinceStartup = time;
        EngineAccess.Application = application;
        Assert.Equal(["2", "1"], calls);
    }

    [Fact]
    public void Events_delegates_timers_and_lists_allocate_nothing_in_steady_state()
    {
        var type = EventManager.CreateEventType();
        var events = new EventDispatcher();
        var args = new EventArgs(events, true, true);
        var plain = new NDelegate<int>();
        var sum = 0;
        Action count = () => sum++;
        for (var i = 0; i < 3; i++)
        {
            // Without this copy the handlers would share the loop variable and see its final
            // value, 3.
            var n = i;
            events.Subscribe(type, () => sum += n);
            plain.Subscribe(value => sum += value * n);
        }
        var timer = NTimer.Repeat(1, count);
        var other = NTimer.Repeat(1.5, count);
        var list = new OrderedList<int>((a, b) => a.CompareTo(b));

        void Work()
        {
            events.Dispatch(type, args);
            plain.Dispatch(3);
            plain.Subscribe(count2);
            plain.Unsubscribe(count2);
            Step(1);
            list.Clear();
            list.Add(2);
            list.Add(1);
            foreach (var i in list.Where(isOdd))
                sum += i;
            var scratch = TemporaryDictionaries.Fetch<int, int>();
            scratch[1] = 2;
            TemporaryDictionaries.Release(scratch);
        }

        // Warm-up rounds let pools and collections grow to their final size, so the measured
        // rounds have nothing left to allocate.
        for (var i = 0; i < 50; i++)
            Work();
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (var i = 0; i < 100; i++)
                Work();
        }));
        timer.Terminate();
        other.Terminate();
    }

    /// <summary>
    /// Kept in static fields so that Work doesn't create delegates itself, which would count as
    /// garbage.
    /// </summary>
    private static readonly Action<int> count2 = _ => { };
    private static readonly Predicate<int> isOdd = i => i % 2 == 1;
}
