/*
 * Tests when routines run, wait, pause and end. The routines add words to the said list, and Said
 * returns and clears them, so each check shows what ran since the last one. StartRoutine runs a
 * routine up to its first yield at once; the remaining parts run as the stage steps. The small
 * components at the end offer hooks for starting routines inside callbacks.
 */
using System.Collections;

namespace Gloamcraft.Platform.Tests;

public sealed class RoutineTests : IDisposable
{
    private readonly Stage stage = new();
    /// <summary>
    /// Depends on the field above: initialisers run in textual order, and the object needs a
    /// running stage.
    /// </summary>
    private readonly Performer performer = new SceneObject("x").AddComponent<Performer>();
    private readonly List<string> said = [];

    public void Dispose() => stage.Dispose();

    private string Said()
    {
        var text = string.Join(" ", said);
        said.Clear();
        return text;
    }

    [Fact]
    public void Routine_continues_when_its_wait_is_over()
    {
        var blocked = true;
        var condition = new Condition(() => blocked);
        IEnumerator Inner()
        {
            said.Add("inner");
            yield return null;
            said.Add("innerEnd");
        }
        IEnumerator Steps()
        {
            said.Add("now");
            yield return null;
            said.Add("next");
            yield return new WaitForSeconds(0.25f);
            said.Add("seconds");
            yield return condition;
            said.Add("condition");
            yield return Inner();
            said.Add("nested");
            yield return performer.StartRoutine(Inner());
            said.Add("routine");
        }
        var routine = performer.StartRoutine(Steps());
        Assert.Equal("now", Said());
        stage.Step(0.1);
        Assert.Equal("next", Said());
        // The wait of 0.25 s began in the previous frame, so 0.2 s are not enough. It ends with
        // the third frame, and the two further ones show that the condition blocks.
        stage.Step(0.1, 2);
        Assert.Equal("", Said());
        stage.Step(0.1, 3);
        Assert.Equal("seconds", Said());
        blocked = false;
        stage.Step();
        // When a wait ends, the routine goes straight on into the nested one, so both words come
        // in one frame.
        Assert.Equal("condition inner", Said());
        stage.Step();
        Assert.Equal("innerEnd nested inner", Said());
        Assert.False(routine.IsDone);
        // Two frames leave room for the inner routine to end in one and the outer to continue in
        // the next.
        stage.Step(frames: 2);
        Assert.Equal("innerEnd routine", Said());
        Assert.True(routine.IsDone);
    }

    [Fact]
    public void Routine_pauses_while_its_object_is_inactive_and_ends_with_it()
    {
        IEnumerator Count()
        {
            for (var i = 0; ; i++)
            {
                said.Add(i.ToString());
                yield return null;
            }
        }
        var routine = performer.StartRoutine(Count());
        performer.SceneObject.Active = false;
        stage.Step(frames: 3);
        performer.SceneObject.Active = true;
        stage.Step();
        // The three inactive frames are neither counted nor caught up on: the routine goes on from
        // 1.
        Assert.Equal("0 1", Said());
        EngineObject.DestroyNow(performer.SceneObject);
        stage.Step();
        Assert.Equal("", Said());
        Assert.True(routine.IsDone);
    }

    [Fact]
    public void Routine_can_stop_itself_and_an_exception_ends_only_that_routine()
    {
        Routine? self = null;
        IEnumerator StopItself()
        {
            try
            {
                // The first part runs inside StartRoutine, before self is assigned, so the routine
                // must yield once before it can stop itself.
                yield return null;
                // Stop does not interrupt the running code. It goes on to the next yield, where
                // the routine ends and its finally block runs.
                self!.Stop();
                said.Add("after");
                yield return null;
                said.Add("never");
            }
            finally
            {
                said.Add("cleanup");
            }
        }
        IEnumerator Failing()
        {
            yield return null;
            throw new FormatException("oops");
        }
        self = performer.StartRoutine(StopItself());
        var failing = performer.StartRoutine(Failing());
        stage.Step(frames: 2);
        Assert.Equal("after cleanup", Said());
        // The exception is kept on the routine and also logged once.
        Assert.IsType<FormatException>(failing.Error);
        Assert.Single(stage.Logged);
    }

    [Fact]
    public void Routine_started_in_a_destroy_callback_ends_with_its_component()
    {
        IEnumerator Count(string name)
        {
            for (var i = 0; ; i++)
            {
                said.Add(name + i);
                yield return null;
            }
        }
        Routine? late = null;
        var dying = new SceneObject("y").AddComponent<Dying>();
        dying.OnDestroy = () => late = dying.StartRoutine(Count("late"));
        performer.StartRoutine(Count("other"));
        EngineObject.DestroyNow(dying.SceneObject);
        stage.Step();
        // The late routine runs up to its first yield and no further, while the other one shows
        // that a frame did pass.
        Assert.Equal("other0 late0 other1", Said());
        Assert.True(late!.IsDone);
    }

    [Fact]
    public void Routine_started_in_an_update_continues_in_the_next_frame()
    {
        IEnumerator Steps()
        {
            said.Add("first");
            yield return null;
            said.Add("second");
        }
        var starter = new SceneObject("y").AddComponent<Starter>();
        starter.FirstUpdate = () => starter.StartRoutine(Steps());
        stage.Step();
        // Without this rule the routine would say both words in the frame that started it.
        Assert.Equal("first", Said());
        stage.Step();
        Assert.Equal("second", Said());
    }

    private sealed class Performer : Component;

    private sealed class Starter : Component
    {
        public Action? FirstUpdate { get; set; }

        protected internal override void EngineUpdate()
        {
            FirstUpdate?.Invoke();
            // Cleared so that the second frame does not start another routine.
            FirstUpdate = null;
        }
    }

    private sealed class Dying : Component
    {
        public Action? OnDestroy { get; set; }

        protected internal override void EngineDestroy() => OnDestroy?.Invoke();
    }

    private sealed class Condition(Func<bool> waits) : WaitCondition
    {
        /// <summary>
        /// The function is called anew at each query, so a test can end the wait by changing a
        /// captured variable.
        /// </summary>
        public override bool keepWaiting => waits();
    }
}
