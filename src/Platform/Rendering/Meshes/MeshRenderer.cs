namespace Gloamcraft.Platform;

/// <summary>Draws a mesh where its scene object is.</summary>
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

    /// <summary>This renderer's own copy, made when it is first asked for; whoever asked destroys it.</summary>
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
