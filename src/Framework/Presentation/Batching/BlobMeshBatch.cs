namespace Gloamcraft.Framework;

/// <summary>Draws what up to fifty figures stand on, with one renderer.</summary>
public sealed class BlobMeshBatch : SceneBehaviourProxy
{
    public const int MaxBlobs = 50;

    private static readonly Vector4 Nowhere = new(-10, -10, 1, 1);
    private static readonly int Data = ShaderProperty.Id("_BatchData"), Looks = ShaderProperty.Id("_BatchLooks");
    private static BlobMeshBatch? instance;

    [Authored] public Renderer? Renderer;

    private readonly List<BlobMesh> blobs = [];

    /// <summary>The one of the loaded scenes, put where its blobs' places count from.</summary>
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

    /// <summary>Place and size of each on the ground.</summary>
    public Vector4[] BlobData { get; } = new Vector4[MaxBlobs];

    /// <summary>The look of each.</summary>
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

/// <summary>A spot on the ground where its object stands.</summary>
public sealed class BlobMesh : SceneBehaviourProxy, IVfxPoolObject
{
    /// <summary>What its shader makes of it; without any it is a shadow.</summary>
    public Vector4 Look { get; set; }

    /// <summary>The pool of views hands the object out again.</summary>
    public void OnFetch() => BlobMeshBatch.Instance?.Add(this);

    public void OnRelease() => BlobMeshBatch.Instance?.Remove(this);
}
