namespace Gloamcraft.Framework;

/// <summary>
/// A list inside a scrollable viewport. The positions and sizes of all items are calculated in advance, so only visible items
/// need a renderer. Items can have different sizes, share a line and be separated by gap entries. The primary axis is the one
/// that scrolls.
/// </summary>
public partial class NScrollableList : NBaseList
{
    /// <summary>Prevents rounding errors from moving the last item of a full line to the next line.</summary>
    private const float FineTuning = 0.05f;

    private static readonly NLogger Logger = new(nameof(NScrollableList));

    [Authored] private NDraggableContentHolder? mainPanel;
    private SimplePool<NRenderer>? poolOfRenderers;
    private readonly Dictionary<int, NRenderer> activeRenderersDictionary = [];
    [Authored] private bool snapToRenderers;
    [Authored] private SnapToRenderersOrigin snapToRenderersOrigin;
    [Authored] private Dimension leadingContentOffset;
    [Authored] private Dimension tailingContentOffset;

    /// <summary>
    /// Whether items that do not fill the panel are placed at its end, and whether the end stays visible when the panel changes
    /// its size.
    /// </summary>
    [Authored] private bool alignsToEnd;

    /// <summary>Whether the regular gap is left out after a gap entry.</summary>
    [Authored] private bool useNewGaps;

    /// <summary>Whether the gaps are adjusted so that the items fill the line.</summary>
    [Authored] private bool resizeGapsToFillAll;
    [Authored] private DimensionVector2 desiredRendererSize = new(new Vector2(100f, 50f));
    [Authored] private DimensionVector2 gap = new(new Vector2(5f, 5f));

    /// <summary>The number of items per line. 0 means as many as fit.</summary>
    [Authored] private int renderersPerSecondaryAxis = 1;
    [Authored]
    private SecondaryAxisResizeStrategyType secondaryAxisResizeStrategy = SecondaryAxisResizeStrategyType.ResizeRenderers;
    [Authored] private bool returnRenderersToPool;
    [Authored] private Orientation orientation;
    [Authored] private Dimension edgeDragAreaSize = new(100f);
    [Authored] private Dimension edgeDragSpeed = new(150f);
    [Authored] private Dimension maxEdgeDragSpeed = new(500f);
    [Authored] private bool listenToAllDragEvents;
    [Authored] private bool disableSwipeScrolling;
    private TextureProviderLock? textureLock;
    private Vector2 laidOutPanel;

    /// <summary>The length of the panel at the last layout.</summary>
    private Dimension laidOutLength;

    public enum Orientation
    {
        Vertical = 0,
        Horizontal = 1,
    }

    /// <summary>Says how items fill a line on the secondary axis.</summary>
    public enum SecondaryAxisResizeStrategyType
    {
        DoNotResize = 0,
        ResizeRenderers = 1,
        ResizeGaps = 2,
    }

    public enum SnapToRenderersOrigin
    {
        Start = 0,
        Center = 1,
    }

    public enum FocusPosition
    {
        Beginning = 0,
        Center = 1,
        End = 2,
        NearestEdge = 3,
        TopEdge = 4,
        BottomEdge = 5,
    }

    public bool IsHorizontal => orientation == Orientation.Horizontal;
    public bool IsVertical => orientation == Orientation.Vertical;

    public Orientation ListOrientation
    {
        get => orientation;
        set
        {
            orientation = value;
            UpdateOrientation();
            UpdateList();
        }
    }

    /// <summary>In actual pixels.</summary>
    public Vector2 DesiredRendererSize { get => desiredRendererSize.Vector2; set => Change(desiredRendererSize, value); }

    /// <summary>In actual pixels.</summary>
    public Vector2 Gap { get => gap.Vector2; set => Change(gap, value); }
    public int RenderersPerSecondaryAxis
    {
        get => renderersPerSecondaryAxis;
        set => Change(ref renderersPerSecondaryAxis, value);
    }

    public SecondaryAxisResizeStrategyType SecondaryAxisResizeStrategy
    {
        get => secondaryAxisResizeStrategy;
        set => Change(ref secondaryAxisResizeStrategy, value);
    }

    public bool RecalculateGapsToFillAll { get => resizeGapsToFillAll; set => Change(ref resizeGapsToFillAll, value); }
    public Dimension LeadingContentOffset { get => leadingContentOffset; set => Change(ref leadingContentOffset, value); }
    public Dimension TailingContentOffset { get => tailingContentOffset; set => Change(ref tailingContentOffset, value); }

    /// <summary>Whether renderers of invisible items are returned to the pool.</summary>
    public bool ReturnRenderersToPool
    {
        get => returnRenderersToPool;
        set
        {
            if (value == returnRenderersToPool)
                return;
            returnRenderersToPool = value;
            UpdateList();
            if (value)
                SafeSubscribe(MainPanel, NDraggableContentHolder.OnDraggableContentMoved, OnDraggableContentMoved);
            else
                MainPanel.Unsubscribe(NDraggableContentHolder.OnDraggableContentMoved, OnDraggableContentMoved);
        }
    }

    public bool SnapToRenderers
    {
        get => snapToRenderers;
        set
        {
            if (value == snapToRenderers)
                return;
            snapToRenderers = value;
            SetSnappingPointsToDraggablePanel();
        }
    }

