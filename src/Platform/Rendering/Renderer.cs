namespace Gloamcraft.Platform;

/// <summary>
/// A component that cameras draw. Several renderers can share a material. Reading <see cref="Material"/> creates a copy for this
/// renderer, which the caller must destroy.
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
    /// This renderer's own copy of the material, which is created when it is first read. An assigned material is used as the
    /// copy.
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

    /// <summary>The index of the lightmap that this renderer uses, or -1.</summary>
    [Authored] public int LightmapIndex = -1;

    /// <summary>The area in the lightmap: the scale in x and y, and the offset in z and w.</summary>
    [Authored] public Vector4 LightmapScaleOffset = new(1, 1, 0, 0);

    /// <summary>Values that only apply to this renderer and have priority over those of the material. It can be null.</summary>
    public PropertyBlock? Properties { get; set; }

    /// <summary>The bounds in world coordinates.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>The transformation of the mesh.</summary>
    internal virtual Matrix4x4 ObjectToWorld => Transform.LocalToWorld;

    /// <summary>The mesh, or null when nothing is drawn.</summary>
    internal abstract Mesh? DrawnMesh { get; }

    /// <summary>
    /// Whether the object is opaque and never changes, so that it can be cached (see <see cref="Quality.FreezesScenery"/>).
    /// </summary>
    internal virtual bool IsStatic => false;

    /// <summary>Called before a camera reads the mesh.</summary>
    internal virtual void Face(in Viewpoint eye)
    {
    }

    protected internal override void EngineEnable() => Active.Add(this);

    protected internal override void EngineDisable() => Active.Remove(this);
}
