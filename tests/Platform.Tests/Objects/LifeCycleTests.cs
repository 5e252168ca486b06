/*
 * Tests the order of component callbacks from creation to destruction. Tracer components write
 * entries such as "a.update" to the stage's trace, and Read returns the entries since the previous
 * call, so each check covers one step of the test. OnCallback lets a test act inside a callback,
 * for example to create objects or to throw.
 */
using System.Collections;

namespace Gloamcraft.Platform.Tests;

public sealed class LifeCycleTests : IDisposable
{
    private const string Family = """
        <Object name="Parent">
          <Tracer/>
          <Object name="Child"><Tracer/></Object>
          <Object name="Asleep" active="false"><Tracer/></Object>
        </Object>
        """;

    private readonly Stage stage = new(("Family.xml", Family));

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Life_cycle_callbacks_of_a_tree_come_in_order()
    {
        var parent = Content.Clone(Content.Load<SceneObject>("Family")!);
        // The active objects all wake before the first one is enabled. The inactive child is
        // missing, because it has not woken yet.
        Assert.Equal("Parent.wake, Child.wake, Parent.enable, Child.enable", stage.Read());

        stage.Step();
        Assert.Equal("Parent.start, Child.start, Parent.update, Child.update, Parent.late, Child.late", stage.Read());

        parent.Transform.Find("Asleep")!.SceneObject.Active = true;
        // Activation wakes and enables the object at once, without a frame.
        Assert.Equal("Asleep.wake, Asleep.enable", stage.Read());

        parent.Active = false;
        stage.Step();
        // The step adds nothing, since inactive objects get no updates. Asleep also never started,
        // because it was switched off before a frame came.
        Assert.Equal("Parent.disable, Child.disable, Asleep.disable", stage.Read());

        EngineObject.DestroyNow(parent);
        // No second disable appears, as the objects were already inactive.
        Assert.Equal("Parent.destroy, Child.destroy, Asleep.destroy", stage.Read());
    }

    [Fact]
    public void Updates_follow_declared_order_then_age()
    {
        // The component with the latest order is created first and the one with the earliest order
        // last, so age alone would give the wrong sequence. Between a and b the order is equal and
        // age decides.
        new SceneObject("last").AddComponent<LastTracer>();
        new SceneObject("a").AddComponent<Tracer>();
        new SceneObject("b").AddComponent<Tracer>();
        new SceneObject("early").AddComponent<EarlyTracer>();
        stage.Step();
        // The first frame also contains the wake, enable and start entries, so its trace is
        // dropped.
        stage.Read();
        stage.Step();
        Assert.Equal("early.update, a.update, b.update, last.update, early.late, a.late, b.late, last.late", stage.Read());
    }

    [Fact]
    public void Component_created_in_an_update_starts_in_the_same_frame()
    {
        var maker = new SceneObject("maker").AddComponent<Tracer>();
        maker.OnCallback = callback =>
        {
            if (callback == "update" && SceneObject.Find("made") == null)
                new SceneObject("made").AddComponent<Tracer>();
        };
        stage.Step();
        // The new component starts and gets its late update in this frame, but its first update
        // has to wait for the next one.
        Assert.Equal(
            "maker.wake, maker.enable, maker.start, maker.update, made.wake, made.enable, made.start, maker.late, made.late",
            stage.Read());
    }

    [Fact]
    public void Component_that_was_created_disabled_starts_when_it_is_first_enabled()
    {
        // The object is inactive at first so that the component can be disabled before it wakes.
        // Waking then depends on the object alone, while enable and start wait for the component.
        var owner = new SceneObject("x") { Active = false };
        var tracer = owner.AddComponent<Tracer>();
        tracer.EngineEnabled = false;
        owner.Active = true;
        stage.Step();
        Assert.Equal("x.wake", stage.Read());
        tracer.EngineEnabled = true;
        stage.Step();
        Assert.Equal("x.enable, x.start, x.update, x.late", stage.Read());
    }

