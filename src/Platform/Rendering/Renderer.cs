namespace Gloamcraft.Platform;

/// <summary>
/// A component that cameras draw. Several may use one shared material; writing through <see cref="Material"/> first
/// makes a copy for this renderer alone, and whoever did that destroys it.
/// </summary>
public abstract class Renderer : Component
{
    internal static readonly List<Renderer> Active = [];

    [Authored] private Material? material;
    [Authored] private int sortingOrder;
    private Material? ownMaterial;

    public int SortingOrder
    {
        get => sortingOrder;
        set => sortingOrder = value;
    }

    public Material? SharedMaterial
    {
        get => ownMaterial ?? material;
        set
        {
            material = value;
            ownMaterial = null;
        }
    }

    /// <summary>
    /// This renderer's own copy, made when it is first asked for. Setting it hands over a material as that copy.
    /// </summary>
    public Material? Material
    {
        get
        {
            if (ownMaterial == null && material.Alive())
                ownMaterial = new Material(material);
            return ownMaterial;
        }
        set => ownMaterial = value;
    }

    /// <summary>Which of the scene's lightmaps this renderer reads; -1 for none.</summary>
    [Authored] public int LightmapIndex = -1;

    /// <summary>Where in the lightmap: scale in x and y, offset in z and w.</summary>
    [Authored] public Vector4 LightmapScaleOffset = new(1, 1, 0, 0);

    /// <summary>Values of this renderer alone, laid over its material's; null for none.</summary>
    public PropertyBlock? Properties { get; set; }

    /// <summary>Bounds in the world.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>Where the mesh stands.</summary>
    internal virtual Matrix4x4 ObjectToWorld => Transform.LocalToWorld;

    /// <summary>What is drawn; null for nothing.</summary>
    internal abstract Mesh? DrawnMesh { get; }

    /// <summary>It is solid, and keeps its shape and its colours: see <see cref="Quality.FreezesScenery"/>.</summary>
    internal virtual bool StandsStill => false;

    /// <summary>Comes before a camera takes the mesh.</summary>
    internal virtual void Face(in Viewpoint eye)
    {
    }

    protected internal override void EngineEnable() => Active.Add(this);

    protected internal override void EngineDisable() => Active.Remove(this);
}
