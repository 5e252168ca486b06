/*
 * Tests loading and unloading of scenes from small scene files in the stage's content. Load and
 * Unload merely request the change, which the next Step carries out. The constructor writes scene
 * events to the same trace as the Tracer callbacks, so the tests can compare the order of both. A
 * plus sign marks an additive load.
 */
using System.Collections;

namespace Gloamcraft.Platform.Tests;

public sealed class SceneTests : IDisposable
{
    private readonly Stage stage = new(
        ("Scenes/One.scene", "<Scene><Object name='a'><Tracer/></Object><Object name='b'><Tracer/></Object></Scene>"),
        ("Scenes/Two.scene", "<Scene><Object name='c'><Tracer/></Object></Scene>"));

    public SceneTests()
    {
        Scenes.SceneLoaded += (scene, additive) => stage.Trace.Add($"loaded {scene.Name}{(additive ? "+" : "")}");
        Scenes.SceneUnloaded += scene => stage.Trace.Add($"unloaded {scene.Name}");
    }

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Scene_load_replaces_the_old_objects_in_the_next_frame_in_a_fixed_order()
    {
        Scenes.Load("One");
        Assert.Equal("", stage.Read());
        stage.Step();
        // The objects wake and are enabled before the event is raised, and they start after it.
        Assert.StartsWith("a.wake, b.wake, a.enable, b.enable, loaded One, a.start, b.start, a.update", stage.Read());

        // The name is found regardless of case, and the scene then bears the name as it was
        // requested.
        Scenes.Load("two");
        // Created after the request but before the change, so it still belongs to the old scene
        // and goes with it.
        new SceneObject("late").AddComponent<Tracer>();
        var kept = new SceneObject("kept");
        EngineObject.KeepAlive(kept);
        stage.Read();
        stage.Step();
        Assert.StartsWith(
            "a.disable, a.destroy, b.disable, b.destroy, late.disable, late.destroy, "
            + "unloaded One, c.wake, c.enable, loaded two, c.start",
            stage.Read());
        Assert.True(kept.Alive());
    }

    [Fact]
    public void Additive_scenes_are_loaded_and_unloaded_by_name()
    {
        Scenes.Load("One");
        Scenes.Load("Two", additive: true);
        stage.Step();
        // New objects go to the scene that was loaded first, not to the additive one.
        Assert.Equal("One", new SceneObject("new").Scene!.Name);
        Assert.Equal(2, Scenes.Loaded.Count);
        stage.Read();
        Scenes.Unload("Two");
        stage.Step();
        Assert.StartsWith("c.disable, c.destroy, unloaded Two, a.update", stage.Read());
    }

    [Fact]
    public void Asynchronous_load_is_done_when_its_objects_have_started()
    {
        var loader = new SceneObject("loader").AddComponent<Tracer>();
        EngineObject.KeepAlive(loader.SceneObject);
        IEnumerator Load()
        {
            yield return Scenes.LoadAsync("One");
            stage.Trace.Add("done");
        }
        loader.StartRoutine(Load());
        stage.Step();
        var trace = stage.Read();
        // The waiting routine continues within the same frame, after the last start callback.
        Assert.True(trace.IndexOf("b.start") < trace.IndexOf("done") && trace.Contains("b.start"), trace);
        Assert.Null(Scenes.LoadAsync("Nowhere"));
    }

    [Fact]
    public void Current_scene_stays_if_the_next_one_cannot_be_read()
    {
        stage.Write("Scenes/Torn.scene", "<Scene><Object name='c'>");
        // Opened again so that the content includes the file just written.
        Content.Open(stage.ContentFolder);
        Scenes.Load("One");
        stage.Step();
        var load = Scenes.LoadAsync("Torn")!;
        stage.Step();
        // A failed load also counts as done, so code that waits for it does not hang. The old
        // scene remains current with its objects.
        Assert.Equal((true, true, "One"), (load.IsDone, load.HasFailed, Scenes.Current.Name));
        Assert.NotNull(SceneObject.Find("a"));
        Assert.Contains("Torn.scene", Assert.Single(stage.Logged));
    }
}
