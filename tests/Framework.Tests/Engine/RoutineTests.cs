/*
 * Tests routines, which spread work over frames by yielding, and the drag momentum that is
 * likewise driven by frames. Some routines are started through MainThreadInvoker and advanced by
 * Stage.Step, while the nesting test calls MoveNext by hand to count the frames exactly. Local
 * iterators write to trace at the points that matter, so its content shows how far each one has
 * come.
 */
using System.Collections;

namespace Gloamcraft.Framework.Tests;

public class RoutineTests : IDisposable
{
    private readonly Stage stage = new();
    private readonly List<string> trace = [];

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// One second in frames of 0.1 s gives the values 0, 0.1 and so on up to 1, which are 11 calls.
    /// A duration of zero skips the start and calls the setter once with 1.
    /// </summary>
    [Theory]
    [InlineData(1f, 11)]
    [InlineData(0f, 1)]
    public void AnimationRoutine_runs_from_0_to_1(float duration, int steps)
    {
        stage.Step();
        var values = new List<float>();
        MainThreadInvoker.StartRoutine(new AnimationRoutine(values.Add, duration));
        stage.Step(0.1, 20);
        Assert.Equal(steps, values.Count);
        Assert.Equal(duration > 0f ? 0f : 1f, values[0]);
        Assert.Equal(1f, values[^1], 4);
    }

    [Fact]
    public void Nested_routines_take_no_additional_frames()
    {
        IEnumerator Inner()
        {
            trace.Add("inner");
            yield return null;
            trace.Add("inner 2");
        }

        IEnumerator Outer()
        {
            yield return Inner();
            trace.Add("outer");
            yield return new RoutineSemaphore();
            yield return Inner();
        }

        var routine = new CompositeRoutine(Outer());
        Assert.True(routine.MoveNext());
        Assert.Equal(["inner"], trace);
        // One call finishes the first Inner, continues Outer, passes the semaphore, which has
        // nothing to wait for, and enters the second Inner up to its yield. A frame lost at any of
        // these changes would shorten the trace.
        Assert.True(routine.MoveNext());
        Assert.Equal(["inner", "inner 2", "outer", "inner"], trace);
        Assert.False(routine.MoveNext());
        IEnumerator Wrong()
        {
            // A yielded value that is neither null nor something to wait for is refused with the
            // name of its type.
            yield return 5;
        }
        Assert.Equal(
            "Type not supported! : Int32",
            Assert.Throws<InvalidOperationException>(() => new CompositeRoutine(Wrong()).MoveNext()).Message);
    }

    [Fact]
    public void Routine_with_a_timeout_is_stopped_after_it()
    {
        IEnumerator Slow()
        {
            yield return new Wait(5f);
            trace.Add("done");
        }
        // The first routine is stopped at 2 s, so its "done" at 5 s does not come. The second ends
        // at 5 s, before its limit of 9 s, and its timeout action is dropped.
        MainThreadInvoker.StartRoutine(Slow().OrTimeout(2f, () => trace.Add("timeout")));
        MainThreadInvoker.StartRoutine(Slow().OrTimeout(9f, () => trace.Add("never")));
        stage.Step(0.5, 3);
        Assert.Empty(trace);
        stage.Step(0.5, 20);
        Assert.Equal(["timeout", "done"], trace);
    }

    [Fact]
    public void RoutineSemaphore_waits_for_all_notifications()
    {
        var semaphore = new RoutineSemaphore(1);
        IEnumerator Waiting()
        {
            yield return semaphore.Wait();
            trace.Add("done");
        }
        MainThreadInvoker.StartRoutine(Waiting());
        // With a start count of 1 a single notification is not enough, and the routine still waits
        // after two frames. The second one releases it in the next frame.
        semaphore.Notify();
        stage.Step(0.1, 2);
        Assert.Empty(trace);
        semaphore.NotifyIfNotNull();
        stage.Step();
        Assert.Equal(["done"], trace);
    }

    [Fact]
    public void Drag_continues_with_its_momentum_after_the_release()
    {
        stage.Step(0.01);
        var source = new EventDispatcher();
        var moved = default(Vector2);
        // The steps add up to 50 + 100 + 50 + 0 = 200, the distance expected at the moment of
        // release.
        var steps = new Queue<float>([50f, 100f, 50f, 0f]);
        var controller = new PlaneDragMomentumController(delta => moved += delta, source, _ => new Vector2(steps.Dequeue(), 0f));
        source.Dispatch(MouseEvents.OnDragStart);
        stage.Step(0.01, 3);
        source.Dispatch(MouseEvents.OnDragEnd);
        Assert.Equal(200f, moved.x);
        // After the release no more steps are needed: within five seconds the momentum alone adds
        // between 50 and 200, and the y axis stays untouched.
        stage.Step(0.05, 100);
        Assert.InRange(moved.x, 250f, 400f);
        Assert.Equal(0f, moved.y);

        var before = moved.x;
        // Starting another drag and waiting must not move anything by itself.
        source.Dispatch(MouseEvents.OnDragStart);
        stage.Step(0.01);
        stage.Step(0.2);
        controller.Unsubscribe();
        Assert.Equal(before, moved.x);
    }

    [Fact]
    public void Change_of_direction_resets_the_momentum()
    {
        var momentum = new MomentumCalculator(1000f, 0.15f);
        stage.Step(0.01);
        momentum.AddMomentum(10f);
        momentum.AddMomentum(10f);
        momentum.DampMomentum();
        // Two moves of 10 give 20, and damping leaves 10. That matches a loss of 1000 per second
        // over the frame of 0.01 s.
        Assert.Equal(10f, momentum.CurrentMomentum, 3);
        // The opposite sign discards the old momentum, so the result is -3 and not 7.
        momentum.AddMomentum(-3f);
        Assert.Equal(-3f, momentum.CurrentMomentum);
        // A pause of 0.2 s is longer than the 0.15 s given to the constructor, so the next move
        // starts from zero.
        stage.Step(0.2);
        momentum.AddMomentum(0f);
        Assert.Equal(0f, momentum.CurrentMomentum);
    }
}
