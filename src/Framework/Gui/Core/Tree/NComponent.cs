namespace Gloamcraft.Framework;

/// <summary>
/// A node of the GUI tree: size, place, alpha, visibility and enabled state, at most one widget that draws it, and settings
/// that tell the parent's layout how to place it. Subclasses build their content in <see cref="CreateContent"/>, unless a
/// template brings it.
/// </summary>
public partial class NComponent : NBaseComponent
{
    /// <summary>Siblings by their order in the scene.</summary>
    public static readonly Comparison<NComponent> CompareByTransformOrder =
        (a, b) => a.Transform.SiblingIndex.CompareTo(b.Transform.SiblingIndex);

    private static readonly NLogger Logger = new("NComponent");

    private static NLazy<float> lazyPseudoInfinityInTermsOfSize;

    private bool isContentCreated;
    [Authored] private bool includeInLayout = true;
    [Authored] private bool clickable;
    private NLazy<NLayoutSettings?> layoutSettings;
    private bool shouldBeHiddenDueToScreenSize;
    [Authored] private Vector2 minScreenSizeForShowing;
    private NTransform? nTransform;
    private CameraEventManager? cameraEventManager;
    private NLazy<UIWidget?> lazyWidget;
    [Authored] private string? tooltipText;

    /// <summary>How the tooltip overlay shows this component's tooltip.</summary>
    [Authored] public TooltipOptions TooltipOptions = new();

    /// <summary>The parent recorded at creation and at every change.</summary>
    protected NGroup? oldParent;

    public SyncSizeAddon? SyncSizeAddon { get; internal set; }

    public bool IsContentCreated => isContentCreated;

    /// <summary>A length larger than anything on the screen, in actual pixels.</summary>
    public static float PseudoInfinityInTermsOfSize
    {
        get
        {
            if (lazyPseudoInfinityInTermsOfSize.IsAssigned)
                return lazyPseudoInfinityInTermsOfSize;
            DisplayChangeMonitor.Instance.OnScreenSizeChange -= ForgetPseudoInfinity;
            DisplayChangeMonitor.Instance.OnScreenSizeChange += ForgetPseudoInfinity;
            lazyPseudoInfinityInTermsOfSize = Scalar.Clamp(
                3f * Math.Max(DisplayChangeMonitor.ScreenWidth, DisplayChangeMonitor.ScreenHeight), 800f, 10000f);
            return lazyPseudoInfinityInTermsOfSize;
        }
    }

    /// <summary>The smallest screen, in millimetres, on which the component shows.</summary>
    public Vector2 MinScreenSizeForShowingComponent
    {
        get => minScreenSizeForShowing;
        set => minScreenSizeForShowing = value;
    }

    public bool Clickable
    {
        get => clickable;
        set
        {
            if (value == clickable)
                return;
            clickable = value;
            if (value)
                SubscribeForHoverEvents();
            else
                UnsubscribeFromHoverEvents();
        }
    }

    public CameraEventManager? CameraEventManager =>
        cameraEventManager.Alive() ? cameraEventManager : cameraEventManager = CameraBookkeeper.GetManagerForObject(this);

    /// <summary>
    /// Looked at again with every question, for the screen can change; a new answer recomputes the whole subtree.
    /// </summary>
    public bool ShouldBeHiddenDueToScreenSize
    {
        get
        {
            var hidden = (minScreenSizeForShowing.x > 0f || minScreenSizeForShowing.y > 0f)
                && (Dimension.ScreenWidthInMillimeters < minScreenSizeForShowing.x
                    || Dimension.ScreenHeightInMillimeters < minScreenSizeForShowing.y);
            if (hidden == shouldBeHiddenDueToScreenSize)
                return hidden;
            shouldBeHiddenDueToScreenSize = hidden;
            OnParentChange(null, Parent);
            return hidden;
        }
    }

    public virtual bool HasTooltip => !string.IsNullOrWhiteSpace(TooltipText);

    /// <summary>A label that cuts its text offers the full text when there is no other tooltip.</summary>
    public virtual string? TooltipText
    {
        get
        {
            if (!string.IsNullOrEmpty(tooltipText))
                return tooltipText;
            if (Widget is not UILabel { LastTextDidNotFit: true } label)
                return null;
            // The tooltip's own label reads tags.
            return label.SupportEncoding ? label.OriginalText : GuiUtil.AsPlainText(label.OriginalText);
        }
        set => tooltipText = value;
    }

    public void SetTooltipText(string title, string text, Color32 titleColor, Color32 textColor) =>
        TooltipText = GuiUtil.ColorLabelText(titleColor, title) + "\n" + GuiUtil.ColorLabelText(textColor, text);

    // A template brings the content: building the default one over it would double it.
    protected override void EngineFieldsSet()
    {
        base.EngineFieldsSet();
        isContentCreated = true;
    }

    protected override void EngineAwake()
    {
        if (isContentCreated)
            TakeParentState();
        else
            CreateContent();
        isContentCreated = true;
        oldParent = Parent;
        SyncSizeAddon = GetComponent<SyncSizeAddon>();
        if (NApplication.IsPlaying)
            OnAwake();
        else
            OnAwakeEditMode();
    }

    protected override void EngineStart()
    {
        shouldBeHiddenDueToScreenSize = ShouldBeHiddenDueToScreenSize;
        SubscribeForHoverEvents();
        SyncWidget(Widget);
        InitializeUIState();
        if (NApplication.IsPlaying)
            OnStart();
        else
            OnStartEditMode();
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        layoutSettings.ClearValue();
        cameraEventManager = null;
        panelThatDrawsMe = null;
        oldParent = null;
        lazyWidget.ClearValue();
        // Kept: a new node would bring the component back into the tree.
        NTransform.Dispose();
    }

    /// <summary>Whoever asked for its parent has linked it into the tree.</summary>
    protected override void EngineDiscard() => NTransform.Dispose();

    protected virtual void OnAwake()
    {
    }

    protected virtual void OnAwakeEditMode()
    {
    }

    protected virtual void OnStart()
    {
    }

    protected virtual void OnStartEditMode()
    {
    }

    /// <summary>Runs once, before the component wakes. Overrides call the base first.</summary>
    protected virtual void CreateContent() => TakeParentState();

    private static void ForgetPseudoInfinity() => lazyPseudoInfinityInTermsOfSize.ClearValue();
}
