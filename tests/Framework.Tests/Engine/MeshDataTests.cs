/*
 * Checks mesh data without drawing it: how a growing vertex list is handed to a mesh, and whether
 * generated cones, boxes and quads have the right corners, winding and normals. Expected positions
 * and indices are written out, so a changed vertex order fails even if the shape stays the same.
 */
namespace Gloamcraft.Framework.Tests;

public class MeshDataTests
{
    [Fact]
    public void Only_the_used_part_of_a_vertex_list_is_applied_to_the_mesh()
    {
        var list = new VaryingUV2List();
        var mesh = new Mesh();
        var seen = new List<int>();
        // The list is still empty, so the setter is not called and seen gets no entry.
        list.ApplyArrayToMesh(3, mesh, array => seen.Add(array.Length));
        for (var i = 0; i < 6; i++)
            list.Add(new Vector2(i, 0));
        list.ApplyArrayToMesh(4, mesh, array => seen.Add(array.Length));
        // A count beyond the list is cut to its 6 elements, while 4 is kept as asked.
        list.ApplyArrayToMesh(100, mesh, array => seen.Add(array.Length));
        // Without a setter the list writes to its own channel, the second set of texture
        // coordinates; the first stays empty.
        list.ApplyArrayToMesh(6, mesh);
        Assert.Equal([4, 6], seen);
        Assert.Equal((0, 6), (mesh.TexCoords(0).Length, mesh.TexCoords(1).Length));
    }

    [Fact]
    public void Faces_of_generated_bodies_point_outwards()
    {
        var cone = ProceduralGeometry.GenerateCone(false, 4, 1, 1f, 1f, 2f);
        // Four sides need five columns of two vertices, as the last column repeats the first, and
        // 4 sides × 2 triangles × 3 indices make 24.
        Assert.Equal((10, 24), (cone.VertexCount, cone.Triangles.Length));
        Assert.Equal([1, 0, 2, 1, 2, 3], cone.Triangles[..6].ToArray());
        Assert.True(
            cone.Positions[1] == new Vector3(1, -2, 0) && cone.Normals[0] == Vector3.Right
                && cone.Positions[8] == cone.Positions[0]);
        Assert.True(ProceduralGeometry.GenerateCone(true, 4, 1, 1f, 1f, 2f).Normals[0] == Vector3.Left);

        var box = ProceduralGeometry.GenerateBox(2f, 4f, 6f);
        Assert.Equal(new Vector3(-1, -2, 3), box.Positions[0]);
        Assert.Equal([3, 1, 0], box.Triangles[..3].ToArray());
        // The box is centred on the origin, so a normal points outwards when its product with the
        // position is positive.
        for (var i = 0; i < 24; i++)
            Assert.True(Vector3.Dot(box.Normals[i], box.Positions[i]) > 0f, $"vertex {i}");

        var quad = ProceduralGeometry.GenerateQuad();
        Assert.True(quad.Normals[0] == Vector3.Back);
        ProceduralGeometry.CalculateMeshTangents(quad);
        Assert.True((Vector3)quad.Tangents[3] == Vector3.Right);
    }
}
