namespace Gloamcraft.Framework;

/// <summary>
/// A mesh of several widgets with the same material. It is drawn with its own copy of the material. Panels take draw calls from a
/// common pool.
/// </summary>
public partial class UIDrawCall : SceneBehaviourExtender
{
    public enum Clipping
    {
        None = 0,
        AlphaClip = 2,
    }

    /// <summary>The first render queue of the GUI.</summary>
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

    /// <summary>The panel's depth times 150, plus the index of the draw call in the panel.</summary>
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

    /// <summary>The number of triangles. Each quad has two.</summary>
    public int triangles => meshBuffer.PeekMesh().OrNull()?.VertexCount / 2 ?? 0;

    public void SetDirty() => isDirty = true;

    /// <summary>Only the widget's own property may call this.</summary>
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

    /// <summary>
    /// Collects the geometry of all widgets in the order of their depths. Widgets without geometry are removed.
    /// </summary>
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

    /// <summary>
    /// Sets the transformation to that of the panel, because the mesh uses the panel's coordinates and the draw call has no
    /// parent.
    /// </summary>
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
