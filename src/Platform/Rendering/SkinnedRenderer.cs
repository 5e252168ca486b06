/*
 * Deforms a mesh on the CPU and hands the result to the renderer as a second mesh. Reading
 * DrawnMesh triggers Pose at most once per frame; it refills the copy from the source mesh, adds
 * the weighted shapes and then moves runs of vertices with their bones. The bone array runs
 * parallel to the mesh's bone list, and the weights to its shape list. A new mesh therefore
 * discards both, while a new rig discards only the bones.
 */
namespace Gloamcraft.Platform;

/// <summary>
/// Draws a mesh whose parts hang on the bones of a rig. The vertices are placed here, once a frame and only while a camera
/// sees the figure; bodies hang on single bones, so that is little work.
/// </summary>
public class SkinnedRenderer : Renderer
{
    private const float RoomToMove = 1.6f;

    [Authored] private Mesh? mesh;
    [Authored] private Transform? rig;

    private Transform?[]? bones;
    private float[] shapeWeights = [];
    private Mesh? posed;
    private int posedFrame = -1;
    private Bounds? localBounds;

    public Mesh? SharedMesh
    {
        get => mesh.OrNull();
        set
        {
            mesh = value;
            bones = null;
            shapeWeights = [];
            // The copy holds the old mesh's colours, texture coordinates and triangles. Once it is
            // destroyed, the next read of DrawnMesh prepares another.
            DestroyNow(posed);
        }
    }

    /// <summary>Bones are found by name below it.</summary>
    public Transform? Rig
    {
        get => rig.OrNull();
        set
        {
            rig = value;
            bones = null;
        }
    }

    /// <summary>In this object's space. Until somebody sets it, it has room for every ordinary movement.</summary>
    public Bounds LocalBounds
    {
        get => localBounds ?? Roomy();
        set => localBounds = value;
    }

    public override Bounds Bounds => LocalBounds.Transformed(Transform.LocalToWorld);

    internal override Mesh? DrawnMesh
    {
        get
        {
            if (!mesh.Alive())
                return null;
            // A weight or bone changed after this frame's pose shows from the next frame on.
            if (posedFrame != Clock.Frame || !posed.Alive())
                Pose();
            return posed;
        }
    }

    /// <summary>0 to 100. Unknown shapes are ignored.</summary>
    public void SetShape(string name, float weight)
    {
        if (!mesh.Alive())
            return;
        // Weights exist only after the first call. Until then GetShape returns 0 and AddShapes has
        // nothing to do.
        if (shapeWeights.Length != mesh.Shapes.Count)
            shapeWeights = new float[mesh.Shapes.Count];
        for (var i = 0; i < shapeWeights.Length; i++)
        {
            if (mesh.Shapes[i].Name == name)
                shapeWeights[i] = weight;
        }
    }

    public float GetShape(string name)
    {
        for (var i = 0; i < shapeWeights.Length; i++)
        {
            if (mesh.Alive() && mesh.Shapes[i].Name == name)
                return shapeWeights[i];
        }

        return 0;
    }

    protected internal override void EngineDestroy()
    {
        base.EngineDestroy();
        DestroyNow(posed);
    }

    private void Pose()
    {
        posedFrame = Clock.Frame;
        posed = posed.OrNull() ?? Prepare();
        bones ??= FindBones();
        var positions = posed.PositionChannel.Resize(mesh!.VertexCount);
        var normals = posed.NormalChannel.Resize(mesh.VertexCount);
        // Shapes and bones change the vertices in place, so they must start from the source mesh
        // again, or movements would add up from frame to frame.
        mesh.Positions.CopyTo(positions);
        mesh.Normals.CopyTo(normals);
        // Offsets are added before the bones move the vertices, so they turn along with the bone.
        AddShapes(positions);
        var toHere = Transform.WorldToLocal;
        for (var i = 0; i < bones.Length; i++)
        {
            // Vertices of a missing bone keep their place from the mesh, taken as this object's
            // space.
            if (bones[i] is not { } bone)
                continue;
            // No rest pose is removed first, so the vertices of a run must be stored relative to
            // their bone.
            var matrix = toHere * bone.LocalToWorld;
            var run = mesh.Bones[i];
            for (var v = run.First; v < run.First + run.Count; v++)
            {
                positions[v] = matrix.Point(positions[v]);
                normals[v] = matrix.Direction(normals[v]);
            }
        }
    }

    private void AddShapes(Span<Vector3> positions)
    {
        for (var i = 0; i < shapeWeights.Length; i++)
        {
            if (shapeWeights[i] == 0)
                continue;
            var shape = mesh!.Shapes[i];
            // A weight of 50 adds half of the offset, and several shapes add up.
            for (var v = 0; v < shape.Offsets.Length; v++)
                positions[shape.First + v] += shape.Offsets[v] * (shapeWeights[i] / 100);
        }
    }

    /// <summary>What never changes is copied once.</summary>
    private Mesh Prepare()
    {
        var copy = new Mesh { Name = Name, Dynamic = true };
        copy.SetColors(mesh!.Colors);
        copy.SetTexCoords(0, mesh.TexCoords());
        copy.SetTriangles(mesh.Triangles);
        return copy;
    }

    /// <summary>
    /// The result is kept until the mesh or rig is set again, so bones that are added or renamed
    /// later go unnoticed.
    /// </summary>
    private Transform?[] FindBones()
    {
        var root = Rig ?? Transform;
        var found = new Transform?[mesh!.Bones.Count];
        for (var i = 0; i < found.Length; i++)
        {
            found[i] = Descendant(root, mesh.Bones[i].Name);
            if (found[i] == null)
                Host.LogWarning($"The rig of '{Name}' has no bone '{mesh.Bones[i].Name}'.");
        }

        return found;
    }

    /// <summary>
    /// Searches depth first, starting with the given transform itself; among equal names the first
    /// one found wins.
    /// </summary>
    private static Transform? Descendant(Transform from, string name)
    {
        if (from.SceneObject.Name == name)
            return from;
        for (var i = 0; i < from.ChildCount; i++)
        {
            if (Descendant(from.GetChild(i), name) is { } found)
                return found;
        }

        return null;
    }

    private Bounds Roomy()
    {
        if (!mesh.Alive())
            return default;
        // A mesh with a diagonal of 2 gets a size of 3.2, thus a box 3.84 high around a centre at
        // 1.6, which reaches from -0.32 to 3.52.
        var size = MathF.Max(mesh.Bounds.Size.Length, 1) * RoomToMove;
        return new Bounds(new Vector3(0, size / 2), new Vector3(size, size * 1.2f, size));
    }
}
