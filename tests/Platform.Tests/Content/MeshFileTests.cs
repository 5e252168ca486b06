using System.Linq;

namespace Gloamcraft.Platform.Tests;

public class MeshFileTests
{
    [Theory]
    [InlineData("""<Group pos="4 0 0" scale="2"><Box/></Group>""", 8, "3 -1 -1", "5 1 1")]
    [InlineData("""<Box pos="2 0 0" mirror="x"/>""", 2, "-2.5 -0.5 -0.5", "2.5 0.5 0.5")]
    [InlineData("""<Repeat count="3" step="2 0 0" at="0 0 0, 0 0 5"><Box/></Repeat>""", 6, "-0.5 -0.5 -0.5", "4.5 0.5 5.5")]
    [InlineData("""<Repeat count="4" turn="0 90 0"><Box pos="3 0 0"/></Repeat>""", 4, "-3.5 -0.5 -3.5", "3.5 0.5 3.5")]
    [InlineData(
        """<Repeat count="2" step="0 2 0" pick="true"><Box/><Box flat="true"/></Repeat>""", 2, "-0.5 -0.5 -0.5", "0.5 2.5 0.5")]
    [InlineData(
        """<Part name="P"><Box/></Part><Use part="P" pos="0 3 0"/><Use mesh="Cube"/>""", 2, "-0.5 -0.5 -0.5", "0.5 3.5 0.5")]
    [InlineData("""<Use mesh="Tower" without="Ball Cube"/>""", 1, "-0.5 0.5 -0.5", "0.5 1.5 0.5")]
    [InlineData("""<Prism outline="0 0, 0 2, 1 2, 1 1, 2 1, 2 2, 3 2, 3 0" pos="1 1 1"/>""", 5, "1 1 0.5", "4 3 1.5")]
    [InlineData("""<Prism outline="3 0, 3 2, 2 2, 2 1, 1 1, 1 2, 0 2, 0 0" pos="1 1 1"/>""", 5, "1 1 0.5", "4 3 1.5")]
    [InlineData("""<Horn path="0 -1 0 0, 0 0 0 1, 0 1 0 0" sides="4"/>""", 1.333f, "-1 -1 -1", "1 1 1")]
    [InlineData("""<Horn path="2 0 0 1, -2 0 0 1" sides="4"/>""", 8.667f, "-2.5 -1 -1", "2.5 1 1")]
    [InlineData("""<Box pos="0 0 2" orbit="0 90 0"/>""", 1, "1.5 -0.5 -0.5", "2.5 0.5 0.5")]
    public void Arranged_bodies_are_closed_and_their_faces_point_outwards(string bodies, float volume, string min, string max)
    {
        using var stage = new Stage(("Made.xml", $"<Mesh>{bodies}</Mesh>"), ("Cube.xml", "<Mesh><Box/></Mesh>"),
            ("Tower.xml", """<Mesh><Use mesh="Cube"/><Box pos="0 1 0"/></Mesh>"""));
        var mesh = Content.Load<Mesh>("Made")!;

        // This sum is the mesh's volume. Missing, duplicate and inverted faces change it.
        var corners = mesh.Triangles.ToArray().Select(corner => mesh.Positions[corner]);
        Assert.Equal(volume, corners.Chunk(3).Sum(face => Vector3.Dot(face[0], Vector3.Cross(face[1], face[2]))) / 6, 3);
        Assert.True(mesh.Bounds.Min == Vector3.Parse(min) && mesh.Bounds.Max == Vector3.Parse(max), mesh.Bounds.ToString());
        Assert.Empty(stage.Logged);
    }

    [Fact]
    public void Scattered_positions_depend_only_on_the_seed()
    {
        using var stage = new Stage(Wood("A", 3), Wood("B", 3), Wood("C", 4));

        Assert.Equal(Places("A"), Places("B"));
        Assert.NotEqual(Places("A"), Places("C"));

        static Vector3[] Places(string name) => Content.Load<Mesh>(name)!.Positions.ToArray();
        static (string, string) Wood(string name, int seed) =>
            ($"{name}.xml", $"""<Mesh><Repeat count="9" seed="{seed}" spread="5 0 5"><Ball rough="0.1"/></Repeat></Mesh>""");
    }

    [Fact]
    public void Bodies_inherit_bone_and_colour_from_their_group()
    {
        using var stage = new Stage(("Arm.xml", """
            <Mesh><Group bone="Arm" color="#ff0000"><Box/><Box bone="Hand" color="#0000ff"/><Box/></Group><Box/></Mesh>
            """));
        var mesh = Content.Load<Mesh>("Arm")!;

        Assert.Equal([("Arm", 0), ("Hand", 24), ("Arm", 48)], mesh.Bones.Select(bone => (mesh.BoneNames[bone.Bone], bone.First)));
        Assert.Equal([false, true, false, true], mesh.Colors.ToArray().Chunk(24).Select(box => box[0].b > 0));
    }

    [Fact]
    public void Used_mesh_takes_the_users_colours_and_its_mirror_image_the_other_sides_bones()
    {
        using var stage = new Stage(
            ("Arms.xml", """
                <Mesh sleeve="#00ff00" hand="#0000ff">
                  <Box bone="R_Arm" color="sleeve" mirror="x"/>
                  <Group bone="R_Hand"><Box color="hand" mirror="x"/></Group>
                </Mesh>
                """),
            ("Toy.xml", """<Mesh sleeve="cloth" cloth="side"><Use mesh="Arms"/></Mesh>"""));
        var mesh = Content.Load<Mesh>("Toy")!;

        Assert.Equal(["R_Arm", "L_Arm", "R_Hand", "R_Hand"], mesh.Bones.Select(bone => mesh.BoneNames[bone.Bone]));
        Color32 side = new(255, 255, 255, 0), blue = new(0, 0, 255, 255);
        Assert.Equal([side, side, blue, blue], mesh.Colors.ToArray().Chunk(24).Select(box => box[1]));
    }

    [Fact]
    public void Close_up_mesh_is_rounder_and_has_fine_details_but_keeps_facets()
    {
        using var stage = new Stage(("Round.xml", """<Mesh><Ball/><Box pos="9 0 0" fine="true"/></Mesh>"""),
            ("Gem.xml", """<Mesh><Group flat="true"><Ball sides="4"/></Group></Mesh>"""));
        var round = Content.Load<Mesh>("Round")!;
        var gem = Content.Load<Mesh>("Gem")!;

        Assert.True(round.CloseUp.VertexCount > 4 * round.VertexCount);
        Assert.True(round.Bounds.Max.x < 1 && round.CloseUp.Bounds.Max.x > 9);
        Assert.Equal(gem.Positions, gem.CloseUp.Positions);
    }

    [Theory]
    [InlineData("""<Horn path="0 0 0 1"/>""", "two places")]
    [InlineData("""<Box color="skin"/>""", "skin")]
    [InlineData("""<Part name="P"><Use part="P"/></Part><Use part="P"/>""", "no part 'P'")]
    [InlineData("""<Box mirror="y"/>""", "not in 'y'")]
    [InlineData("""<Prism outline="0 0, 1 1"/>""", "three corners")]
    [InlineData("""<Group rough="0.1"><Box bone="Arm"/></Group>""", "one by one")]
    public void Faults_in_mesh_files_are_reported(string bodies, string fault)
    {
        using var stage = new Stage(("Made.xml", $"<Mesh>{bodies}</Mesh>"));
        Content.Load<Mesh>("Made");
        Assert.Contains(fault, Assert.Single(stage.Logged));
    }
}
