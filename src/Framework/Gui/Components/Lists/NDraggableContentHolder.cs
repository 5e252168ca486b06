namespace Gloamcraft.Framework;

/// <summary>
/// A scrollable viewport. It is a group with a clipping panel, whose content is moved by dragging, by the mouse wheel or by code.
/// Positions are relative to this component, with y pointing down, so they become negative when the content scrolls towards its
/// end.
/// </summary>
public partial class NDraggableContentHolder : NGroup
{
    public enum DragEffectType
    {
        None = 0,
        Momentum = 1,
        OnlyVerticalMomentum = 2,
        OnlyHorizontalMomentum = 3,
        OnlySnap = 4,
    }

    public enum BoundsCalculation
    {
        Children = 0,
        ContentGroup = 1,
        ChildrenAndContentGroup = 2,
    }

    public enum ContentMovementReason
    {
        MouseWheelScroll = 0,
        Drag = 1,
        NotUserInput = 2,
    }

    public const string ContainerName = "Container";

    /// <summary>The tolerance for rounding errors. It is compared with squared lengths and with single components.</summary>
    private const float FloatPointErrorBuffer = 0.3f;

    public static readonly EventType OnDragFinished = EventManager.CreateEventType("OnDragFinished");
    public static readonly EventType OnDraggableContentMoved = EventManager.CreateEventType("OnDraggableContentMoved");
    public static readonly EventType OnContentBoundsChanged = EventManager.CreateEventType("OnContentBoundsChanged");
    public static readonly EventType OnAnimateSpringPushback = EventManager.CreateEventType("OnAnimateSpringPushback");
    public static readonly EventType DraggableContentHolderDragged =
        EventManager.CreateEventType("DraggableContentHolderDragged");
    public static readonly EventType DraggableContentHolderPressed =
        EventManager.CreateEventType("DraggableContentHolderPressed");
    public static readonly EventType DraggableContentHolderScrolled =
        EventManager.CreateEventType("DraggableContentHolderScrolled");
    public static readonly EventType DraggingEnabledEvent = EventManager.CreateEventType("DraggingEnabled");
    public static readonly EventType AnimationStartedEvent = EventManager.CreateEventType("AnimationStartedEvent");
    public static readonly EventType AnimationEndedEvent = EventManager.CreateEventType("AnimationEndedEvent");

    /// <summary>Can change the bounds of the content after they were calculated.</summary>
    public Func<Bounds, Bounds>? PostProcessBoundsSize;

    [Authored] private NGroup? contentGroup;
    [Authored] private bool inhibitEvents = true;
    [Authored] private bool restrictWithinPanel = true;
    [Authored] private bool disableDragIfFits;
    [Authored] private bool movingOnMultipleAxisRestricted;
    [Authored] private DragEffectType dragEffect = DragEffectType.Momentum;
    [Authored] private Vector3 movementScale = new(1f, 1f);

    /// <summary>How far the content can be dragged out of its bounds. 0 disables this.</summary>
    [Authored] private Dimension springLimit = new(220f);
    [Authored] private BoundsCalculation boundsCalculationMode = BoundsCalculation.ContentGroup;
    [Authored] private bool shouldClippingBeExpandedWhereContentFits = true;
    [Authored] private bool draggingEnabled = true;
    [Authored] private float minMovementAnimationDurationFactor = 0.1f;
    [Authored] private bool maxHorizontalAnimationDistancePanelWidth;

    public NGroup? ContentGroup { get => contentGroup; set => contentGroup = value; }

    /// <summary>Whether drag, wheel and release events stop bubbling here.</summary>
    public bool InhibitEvents { get => inhibitEvents; set => inhibitEvents = value; }
    public bool RestrictWithinPanel { get => restrictWithinPanel; set => restrictWithinPanel = value; }
    public bool DisableDragIfFits { get => disableDragIfFits; set => disableDragIfFits = value; }
    public bool MovingOnMultipleAxisRestricted
    {
        get => movingOnMultipleAxisRestricted;
        set => movingOnMultipleAxisRestricted = value;
    }
    public DragEffectType DragEffect { get => dragEffect; set => dragEffect = value; }

