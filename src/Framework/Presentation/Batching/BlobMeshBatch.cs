namespace Gloamcraft.Framework;

/// <summary>Draws up to fifty dark spots under figures with one renderer.</summary>
public sealed class BlobMeshBatch : SceneBehaviourProxy
{
    public const int MaxBlobs = 50;

    private static readonly Vector4 Nowhere = new(-10, -10, 1, 1);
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
            BlobData[i] = new Vector4(place.Position.x, place.Position.z, place.Scale.x, place.Scale.z);
        }

        Renderer.OrNull()?.SharedMaterial?.SetVectors("_BatchData", BlobData);
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        if (instance == this)
            instance = null;
    }
}

/// <summary>A dark spot where its object stands.</summary>
public sealed class BlobMesh : SceneBehaviourProxy, IVfxPoolObject
{
    /// <summary>The pool of views hands the object out again.</summary>
    public void OnFetch() => BlobMeshBatch.Instance?.Add(this);

    public void OnRelease() => BlobMeshBatch.Instance?.Remove(this);
}
