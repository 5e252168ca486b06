/*
 * Tests scene loading and the tree of scene objects on a Stage that is given one scene, Battle, as
 * XML text. Loading is asynchronous: a call to LoadSceneAsync returns at once, and its callbacks
 * come during later steps, so the tests step a few frames before they look at the result. The
 * other tests build small trees by hand and check paths, layers, moving and deleting.
 */
namespace Gloamcraft.Framework.Tests;

public class SceneTests : IDisposable
{
    private readonly Stage stage =
        new(null, ("Battle.scene", "<Scene><Object name=\"Field\"><Object name=\"Left\"/></Object></Scene>"));
    private readonly List<string> trace = [];

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Scene_load_reports_the_unloaded_scene_and_its_outcome()
    {
        Action<Scene> unload = scene => trace.Add("unload " + scene.Name);
        var manager = NSceneManager.Instance;
        manager.SceneUnload += unload;
        manager.LoadSceneAsync("Battle", onComplete: () => trace.Add("complete"), onFail: () => trace.Add("fail"));
        // True directly after the call, before any frame has run.
        Assert.True(manager.SceneLoadingInProgress);
        stage.Step(0.1, 3);
        Assert.NotNull(SceneObject.Find("/Field/Left"));
        // Battle is reported as unloaded before the failure is, so a failed load does not keep the
        // old scene from being announced as gone. The failure also writes exactly one error.
        manager.LoadSceneAsync("Nowhere", onComplete: () => trace.Add("complete"), onFail: () => trace.Add("fail"));
        stage.Step(0.1, 3);
        manager.SceneUnload -= unload;
        Assert.Equal(["complete", "unload Battle", "fail"], trace);
        Assert.False(manager.SceneLoadingInProgress);
        Assert.Contains(
            "SceneLoader could not load the Nowhere scene, check your build settings! Loading is done in mode: Single",
            Assert.Single(stage.Errors));
    }

    [Fact]
    public void Objects_are_found_by_their_path_in_the_tree()
    {
        // The layer is set on the root alone, yet the search below finds all three objects, so
        // children take the layer of their parent.
        var root = new SceneObject("Root") { Layer = 3 };
        var panel = root.AddChild("Panel");
        var button = panel.AddChild("Button");
        Assert.Equal("Panel/Button", button.Transform.GetRelativePath(root.Transform));
        Assert.Equal("/Root/Panel/Button", NTools.GetSceneObjectFullPath(button));
        // Empty parts of a path are skipped, so leading, doubled and trailing slashes do no harm.
        Assert.Same(button.Transform, root.Transform.GetChildByRelativePath("/Panel//Button/"));
        Assert.Null(root.Transform.GetChildByRelativePath("Panel/Label"));
        Assert.Equal([root, panel, button], NTools.FindSceneObjectsWithLayer(3));
        // No match gives null and not an empty list, which callers have to expect.
        Assert.Null(NTools.FindSceneObjectsWithLayer(4));
        // The order matters: Button must leave Panel first, or it would be deleted together with
        // it.
        panel.Transform.MoveAllChildrenTo(root.Transform);
        root.Transform.DeleteAllChildren(child => child.Name == "Panel");
        stage.Step();
        Assert.Equal([button], root.Loop());
        Assert.True(panel.IsNullOrDestroyed());
    }

    [Fact]
    public void CallOnNextUpdate_runs_one_frame_after_the_next_update()
    {
        NTools.CallOnNextUpdate(() => trace.Add("now"));
        stage.Step();
        // The first update after the call leaves the action waiting, and the second runs it.
        Assert.Empty(trace);
        stage.Step();
        Assert.Equal(["now"], trace);
    }
}
