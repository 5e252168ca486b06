namespace Gloamcraft.Platform;

/// <summary>
/// Draws a mesh whose parts are attached to the bones of a rig. The vertices are calculated by the processor, once per frame and
/// only while the figure is visible. That is fast, because each vertex depends on a single bone.
/// </summary>
public class SkinnedRenderer : Renderer
{
    private const float RoomToMove = 1.6f;

    [Authored] private Mesh? mesh;
    [Authored] private Transform? rig;

    /// <summary>Whether the detailed version of the mesh is used, for figures that are displayed large.</summary>
    [Authored] internal bool CloseUp;

    private Transform[]? bones;
    private Matrix4x4[] boneMatrices = [];
    private float[] shapeWeights = [];
    private Mesh? posed;
    private int posedFrame = -1;
    private Bounds? localBounds;

    public Mesh? SharedMesh
    {
        get => CloseUp ? mesh.OrNull()?.CloseUp : mesh.OrNull();
        set
        {
            mesh = value;
            bones = null;
            shapeWeights = [];
            DestroyNow(posed);
        }
    }

    /// <summary>The root below which bones are found by name.</summary>
    public Transform? Rig
    {
        get => rig.OrNull();
        set
        {
            rig = value;
            bones = null;
        }
    }

    /// <summary>In the order in which the mesh file first names them.</summary>
    public IReadOnlyList<Transform> Bones => bones ??= FindBones();

    /// <summary>In the object's coordinates. By default they are large enough for all usual movements.</summary>
    public Bounds LocalBounds
    {
        get => localBounds ?? DefaultBounds();
        set => localBounds = value;
    }

    public override Bounds Bounds => LocalBounds.Transformed(Transform.LocalToWorld);

    internal override Mesh? DrawnMesh
    {
        get
        {
            if (SharedMesh is not { } worn)
                return null;
            if (posedFrame != Clock.Frame || !posed.Alive())
                Pose(worn);
            return posed;
        }
    }

    /// <summary>
    /// The weight is from 0 to 100. Shapes are numbered in the order in which the mesh file first names them. An invalid index is
    /// ignored.
    /// </summary>
    public void SetShape(int index, float weight)
    {
        var count = SharedMesh?.ShapeNames.Count ?? 0;
        if (index < 0 || index >= count)
            return;
        if (shapeWeights.Length != count)
            shapeWeights = new float[count];
        shapeWeights[index] = weight;
    }

    public float GetShape(int index) => index >= 0 && index < shapeWeights.Length ? shapeWeights[index] : 0;

    public void SetShape(string name, float weight) => SetShape(SharedMesh?.ShapeNames.IndexOf(name) ?? -1, weight);

    protected internal override void EngineDestroy()
    {
        base.EngineDestroy();
        DestroyNow(posed);
    }

    private void Pose(Mesh worn)
    {
        posedFrame = Clock.Frame;
        posed = posed.OrNull() ?? Prepare(worn);
        bones ??= FindBones();
        var positions = posed.PositionChannel.Resize(worn.VertexCount);
        var normals = posed.NormalChannel.Resize(worn.VertexCount);
        worn.Positions.CopyTo(positions);
        worn.Normals.CopyTo(normals);
        AddShapes(worn, positions);
        var toHere = Transform.WorldToLocal;
        for (var i = 0; i < bones.Length; i++)
            boneMatrices[i] = toHere * bones[i].LocalToWorld;
        for (var i = 0; i < worn.Bones.Count; i++)
        {
            var run = worn.Bones[i];
            Move(positions.Slice(run.First, run.Count), normals.Slice(run.First, run.Count), boneMatrices[run.Bone]);
        }
    }

    private static void Move(Span<Vector3> positions, Span<Vector3> normals, in Matrix4x4 matrix)
    {
        for (var v = 0; v < positions.Length; v++)
        {
            positions[v] = matrix.Point(positions[v]);
            normals[v] = matrix.Direction(normals[v]);
        }
    }

    private void AddShapes(Mesh worn, Span<Vector3> positions)
    {
        for (var i = 0; i < worn.Shapes.Count; i++)
        {
            var shape = worn.Shapes[i];
            var weight = GetShape(shape.Index) / 100;
            for (var v = 0; weight != 0 && v < shape.Offsets.Length; v++)
                positions[shape.First + v] += shape.Offsets[v] * weight;
        }
    }

    private Mesh Prepare(Mesh worn)
    {
        var moving = new Mesh { Name = Name, Dynamic = true };
        moving.ShareLook(worn);
        return moving;
    }

    private Transform[] FindBones()
    {
        var root = Rig ?? Transform;
        var names = SharedMesh?.BoneNames ?? [];
        var found = new Transform[names.Count];
        boneMatrices = new Matrix4x4[names.Count];
        for (var i = 0; i < found.Length; i++)
        {
            var bone = root.Descendant(names[i]);
            if (bone == null)
                EngineLog.Warning($"The rig of '{Name}' has no bone '{names[i]}'.");
            found[i] = bone ?? Transform;
        }

        return found;
    }

    private Bounds DefaultBounds()
    {
        if (!mesh.Alive())
            return default;
        var size = MathF.Max(mesh.Bounds.Size.Length, 1) * RoomToMove;
        return new Bounds(new Vector3(0, size / 2), new Vector3(size, size * 1.2f, size));
    }
}
