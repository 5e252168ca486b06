/*
 * Tests how components, singletons and engine events live and die with the frames of a Stage.
 * Stage.Step advances the engine by one or more frames, and callbacks write words into the shared
 * trace, whose content and order the tests compare. StartEverything attaches every kind of timed
 * or subscribed work used here to one owner, so that its clean-up can be checked in one go. The
 * small nested classes give the generic base classes a concrete type to work with.
 */
using System.Linq;

namespace Gloamcraft.Framework.Tests;

public class BehaviourTests : IDisposable
{
    private static readonly EventType Changed = EventManager.CreateEventType();

    /// <summary>
    /// xUnit creates a new instance of the class for each test and disposes it afterwards, so stage
    /// and trace are not shared between tests.
    /// </summary>
    private readonly Stage stage = new();
    private readonly List<string> trace = [];

    public void Dispose() => stage.Dispose();

    private sealed class Behaviour : SceneBehaviourProxyEventDispatcher;

    private sealed class Screen1 : PseudoSingleton<Screen1>;

    /// <summary>
    /// Initialized counts the calls of Init, which shows whether an instance was set up once, twice
    /// or not at all.
    /// </summary>
    private class Manager : GenericSceneSingleton<Manager>
    {
        public int Initialized;

        protected override void Init() => Initialized++;
    }

    /// <summary>
    /// Each callback writes its own word, so a missing or surviving registration can be told from
    /// the trace. It is called for a living owner first and for a destroyed one later.
    /// </summary>
    private void StartEverything(SceneBehaviourProxy owner, EventDispatcher events, NDelegate source)
    {
        owner.AddAnimation01(_ => trace.Add("tween"), 1f, callback: () => trace.Add("tween end"));
        owner.AddAnimationDelayed(_ => trace.Add("delayed"), EasingFunctions.Linear, 0f, 1f, 1f);
        owner.InvokeAfterSeconds(0.05, () => trace.Add("timer"));
        owner.Repeat(0.05, () => trace.Add("repeat"));
        owner.SafeSubscribe(events, Changed, () => trace.Add("event"));
        owner.SafeSubscribe(source, () => trace.Add("delegate"));
        owner.SafeSubscribe(NEngineEvents.UpdateDelegate, -5, () => trace.Add("frame"));
    }

