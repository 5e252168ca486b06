namespace Gloamcraft.Framework;

/// <summary>Alternates between two meshes, so that the mesh that is being drawn isn't changed.</summary>
public sealed class UIMeshBuffer
{
    private Mesh? mesh0;
    private Mesh? mesh1;
    private bool even;

    public Mesh GetMesh()
    {
        even = !even;
        return even ? GetMesh(ref mesh0) : GetMesh(ref mesh1);
    }

    /// <summary>The mesh that was returned last.</summary>
    public Mesh? PeekMesh() => even ? mesh0 : mesh1;

    public void Clear()
    {
        EngineObject.Destroy(mesh0);
        EngineObject.Destroy(mesh1);
    }

    public void Reset()
    {
        mesh0.OrNull()?.Clear();
        mesh1.OrNull()?.Clear();
        even = false;
    }

    private static Mesh GetMesh(ref Mesh? mesh)
    {
        if (!mesh.Alive())
            mesh = new Mesh { Name = "Draw call", Dynamic = true };
        else if (mesh.VertexCount != UIGeometry.vertBuffer.size)
            mesh.Clear();
        return mesh;
    }
}
