/*
 * Checks how a transform's world placement, its version and its sibling order react to changes in
 * the object tree. One test moves a child under a turned, mirrored and scaled parent and out
 * again, another changes the top of a chain of three, and the last reorders and destroys siblings.
 * The stage field starts a host before each test and stops it in Dispose, so the scene objects
 * need no clean-up of their own.
 */
namespace Gloamcraft.Platform.Tests;

public sealed class TransformTests : IDisposable
{
    private readonly Stage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Object_keeps_its_world_position_when_its_parent_changes()
    {
        var parent = new SceneObject("parent").Transform;
        parent.LocalPosition = new Vector3(10, 0, 0);
        parent.LocalAngles = new Vector3(0, 90, 0);
        parent.LocalScale = new Vector3(-2, 2, 2);
        var child = new SceneObject("child").Transform;
        child.LocalPosition = new Vector3(1, 2, 3);
        child.LocalAngles = new Vector3(0, 30, 0);
        // Recorded before the first parent change, so that the round trip through the mirrored
        // parent can be compared with it.
        var corner = child.TransformPoint(Vector3.One);

        child.Parent = parent;
        Assert.True(child.Position == new Vector3(1, 2, 3), child.Position.ToString());
        Assert.True(child.Scale == Vector3.One, child.Scale.ToString());
        Assert.True(Vector3.Distance(child.TransformPoint(new Vector3(0, 1, 0)), child.Position) is > 0.999f and < 1.001f);

        child.SetParent(null, keepWorldPlacement: true);
        Assert.True(
            Vector3.Distance(child.TransformPoint(Vector3.One), corner) < 0.001f, child.TransformPoint(Vector3.One).ToString());

        child.LocalPosition = new Vector3(1, 0, 0);
        child.LocalRotation = Quaternion.Identity;
        // Without keepWorldPlacement the local values stay and the parent acts on them: (1, 0, 0)
        // is scaled to (-2, 0, 0), turned by 90 degrees to (0, 0, 2) and moved to (10, 0, 2).
        child.SetParent(parent, keepWorldPlacement: false);
        Assert.True(child.Position == new Vector3(10, 0, 2), child.Position.ToString());
    }

    [Fact]
    public void World_position_follows_changes_of_all_parents()
    {
        var top = new SceneObject("top");
        var middle = new SceneObject("middle", top);
        var leaf = new SceneObject("leaf", middle).Transform;
        var version = leaf.Version;
        top.Transform.LocalPosition = Vector3.Up;
        Assert.NotEqual(version, leaf.Version);
        Assert.True(leaf.Position == Vector3.Up);
        version = leaf.Version;
        Assert.Equal(version, leaf.Version);
        leaf.Forward = Vector3.Zero;
        Assert.True(leaf.Rotation == Quaternion.Identity);
        // The top object is an ancestor of the leaf, so this would close a circle.
        Assert.Throws<InvalidOperationException>(() => top.Transform.Parent = leaf);
    }

    [Fact]
    public void Siblings_keep_their_order()
    {
        var parent = new SceneObject("parent");
        var children = Array.ConvertAll(["a", "b", "c", "d"], name => new SceneObject(name, parent).Transform);
        // The array keeps the order of creation while the siblings move: d a b c, then d b c a,
        // and d c a once b is destroyed.
        children[3].SetAsFirstSibling();
        children[0].SetAsLastSibling();
        EngineObject.DestroyNow(children[1].SceneObject);
        var order = "";
        for (var i = 0; i < parent.Transform.ChildCount; i++)
            order += parent.Transform.GetChild(i).Name + parent.Transform.GetChild(i).SiblingIndex;
        Assert.Equal("d0c1a2", order);
    }
}