    [Fact]
    public void Object_marked_for_destruction_lives_until_the_end_of_the_frame()
    {
        var tracer = new SceneObject("x").AddComponent<Tracer>();
        EngineObject.Destroy(tracer.SceneObject);
        // Marking twice must not destroy twice: the trace below has one disable and one destroy.
        EngineObject.Destroy(tracer.SceneObject);
        Assert.True(tracer.Alive());
        stage.Read();
        stage.Step();
        Assert.Equal("x.start, x.update, x.late, x.disable, x.destroy", stage.Read());
        Assert.False(tracer.Alive());
        // Alive and OrNull can still be asked after destruction, whereas the SceneObject property
        // throws.
        Assert.Null(tracer.OrNull());
        Assert.Throws<DestroyedObjectException>(() => tracer.SceneObject);
    }

    [Fact]
    public void GetComponent_skips_components_marked_for_destruction()
    {
        var owner = new SceneObject("x");
        var first = owner.AddComponent<Tracer>();
        EngineObject.Destroy(first);
        // The marked component still lives until the end of the frame, but lookups skip it from
        // now on.
        Assert.Null(owner.GetComponent<Tracer>());
        var second = owner.AddComponent<Tracer>();
        EngineObject.Destroy(owner);
        // Marking the owner does not hide its components, in contrast to marking the component
        // itself.
        Assert.Same(second, owner.GetComponent<Tracer>());
    }

    [Fact]
    public void Tree_is_still_complete_in_destroy_callbacks()
    {
        var parent = Content.Clone(Content.Load<SceneObject>("Family")!);
        var child = parent.Transform.Find("Child")!.GetComponent<Tracer>()!;
        var seen = "";
        // The search begins at the child itself, so it finds the child's own Tracer. The parent's
        // name is still readable although its destroy callback has already run.
        child.OnCallback = callback =>
            seen += callback == "destroy" ? child.GetComponentInParents<Tracer>()!.Name + parent.Name : "";
        EngineObject.DestroyNow(parent);
        Assert.Equal("ChildParent", seen);
    }

    [Fact]
    public void Objects_added_to_a_tree_in_a_destroy_callback_are_destroyed_with_it()
    {
        var parent = new SceneObject("parent");
        var late = new SceneObject("late");
        parent.AddComponent<Tracer>().OnCallback = callback =>
        {
            if (callback != "destroy")
                return;
            late.AddComponent<Tracer>();
            // The parent is already being destroyed when it gets this child, so late must still go
            // through disable and destroy.
            late.Transform.Parent = parent.Transform;
        };
        EngineObject.DestroyNow(parent);
        stage.Step();
        Assert.Equal(
            "parent.wake, parent.enable, parent.disable, parent.destroy, late.wake, late.enable, late.disable, late.destroy",
            stage.Read());
        Assert.False(late.Alive());
    }

    [Fact]
    public void Failing_callback_does_not_stop_others_and_is_logged_with_its_object()
    {
        new SceneObject("bad").AddComponent<Tracer>().OnCallback = callback =>
        {
            if (callback == "update")
                throw new FormatException("oops");
        };
        new SceneObject("good").AddComponent<Tracer>();
        stage.Step();
        Assert.Contains("good.update", stage.Read());
        // The entry names the component type, the object and the message of the exception.
        Assert.Equal(["Exception in Tracer on 'bad': oops"], stage.Logged);
    }

    [Fact]
    public void Steady_frames_allocate_nothing()
    {
        for (var i = 0; i < 50; i++)
        {
            var idler = new SceneObject("x").AddComponent<Idler>();
            idler.StartRoutine(idler.Forever());
        }
        // Covers 100 frames in which 50 objects move and 50 routines continue.
        Assert.Equal(0, Garbage.Of(() => stage.Step(frames: 100)));
    }

    private sealed class Idler : Component
    {
        /// <summary>
        /// One shared instance, because a new one per frame would itself count as garbage.
        /// </summary>
        private static readonly WaitForEndOfFrame End = new();

        protected internal override void EngineUpdate() => Transform.LocalPosition += Vector3.Up;

        public IEnumerator Forever()
        {
            while (true)
                yield return End;
        }
    }
}
