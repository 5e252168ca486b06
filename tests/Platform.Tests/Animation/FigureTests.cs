/*
 * Loads small meshes, rigs and clips from XML and checks where bones, shapes and relative clips
 * move them. SkinnedRenderer finds its bones by name among the child objects, and DrawnMesh gives
 * the deformed mesh, whose recalculated bounds reveal the movement.
 */
using System.Linq;

namespace Gloamcraft.Platform.Tests;

public class FigureTests
{
    [Fact]
    public void Skinned_mesh_follows_its_bones_and_shapes()
    {
        using var stage = new Stage(("Arm.xml", """
            <Mesh>
              <Box bone="Elbow" size="1 1 1" pos="0 0.5 0"/>
              <Ball shape="Blown" grow="3 3 3"/>
            </Mesh>
            """));
        var figure = new SceneObject("Figure");
        var elbow = new SceneObject("Elbow", figure);
        var renderer = figure.AddComponent<SkinnedRenderer>();
        renderer.SharedMesh = Content.Load<Mesh>("Arm");
        elbow.Transform.LocalPosition = new Vector3(5, 0, 0);
        renderer.SetShape("Blown", 50);
        var drawn = renderer.DrawnMesh!;
        drawn.RecalculateBounds();

        // The box reaches 0.5 to each side of its bone, which was moved to 5.
        Assert.Equal(5.5f, drawn.Bounds.Max.x, 3);
        // At 50 percent the ball is halfway between a radius of 0.5 and its threefold, 1.5.
        Assert.Equal(-1, drawn.Bounds.Min.y, 3);

        renderer.SharedMesh = new Mesh();
        Assert.Equal(0, renderer.DrawnMesh!.Triangles.Length);
        Assert.Empty(stage.Logged);
    }

    [Fact]
    public void Bones_and_shapes_are_numbered_in_the_order_of_the_mesh_file()
    {
        // Both Sunk boxes share one shape, number 0, so Risen is number 1. Each bone of the lathe
        // gets its own ring, and the three rings start at the same place.
        using var stage = new Stage(("Bolt.xml", """
            <Mesh>
              <Lathe bone="Start|Middle|End" profile="0.5 0, 0.5 0, 0.5 0" rot="0 0 -90" sides="4"/>
              <Box bone="Start" shape="Sunk" to="0 -10 0"/>
              <Box bone="Start" shape="Sunk" to="0 -10 0"/>
              <Box bone="Start" shape="Risen" to="0 10 0"/>
            </Mesh>
            """));
        var bolt = new SceneObject("Bolt");
        // The objects are created in another order than the mesh names its bones, so numbering by
        // children would fail below.
        foreach (var name in new[] { "End", "Start", "Middle" })
            _ = new SceneObject(name, bolt);
        var renderer = bolt.AddComponent<SkinnedRenderer>();
        renderer.SharedMesh = Content.Load<Mesh>("Bolt");
        Assert.Equal(["Start", "Middle", "End"], renderer.Bones.Select(bone => bone.Name));

        renderer.Bones[^1].Position = new Vector3(7, 0, 0);
        renderer.SetShape(1, 50);
        // No shape has number 2; the call is ignored, and GetShape returns 0 for it.
        renderer.SetShape(2, 100);
        var drawn = renderer.DrawnMesh!;
        drawn.RecalculateBounds();
        // The ring of End lies at x = 7. Risen lifts its box by half of 10, so the top is 5 + 0.5,
        // and Sunk without weight leaves the bottom at -0.5.
        Assert.Equal((7, 5.5, -0.5),
            (Math.Round(drawn.Bounds.Max.x, 3), Math.Round(drawn.Bounds.Max.y, 3), Math.Round(drawn.Bounds.Min.y, 3)));
        Assert.Equal((50f, 0f), (renderer.GetShape(1), renderer.GetShape(2)));
    }

    [Fact]
    public void Relative_clip_moves_bones_from_their_rest_pose_and_resets_the_others()
    {
        using var stage = new Stage(
            ("Rest.xml", """<Clip><Curve bone="Arm" moves="position"/><Curve bone="Arm" moves="scale"/></Clip>"""),
            ("Grow.xml", """<Clip base="Rest" relative="true"><Curve bone="Arm" moves="scale" all="0 3"/></Clip>"""),
            ("Lift.xml", """<Clip base="Rest" relative="true"><Curve bone="Arm" moves="position" y="0 1"/></Clip>"""),
            ("Toy.xml",
                """<Object><ClipPlayer/><Object name="Rig"><Object name="Arm" pos="1 2 3" scale="2"/></Object></Object>"""));
        var toy = Content.Clone(Content.Load<SceneObject>("Toy")!);
        var arm = toy.Transform.Find("Rig/Arm")!;
        // Position is added to the rest pose, 2 + 1 = 3, and scale multiplied, 2 * 3 = 6. What the
        // present clip does not move returns to rest: Lift resets the scale to 2, and the second
        // Grow resets y to 2.
        foreach (var (clip, y, size) in new[] { ("Grow", 2f, 6f), ("Lift", 3f, 2f), ("Grow", 2f, 6f) })
        {
            toy.GetComponent<ClipPlayer>()!.Play(Content.Load<Clip>(clip));
            stage.Step();
            Assert.Equal((new Vector3(1, y, 3), size), (arm.LocalPosition, arm.LocalScale.x));
        }
    }
}