    /// <summary>A factor for the movement on each axis. 0 disables the axis.</summary>
    public Vector3 MovementScale { get => movementScale; set => movementScale = value; }
    public BoundsCalculation BoundsCalculationMode { get => boundsCalculationMode; set => boundsCalculationMode = value; }

    /// <summary>The duration of an animation in seconds, divided by the square root of its distance in pixels.</summary>
    public float MinMovementAnimationDurationFactor
    {
        get => minMovementAnimationDurationFactor;
        set => minMovementAnimationDurationFactor = value;
    }

    /// <summary>Whether a swipe moves the content by no more than one page.</summary>
    public bool MaxHorizontalAnimationDistancePanelWidth
    {
        get => maxHorizontalAnimationDistancePanelWidth;
        set => maxHorizontalAnimationDistancePanelWidth = value;
    }

    /// <summary>Enables or disables all pointer and wheel input.</summary>
    public bool DraggingEnabled
    {
        get => draggingEnabled;
        set
        {
            if (value == draggingEnabled)
                return;
            draggingEnabled = value;
            Dispatch(DraggingEnabledEvent, new DraggingEnabledArgs(this, value, true, true));
        }
    }

    public EventArgs DefaultEventArgs => new(this, false, false);

    /// <summary>Must be called after the content has changed.</summary>
    public void ContentChanged(bool constrainMovement)
    {
        shouldRecalculateBounds = true;
        if (constrainMovement)
            ConstrainContentMovement();
        else
            RefreshBounds();
        if (shouldClippingBeExpandedWhereContentFits)
            UpdatePanelClippingIfNeeded();
    }

    protected override void CreateContent()
    {
        base.CreateContent();
        HasPanelAddon = true;
        PanelAddon!.ClippingType = UIDrawCall.Clipping.AlphaClip;
        Clickable = true;
        contentGroup = GuiUtil.InstantiateNComponent<NGroup>(this, ContainerName);
        // The content gets its own panel below this one, which draws the shadows.
        GuiUtil.SetPanel(contentGroup, GuiUtil.GetSensibleDepthFor(this));
        PanelAddon.depth = contentGroup.PanelAddon!.depth + 1;
        Resize(300f, 300f);
    }

    protected override void OnStart()
    {
        base.OnStart();
        FindShadowOverlays();
        UpdateShadowOverlays();
        Subscribe(MouseEvents.OnPress, OnPress);
        Subscribe(MouseEvents.OnScroll, OnScroll);
        Subscribe(MouseEvents.OnDrag, OnDrag);
        Subscribe(DraggableContentHolderPressed, OnPressStateChanged);
        DisplayChangeMonitor.Instance.LayoutsUpdated += KeepContentInBounds;
    }

    protected override void EngineUpdate()
    {
        base.EngineUpdate();
        UpdateMomentum();
    }

    protected override void SizeChanged()
    {
        base.SizeChanged();
        FollowSize();
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        DisplayChangeMonitor.Instance.LayoutsUpdated -= KeepContentInBounds;
        NAnimator.StopAndClearAnimation(ref currentAnimation, true);
    }

    private void KeepContentInBounds() => ContentChanged(constrainMovement: true);

    private void FollowSize()
    {
        UpdateShadowOverlays();
        shouldRecalculateBounds = true;
    }

    public class DraggableContentMovedArgs(
        IEventDispatcher? target, Vector2 offset, bool userInput, bool bubbles, bool cancelable)
        : EventArgs(target, bubbles, cancelable)
    {
        public bool UserInput { get; set; } = userInput;
        public Vector2 Offset { get; set; } = offset;
    }

    public class DraggingEnabledArgs(IEventDispatcher? targetObject, bool enabled, bool bubbles, bool cancelable)
        : EventArgs(targetObject, bubbles, cancelable)
    {
        public bool Enabled { get; set; } = enabled;
    }

    public class AnimateSpringPushbackArgs(IEventDispatcher? targetObject, Vector3 constraint, bool bubbles, bool cancelable)
        : EventArgs(targetObject, bubbles, cancelable)
    {
        public Vector3 Constraint { get; set; } = constraint;
    }
}
