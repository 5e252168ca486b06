namespace Gloamcraft.Framework;

/// <summary>
/// A component with children, which are placed by one layout. It can have padding, a background and its own panel. When its size
/// changes, the layout is updated immediately.
/// </summary>
public partial class NGroup : NComponent
{
    [Authored] protected NComponent? background;
    [Authored] protected NLabel? mainLabel;
    [Authored] private Dimension contentPaddingLeft;
    [Authored] private Dimension contentPaddingRight;
    [Authored] private Dimension contentPaddingTop;
    [Authored] private Dimension contentPaddingBottom;
    private NLayout? layout;

    /// <summary>The background covers the whole group including its padding.</summary>
    public NComponent? Background
    {
        get => background.OrNull();
        set
        {
            if (ReferenceEquals(value, background))
                return;
            background = value;
            ForceResize();
        }
    }

    public NLabel? MainLabel
    {
        get => mainLabel.OrNull();
        set => mainLabel = value;
    }

    public NLocalizedLabel? MainLabelAsLocalizedLabel
    {
        get => MainLabel as NLocalizedLabel;
        set => mainLabel = value;
    }

    public float ContentPaddingLeft
    {
        get => contentPaddingLeft.ActualValue;
        set => SetPadding(ref contentPaddingLeft, value);
    }

    public float ContentPaddingRight
    {
        get => contentPaddingRight.ActualValue;
        set => SetPadding(ref contentPaddingRight, value);
    }

    public float ContentPaddingTop
    {
        get => contentPaddingTop.ActualValue;
        set => SetPadding(ref contentPaddingTop, value);
    }

    public float ContentPaddingBottom
    {
        get => contentPaddingBottom.ActualValue;
        set => SetPadding(ref contentPaddingBottom, value);
    }

    public float ContentWidth
    {
        get => Width - ContentPaddingLeft - ContentPaddingRight;
        set => Width = ContentPaddingLeft + value + ContentPaddingRight;
    }

    public float ContentHeight
    {
        get => Height - ContentPaddingTop - ContentPaddingBottom;
        set => Height = ContentPaddingTop + value + ContentPaddingBottom;
    }

    /// <summary>The layout on the same object, or a shared layout that does nothing when there is none.</summary>
    public NLayout Layout => layout.Alive() ? layout : layout = GetComponent<NLayout>() ?? NNoLayout.Instance;

    /// <summary>Sorts missing groups first, and then by descending panel depth.</summary>
    public static int CompareGroupsByPanelDepths(NGroup group1, NGroup group2) =>
        CompareForNull(group1, group2) ?? DepthOf(group2) - DepthOf(group1);

    public T? InstantiateChild<T>(string path)
        where T : NComponent =>
        LaidOut((T?)GuiUtil.InstantiateNComponent(this, path));

    public T? InstantiateChild<T>(NComponent template)
        where T : NComponent =>
        LaidOut((T?)GuiUtil.InstantiateNComponent(this, template));

    /// <summary>Replaces the layout unless it has exactly this class.</summary>
    public virtual LayoutType SetLayout<LayoutType>()
        where LayoutType : NLayout
    {
        if (Layout.GetType() != typeof(LayoutType))
        {
            RemoveCurrentLayout();
            layout = typeof(LayoutType) == typeof(NNoLayout) ? NNoLayout.Instance : SceneObject.AddComponent<LayoutType>();
            ForceResize();
        }

        return (LayoutType)Layout;
    }

    public void RemoveCurrentLayout()
    {
        if (Layout.LayoutType != LayoutTypes.NoLayout)
            Destroy(Layout);
    }

    /// <summary>Updates the children's layout, the background and the panel's clipping area.</summary>
    public void Resize()
    {
        Layout.Resize();
        if (IgnoreApproximatelyChecks)
            ResizeWhatNoLayoutPlaces();
        if (Background is { } behind)
        {
            var bounds = NLayout.ApplyOffsets(Width, Height, behind, NLayout.FillAvailableSpace);
            behind.MoveTo(bounds.x, bounds.y);
            behind.Resize(bounds.width, bounds.height);
            behind.IncludeInLayout = false;
        }

        UpdatePanelClippingIfNeeded();
    }

    /// <summary>The size of another component is applied to the content, so the padding is added.</summary>
    public override void SyncWidth(float newWidth) => base.SyncWidth(ContentPaddingLeft + ContentPaddingRight + newWidth);

    public override void SyncHeight(float newHeight) => base.SyncHeight(ContentPaddingBottom + ContentPaddingTop + newHeight);

    protected override void WidthChanged()
    {
        base.WidthChanged();
        Resize();
    }

    protected override void HeightChanged()
    {
        base.HeightChanged();
        Resize();
    }

    protected override void SizeChanged()
    {
        base.SizeChanged();
        Resize();
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        panelAddon = null;
        layout = null;
    }

    /// <summary>
    /// Updates children that this group's layout doesn't place. They keep their size, but their own layouts are updated.
    /// </summary>
    private void ResizeWhatNoLayoutPlaces()
    {
        var hasLayout = Layout.LayoutType != LayoutTypes.NoLayout;
        var children = NTransform;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i] is var child && child.Alive() && !ReferenceEquals(child, background)
                && !(hasLayout && child.IncludeInLayout))
            {
                child.ForceResize();
            }
        }
    }

    private static int DepthOf(NGroup group) => group.PanelThatDrawsMe?.depth ?? 0;

    private void SetPadding(ref Dimension padding, float value)
    {
        if (MathUtil.Approximately(padding.ActualValue, value))
            return;
        Dimension.Assign(ref padding, value);
        ForceResize();
    }

    private T? LaidOut<T>(T? child)
        where T : NComponent
    {
        ForceResize();
        return child;
    }
}
