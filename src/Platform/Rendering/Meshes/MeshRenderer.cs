namespace Gloamcraft.Platform;

/// <summary>Draws a mesh at the position of its scene object.</summary>
public class MeshRenderer : Renderer
{
    [Authored] private Mesh? mesh;
    private Mesh? ownMesh;

    public Mesh? SharedMesh
    {
        get => ownMesh ?? mesh;
        set
        {
            mesh = value;
            ownMesh = null;
        }
    }

    /// <summary>
    /// This renderer's own copy of the mesh, which is created when it is first read. The code that reads it must destroy it.
    /// </summary>
    public Mesh? Mesh
    {
        get
        {
            if (ownMesh == null && mesh.Alive())
            {
                ownMesh = new Mesh();
                ownMesh.Combine([new MeshPart(mesh!, Matrix4x4.Identity)]);
            }
            return ownMesh;
        }
        set => ownMesh = value;
    }

    public override Bounds Bounds => DrawnMesh is { } drawn ? drawn.Bounds.Transformed(Transform.LocalToWorld) : default;

    internal override Mesh? DrawnMesh => SharedMesh.Alive() ? SharedMesh : null;
}