    [Fact]
    public void Destroyed_component_has_no_timers_tweens_or_subscriptions()
    {
        var events = new EventDispatcher();
        var source = new NDelegate();
        var owner = new SceneObject("Owner").AddComponent<Behaviour>();
        StartEverything(owner, events, source);
        stage.Step();
        events.Dispatch(Changed);
        source.Dispatch();
        // Repeated words are reduced to one and sorted, since only the set matters here. "tween
        // end" and "delayed" are missing because one frame is too short for them.
        Assert.Equal(["delegate", "event", "frame", "repeat", "timer", "tween"], trace.Distinct().Order());

        EngineObject.DestroyNow(owner.SceneObject);
        trace.Clear();
        // Registering on a destroyed owner must neither throw nor start anything.
        // InvokeAfterSeconds still returns a handle, which is not alive.
        StartEverything(owner, events, source);
        Assert.False(owner.InvokeAfterSeconds(0, () => { }).IsAlive);
        // Two seconds are longer than the tweens and timers above, so anything that was started
        // after all would show up in the trace.
        stage.Step(0.1, 20);
        events.Dispatch(Changed);
        source.Dispatch();
        Assert.Empty(trace);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Animation_curve_determines_delay_and_duration_of_a_tween()
    {
        var owner = new SceneObject("Owner").AddComponent<Behaviour>();
        var value = -1f;
        // The first key of the curve gives the delay of 0.5 s, and the distance to the last key
        // gives the duration of 1 s.
        owner.AddAnimation(v => value = v, AnimationCurve.Linear(0.5f, 10f, 1.5f, 20f));
        // After 0.4 s the setter has not been called, so value keeps its mark of -1. After 1 s the
        // tween is half way, near 15, and after 1.8 s it has ended at exactly 20.
        stage.Step(0.1, 4);
        Assert.Equal(-1f, value);
        stage.Step(0.1, 6);
        Assert.InRange(value, 14f, 16.1f);
        Assert.True(owner.HasActiveAnimations);
        stage.Step(0.1, 8);
        Assert.Equal(20f, value);
        Assert.False(owner.HasActiveAnimations);
    }

    [Fact]
    public void First_instance_of_a_screen_is_its_singleton()
    {
        var first = new SceneObject("A").AddComponent<Screen1>();
        var second = new SceneObject("B").AddComponent<Screen1>();
        // Destroying the second instance must leave the first one registered; Instance becomes
        // null when the registered one goes.
        EngineObject.DestroyNow(second);
        Assert.Same(first, Screen1.Instance);
        EngineObject.DestroyNow(first);
        Assert.Null(Screen1.Instance);
        // A destroyed component counts as null here: it equals null, and a living object ranks
        // above it.
        Assert.Equal(0, SceneBehaviourProxy.CompareForNull(first, null));
        Assert.Equal(1, SceneBehaviourProxy.CompareForNull(new SceneObject("C").Transform, second));
    }

    [Fact]
    public void Scene_singleton_is_unique_and_is_created_again_after_its_destruction()
    {
        var placed = new SceneObject("Placed").AddComponent<Manager>();
        // PeekInstance does not search the scene, so the placed component is still unknown to it.
        // Instance finds that component and moves its object to HierarchyPath instead of creating
        // a second one.
        Assert.Null(Manager.PeekInstance);
        Assert.Same(placed, Manager.Instance);
        Assert.Equal(Manager.HierarchyPath, NTools.GetSceneObjectFullPath(placed.SceneObject));

        // The singleton already exists, so the copy is destroyed by the next frame without Init
        // having been called on it.
        var copy = new SceneObject("Copy").AddComponent<Manager>();
        stage.Step();
        Assert.False(copy.Alive());
        Assert.True(placed.Alive());

        EngineObject.DestroyNow(placed.SceneObject);
        // With the registered instance destroyed, Instance creates a new one, whose Init runs
        // exactly once. The field of the destroyed copy can still be read, as the C# object
        // outlives the engine's part.
        var next = Manager.Instance;
        stage.Step();
        Assert.True(next.Alive());
        Assert.Equal((1, 0), (next.Initialized, copy.Initialized));
    }

    [Fact]
    public void Frame_events_are_raised_in_order()
    {
        Action update = () => trace.Add("update"), late = () => trace.Add("late"), end = () => trace.Add("end");
        NEngineEvents.Update += update;
        NEngineEvents.LateUpdate += late;
        NEngineEvents.EndOfFrame += end;
        // Queued actions run before Update in the next frame, and once only, so "queued" appears a
        // single time at the front.
        MainThreadInvoker.Invoke(() => trace.Add("queued"));
        stage.Step();
        // Three frames yield two rounds of events, because the frame with the disabled engine
        // raises none.
        NEngineProxy.Instance.EngineEnabled = false;
        stage.Step();
        NEngineProxy.Instance.EngineEnabled = true;
        stage.Step();
        // The events are static and do not belong to this test's stage, so the handlers are
        // removed by hand.
        NEngineEvents.Update -= update;
        NEngineEvents.LateUpdate -= late;
        NEngineEvents.EndOfFrame -= end;
        Assert.Equal("queued update late end update late end", string.Join(" ", trace));
    }

    [Fact]
    public void Sleep_is_reported_as_background_time_since_the_last_frame()
    {
        // The first frame sets the time from which the sleep is measured.
        stage.Step();
        var before = Clock.UtcNow;
        Action back = () => trace.Add("background"), fore = () => trace.Add("foreground");
        NEngineEvents.ApplicationEnteredBackground += back;
        NEngineEvents.ApplicationEnteredForeground += fore;
        // One frame that comes an hour after the last is reported as both events, background
        // first. The background time is dated back to the last frame, and the foreground time is
        // 3600 s later.
        stage.Step(3600);
        NEngineEvents.ApplicationEnteredBackground -= back;
        NEngineEvents.ApplicationEnteredForeground -= fore;
        Assert.Equal(["background", "foreground"], trace);
        Assert.Equal(before, NEngineEvents.LastApplicationEnteredBackgroundTime);
        Assert.Equal(3600, (NEngineEvents.LastApplicationEnteredForegroundTime - before).TotalSeconds, 3);
    }
}
