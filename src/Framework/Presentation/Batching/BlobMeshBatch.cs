namespace Gloamcraft.Framework;

/// <summary>Draws the spots below up to fifty figures with one renderer.</summary>
public sealed class BlobMeshBatch : SceneBehaviourProxy
{
    public const int MaxBlobs = 50;

    private static readonly Vector4 Nowhere = new(-10, -10, 1, 1);
    private static readonly int Data = ShaderProperty.Id("_BatchData"), Looks = ShaderProperty.Id("_BatchLooks");
    private static BlobMeshBatch? instance;

    [Authored] public Renderer? Renderer;

    private readonly List<BlobMesh> blobs = [];

    /// <summary>
    /// The instance in the loaded scenes. It is moved to the origin, because the positions of the spots are world coordinates.
    /// </summary>
    public static BlobMeshBatch? Instance
    {
        get
        {
            if (instance.Alive() || SceneObject.FindComponent<BlobMeshBatch>() is not { } found)
                return instance.OrNull();
            found.Transform.Position = Vector3.Zero;
            found.Transform.LocalScale = Vector3.One;
            found.Transform.Rotation = Quaternion.Identity;
            return instance = found;
        }
    }

    /// <summary>The position and size of each spot on the ground.</summary>
    public Vector4[] BlobData { get; } = new Vector4[MaxBlobs];

    /// <summary>The shader parameters of each spot.</summary>
    public Vector4[] BlobLooks { get; } = new Vector4[MaxBlobs];

    public void Add(BlobMesh blob)
    {
        if (!blobs.Contains(blob))
            blobs.Add(blob);
    }

    public void Remove(BlobMesh blob) => blobs.Remove(blob);

    protected override void EngineLateUpdate()
    {
        blobs.RemoveAll(static blob => !blob.Alive());
        for (var i = 0; i < MaxBlobs; i++)
        {
            if (i >= blobs.Count)
            {
                BlobData[i] = Nowhere;
                continue;
            }

            var place = blobs[i].Transform;
            BlobData[i] = new Vector4(place.Position.x, place.Position.z, MathF.Abs(place.Scale.x), MathF.Abs(place.Scale.z));
            BlobLooks[i] = blobs[i].Look;
        }

        if (Renderer.OrNull()?.SharedMaterial is not { } material)
            return;
        material.SetVectors(Data, BlobData);
        material.SetVectors(Looks, BlobLooks);
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        if (instance == this)
            instance = null;
    }
}

/// <summary>A spot on the ground below its object, such as a shadow.</summary>
public sealed class BlobMesh : SceneBehaviourProxy, IVfxPoolObject
{
    /// <summary>Parameters of the shader. Zeros draw a shadow.</summary>
    public Vector4 Look { get; set; }

    /// <summary>Called when the object is taken from the pool.</summary>
    public void OnFetch() => BlobMeshBatch.Instance?.Add(this);

    public void OnRelease() => BlobMeshBatch.Instance?.Remove(this);
}