    public SnapToRenderersOrigin SnapToRenderersOriginType
    {
        get => snapToRenderersOrigin;
        set
        {
            if (value == snapToRenderersOrigin)
                return;
            snapToRenderersOrigin = value;
            SetSnappingPointsToDraggablePanel();
        }
    }

    /// <summary>In actual pixels per second. The next two properties are also in actual pixels.</summary>
    public float EdgeDragSpeed { get => edgeDragSpeed; set => Dimension.Assign(ref edgeDragSpeed, value); }
    public float MaxEdgeDragSpeed { get => maxEdgeDragSpeed; set => Dimension.Assign(ref maxEdgeDragSpeed, value); }
    public float DragAreaSize { get => edgeDragAreaSize; set => Dimension.Assign(ref edgeDragAreaSize, value); }

    public NDraggableContentHolder MainPanel
    {
        get
        {
            if (!mainPanel.Alive())
            {
                mainPanel = GetComponentInChildren<NDraggableContentHolder>(true)
                    ?? GuiUtil.InstantiateNComponent<NDraggableContentHolder>(this, nameof(NDraggableContentHolder));
            }
            return mainPanel;
        }
    }

    public SimplePool<NRenderer> PoolOfRenderers
    {
        get => poolOfRenderers ??= new SimplePool<NRenderer>(() => CreateRenderer()!, 0, null, ActivateRenderer);
        set => poolOfRenderers = value;
    }

    /// <summary>The number of unused renderers that are kept for the next line.</summary>
    public virtual int MinimalNumberOfRenderersInPool
    {
        get
        {
            if (renderersPerSecondaryAxis != 0)
                return renderersPerSecondaryAxis;
            var size = Secondary(DesiredRendererSize);
            return size > 0f ? Scalar.CeilToInt((IsHorizontal ? Height : Width) / size) : 0;
        }
    }

    /// <summary>Keeps textures in memory for the users of this list. It is released when the list is cleared.</summary>
    public TextureProviderLock TextureLock => textureLock ??= new TextureProviderLock();

    public override NRenderer? GetRendererForIndex(int index) => activeRenderersDictionary.GetValueOrDefault(index);

    /// <summary>Recalculates the whole layout.</summary>
    public virtual void UpdateList()
    {
        if (DataProvider == null)
            return;
        if (resizeGapsToFillAll)
            RecalculateGapsToFillAllImpl();
        var contentSize = UpdatePrecalculatedRendererPositionList();
        SnapVisibleRenderersToGrid(true);
        ResizeContentGroup(contentSize);
        laidOutLength = PanelSize;
    }

    protected override NRenderer? CreateRenderer() => InstantiateRenderer(MainPanel.ContentGroup!, RendererTemplate);

    protected virtual void ResizeContentGroup(float size)
    {
        if (IsHorizontal)
            MainPanel.ContentGroup!.Resize(size, MainPanel.Height);
        else
            MainPanel.ContentGroup!.Resize(MainPanel.Width, size);
    }

    protected override void OnDataProviderChanged()
    {
        base.OnDataProviderChanged();
        RemoveUnusedRenderers();
        UpdateList();
        MainPanel.ContentChanged(true);
        SetSnappingPointsToDraggablePanel();
        MainPanel.UpdateShadowOverlays();
    }

    protected override void OnStart()
    {
        base.OnStart();
        SubscribeToDrags();
        if (returnRenderersToPool)
            SafeSubscribe(MainPanel, NDraggableContentHolder.OnDraggableContentMoved, OnDraggableContentMoved);
    }

    protected override void SizeChanged()
    {
        base.SizeChanged();
        FollowSize();
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        textureLock?.Clear();
    }

    /// <summary>Updates the layout, the viewport and its snap positions after the list was resized.</summary>
    private void FollowSize()
    {
        if (DataProvider == null)
            return;
        var before = (laidOutPanel, ContentGroupSize);
        var staysAtEnd = alignsToEnd && CurrentContentOffset + ContentGroupSize < laidOutLength + 1f;
        UpdateList();
        laidOutPanel = PanelArea;
        if (MathUtil.Approximately(before.laidOutPanel, laidOutPanel)
            && MathUtil.Approximately(before.ContentGroupSize, ContentGroupSize))
        {
            return;
        }

        MainPanel.ContentChanged(true);
        SetSnappingPointsToDraggablePanel();
        if (staysAtEnd)
            ScrollToBottom(animate: false);
    }

    private float Primary(Vector2 v) => IsHorizontal ? v.x : v.y;

    private float Secondary(Vector2 v) => IsHorizontal ? v.y : v.x;

    private Vector2 Along(float primary, float secondary) =>
        IsHorizontal ? new Vector2(primary, secondary) : new Vector2(secondary, primary);

    private void Change(DimensionVector2 pair, Vector2 value)
    {
        if (pair.Approximately(value))
            return;
        pair.SetValue(value);
        UpdateList();
    }

    private void Change(ref Dimension field, Dimension value)
    {
        if (MathUtil.Approximately(field.ActualValue, value.ActualValue))
            return;
        field = value;
        UpdateList();
    }

    private void Change<T>(ref T field, T value)
        where T : struct
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        UpdateList();
    }
}
