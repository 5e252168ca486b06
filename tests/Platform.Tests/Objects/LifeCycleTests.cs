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
    public void A_tree_wakes_as_a_whole_starts_in_the_next_frame_and_ends_parents_first()
    {
        var parent = Content.Clone(Content.Load<SceneObject>("Family")!);
        Assert.Equal("Parent.wake, Child.wake, Parent.enable, Child.enable", stage.Read());

        stage.Step();
        Assert.Equal("Parent.start, Child.start, Parent.update, Child.update, Parent.late, Child.late", stage.Read());

        parent.Transform.Find("Asleep")!.SceneObject.Active = true;
        Assert.Equal("Asleep.wake, Asleep.enable", stage.Read());

        parent.Active = false;
        stage.Step();
        Assert.Equal("Parent.disable, Child.disable, Asleep.disable", stage.Read());

        EngineObject.DestroyNow(parent);
        Assert.Equal("Parent.destroy, Child.destroy, Asleep.destroy", stage.Read());
    }

    [Fact]
    public void Updates_follow_declared_order_then_age()
    {
        new SceneObject("last").AddComponent<LastTracer>();
        new SceneObject("a").AddComponent<Tracer>();
        new SceneObject("b").AddComponent<Tracer>();
        new SceneObject("early").AddComponent<EarlyTracer>();
        stage.Step();
        stage.Read();
        stage.Step();
        Assert.Equal("early.update, a.update, b.update, last.update, early.late, a.late, b.late, last.late", stage.Read());
    }

    [Fact]
    public void What_an_update_creates_starts_before_it_is_drawn()
    {
        var maker = new SceneObject("maker").AddComponent<Tracer>();
        maker.OnCallback = callback =>
        {
            if (callback == "update" && SceneObject.Find("made") == null)
                new SceneObject("made").AddComponent<Tracer>();
        };
        stage.Step();
        Assert.Equal(
            "maker.wake, maker.enable, maker.start, maker.update, made.wake, made.enable, made.start, maker.late, made.late",
            stage.Read());
    }

    [Fact]
    public void A_component_that_begins_disabled_starts_when_it_is_first_enabled()
    {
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
    public void A_marked_object_lives_until_the_frame_ends()
    {
        var tracer = new SceneObject("x").AddComponent<Tracer>();
        EngineObject.Destroy(tracer.SceneObject);
        EngineObject.Destroy(tracer.SceneObject);
        Assert.True(tracer.Alive());
        stage.Read();
        stage.Step();
        Assert.Equal("x.start, x.update, x.late, x.disable, x.destroy", stage.Read());
        Assert.False(tracer.Alive());
        Assert.Null(tracer.OrNull());
        Assert.Throws<DestroyedObjectException>(() => tracer.SceneObject);
    }

    [Fact]
    public void Look_ups_skip_a_component_that_is_marked_but_not_one_on_a_marked_object()
    {
        var owner = new SceneObject("x");
        var first = owner.AddComponent<Tracer>();
        EngineObject.Destroy(first);
        Assert.Null(owner.GetComponent<Tracer>());
        var second = owner.AddComponent<Tracer>();
        EngineObject.Destroy(owner);
        Assert.Same(second, owner.GetComponent<Tracer>());
    }

    [Fact]
    public void Destroy_callbacks_still_reach_the_whole_tree()
    {
        var parent = Content.Clone(Content.Load<SceneObject>("Family")!);
        var child = parent.Transform.Find("Child")!.GetComponent<Tracer>()!;
        var seen = "";
        child.OnCallback = callback =>
            seen += callback == "destroy" ? child.GetComponentInParents<Tracer>()!.Name + parent.Name : "";
        EngineObject.DestroyNow(parent);
        Assert.Equal("ChildParent", seen);
    }

    [Fact]
    public void What_a_destroy_callback_adds_to_the_tree_ends_with_it()
    {
        var parent = new SceneObject("parent");
        var late = new SceneObject("late");
        parent.AddComponent<Tracer>().OnCallback = callback =>
        {
            if (callback != "destroy")
                return;
            late.AddComponent<Tracer>();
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
    public void A_failing_callback_stops_nobody_and_is_logged_with_its_place()
    {
        new SceneObject("bad").AddComponent<Tracer>().OnCallback = callback =>
        {
            if (callback == "update")
                throw new FormatException("oops");
        };
        new SceneObject("good").AddComponent<Tracer>();
        stage.Step();
        Assert.Contains("good.update", stage.Read());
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
        stage.Step(frames: 200);
        var before = GC.GetAllocatedBytesForCurrentThread();
        stage.Step(frames: 100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    private sealed class Idler : Component
    {
        private static readonly WaitForEndOfFrame End = new();

        protected internal override void EngineUpdate() => Transform.LocalPosition += Vector3.Up;

        public IEnumerator Forever()
        {
            while (true)
                yield return End;
        }
    }
}
