namespace Gloamcraft.Framework;

public static class MeshExtensions
{
    /// <summary>Returns a new mesh with transformed vertices and normals. Tangents are copied unchanged.</summary>
    public static Mesh TransformMeshVertices(this Mesh mesh, in Matrix4x4 matrix)
    {
        var result = new Mesh();
        result.Combine([new MeshPart(mesh, matrix)]);
        result.SetTangents(mesh.Tangents);
        return result;
    }

    public static Mesh MakeCopy(this Mesh mesh)
    {
        var copy = new Mesh();
        copy.SetPositions(mesh.Positions);
        copy.SetTexCoords(0, mesh.TexCoords(0));
        copy.SetTexCoords(1, mesh.TexCoords(1));
        copy.SetNormals(mesh.Normals);
        copy.SetTangents(mesh.Tangents);
        copy.SetColors(mesh.Colors);
        copy.SetTriangles(mesh.Triangles);
        return copy;
    }

    /// <summary>The renderer's own mesh.</summary>
    public static Mesh? GetMesh(this MeshRenderer renderer) => renderer.Mesh;
}
