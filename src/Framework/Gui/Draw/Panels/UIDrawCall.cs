namespace Gloamcraft.Framework;

/// <summary>
/// The mesh of a run of widgets that share one material, drawn with a private copy of that material. A panel borrows it
/// from the pool of all draw calls.
/// </summary>
public partial class UIDrawCall : SceneBehaviourExtender
{
    public enum Clipping
    {
        None = 0,
        AlphaClip = 2,
    }

    /// <summary>Where the queues of the GUI begin.</summary>
    internal const int FirstRenderQueue = 3000;

    private Material? mSharedMat;
    private MeshRenderer mRen;
    private Material? mMat;
    private bool needToSort;
    private bool isDirty;
    private int mRenderQueue;
    private UIPanel? panel;
    private Transform cachedTransform;
    private readonly UIMeshBuffer meshBuffer = new();
    private readonly List<UIWidget> widgets = [];

    public UIPanel? Panel
    {
        get => panel;
        set
        {
            if (ReferenceEquals(value, panel))
                return;
            panel = value;
            UpdateMaterials();
        }
    }

    /// <summary>The panel's depth times 150, and the index in the panel.</summary>
    public int renderQueue
    {
        get => mRenderQueue;
        set
        {
            if (value == mRenderQueue)
                return;
            mRenderQueue = value;
            if (mMat.Alive() && mSharedMat.Alive())
                mMat.RenderQueue = value + FirstRenderQueue;
        }
    }

    public bool IsDirty => isDirty;
    public Mesh? CurrentMesh { get => mRen.SharedMesh; set => mRen.SharedMesh = value; }
    public int NumberOfWidgets => widgets.Count;

    /// <summary>Two for each quad.</summary>
    public int triangles => meshBuffer.PeekMesh().OrNull()?.VertexCount / 2 ?? 0;

    public void SetDirty() => isDirty = true;

    /// <summary>Only for a widget's own setter.</summary>
    public void AddWidget(UIWidget? widget)
    {
        if (!widget.Alive())
        {
            NLog.FatalError("Trying to add a null widget to panel's widget list!");
            return;
        }

        widgets.Add(widget);
        needToSort = true;
    }

    public void RemoveWidget(UIWidget widget)
    {
        isDirty = true;
        var index = widgets.LastIndexOf(widget);
        if (index >= 0)
            widgets.RemoveAt(index);
    }

    /// <summary>Gathers all widgets, in order of their depths. Those that show nothing any more leave.</summary>
    public void WidgetGeometryToBuffers()
    {
        if (needToSort)
        {
            UIWidget.SortByDepth(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(widgets));
            needToSort = false;
        }

        var colorOver = false;
        var colorOverAllowed = GuiSettings.Instance.ColorOverEnabled;
        for (var i = 0; i < widgets.Count; i++)
        {
            var widget = widgets[i];
            if (!widget.Alive())
            {
                widgets.RemoveAt(i--);
            }
            else if (widget.IsDrawable)
            {
                colorOver |= colorOverAllowed && widget.ColorOver.a != 0;
            }
            else
            {
                widget.DrawCall = null;
                i--;
            }
        }

        foreach (var widget in widgets)
        {
            widget.Geometry.GeometryToBuffers();
            if (colorOver && widget.Geometry.uvs2.size == 0)
                UIGeometry.uv2Buffer.AddRange(widget.ColorOver.PackToVector2(), widget.Geometry.verts.size);
        }

        UpdateColorOverEnabled(colorOver);
        isDirty = false;
    }

    public void BuffersToMesh()
    {
        var mesh = meshBuffer.GetMesh();
        UIGeometry.BuffersToMesh(mesh);
        CurrentMesh = mesh;
    }

    /// <summary>Meshes are built in the panel's space, and draw calls have no parent.</summary>
    internal void Place(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        cachedTransform.LocalRotation = rotation;
        cachedTransform.LocalScale = scale;
        cachedTransform.LocalPosition = position;
    }

    protected override void EngineAwake()
    {
        cachedTransform = Transform;
        mRen = SceneObject.AddComponent<MeshRenderer>();
    }

    protected override void EngineDestroy()
    {
        meshBuffer.Clear();
        Destroy(mMat);
        widgets.Clear();
    }
}
