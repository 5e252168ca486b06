namespace Gloamcraft.Framework;

/// <summary>
/// A node of the GUI tree. It has a size, a position, an alpha, a visibility and an enabled state. It can have one widget that
/// draws it, and settings for the layout of its parent. Subclasses create their content in <see cref="CreateContent"/>, unless it
/// comes from a template.
/// </summary>
public partial class NComponent : NBaseComponent
{
    /// <summary>Compares components of the same parent by their order in the scene.</summary>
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

    /// <summary>Says how the component's tooltip is shown.</summary>
    [Authored] public TooltipOptions TooltipOptions = new();

    /// <summary>The last known parent.</summary>
    protected NGroup? oldParent;

    public SyncSizeAddon? SyncSizeAddon { get; internal set; }

    public bool IsContentCreated => isContentCreated;

    /// <summary>A length in actual pixels that is larger than the screen.</summary>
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

    /// <summary>The smallest screen on which the component is shown, in millimetres.</summary>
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
    /// The value is calculated at each access, because the screen can change. If it has changed, the state of all descendants is
    /// updated.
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

    /// <summary>A label that cuts off its text uses the full text as its tooltip, unless another one was set.</summary>
    public virtual string? TooltipText
    {
        get
        {
            if (!string.IsNullOrEmpty(tooltipText))
                return tooltipText;
            if (Widget is not UILabel { LastTextDidNotFit: true } label)
                return null;
            // The tooltip's label interprets tags, so they are escaped if this label doesn't.
            return label.SupportEncoding ? label.OriginalText : GuiUtil.AsPlainText(label.OriginalText);
        }
        set => tooltipText = value;
    }

    public void SetTooltipText(string title, string text, Color32 titleColor, Color32 textColor) =>
        TooltipText = GuiUtil.ColorLabelText(titleColor, title) + "\n" + GuiUtil.ColorLabelText(textColor, text);

    // Fields are only set by a template, which also contains the content. Creating the default content would duplicate it.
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
        // The disposed node is kept, because a new one would add the component to the tree again.
        NTransform.Dispose();
    }

    /// <summary>Removes the component from the tree, to which it was added when its parent was read.</summary>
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

    /// <summary>
    /// Creates the default content. It runs once, before the component is initialised. Overrides must call the base method first.
    /// </summary>
    protected virtual void CreateContent() => TakeParentState();

    private static void ForgetPseudoInfinity() => lazyPseudoInfinityInTermsOfSize.ClearValue();
}
