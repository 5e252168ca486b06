namespace Gloamcraft.Framework;

/// <summary>
/// A component whose children are placed by one layout, inside optional padding, over an optional background, and which may
/// own the panel that draws them. A change of size lays the children out at once.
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

    /// <summary>Laid out over the whole group, padding included.</summary>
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

    /// <summary>The layout on the same object; the shared one that does nothing when there is none.</summary>
    public NLayout Layout => layout.Alive() ? layout : layout = GetComponent<NLayout>() ?? NNoLayout.Instance;

    /// <summary>Missing groups first, then the highest panel depth.</summary>
    public static int CompareGroupsByPanelDepths(NGroup group1, NGroup group2) =>
        CompareForNull(group1, group2) ?? DepthOf(group2) - DepthOf(group1);

    public T? InstantiateChild<T>(string path)
        where T : NComponent =>
        LaidOut((T?)GuiUtil.InstantiateNComponent(this, path));

    public T? InstantiateChild<T>(NComponent template)
        where T : NComponent =>
        LaidOut((T?)GuiUtil.InstantiateNComponent(this, template));

    /// <summary>Makes sure that the layout is exactly of this class.</summary>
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

    /// <summary>Lays out the children, the background and the panel's clipping.</summary>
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

    /// <summary>A source of size sync sets the content's size, not the group's.</summary>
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

    /// <summary>When a whole tree is laid out, such children keep their size but lay out their own.</summary>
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
