namespace Gloamcraft.Framework;

/// <summary>
/// Turns the input of one GUI layer into events of its components. It finds the component below the pointer and handles one
/// gesture at a time. It is attached to the layer's camera. Each event is also raised on this manager first, even for clicks that
/// hit no component.
/// </summary>
public partial class CameraEventManager : SceneBehaviourProxyEventDispatcher
{
    /// <summary>The distance from which on a press becomes a drag.</summary>
    public static readonly Dimension DragThreshold = 10f;
    public static readonly Dimension DragThresholdForTouchInput = new(0f, 3f);
    public static readonly Dimension ScreenEdgeBorder = new(20f, 5f);
    public static readonly Dimension ScreenEdgeDragThreshold = new(5f, 1f);

    public static bool DebugRaycastingEnabled { get; set; }

    private int eventLayer = -1;
    private Camera? cachedCamera;
    private NComponent? focusedNComponent;
    private IEventDispatcher?[]? cachedTargetsArray;

    /// <summary>The layer whose components get the events.</summary>
    public int EventReceiverLayer
    {
        get => eventLayer;
        set => eventLayer = value;
    }

    public Camera? Camera => cachedCamera.Alive() ? cachedCamera : cachedCamera = GetComponent<Camera>();

    /// <summary>
    /// The component with the focus. If code sets it while no press is in progress, the component gets no event.
    /// </summary>
    public NComponent? FocusedObject
    {
        get => focusedNComponent;
        set
        {
            if (ReferenceEquals(value, focusedNComponent))
                return;
            var old = focusedNComponent;
            focusedNComponent = value;
            if (old.Alive())
                Send(old, MouseEvents.OnFocusChange, new FocusChangedArgs(old, false, true, true));
            if (currentEventContext.Initialized)
            {
                var target = currentEventContext.InitialNComponent;
                Send(value, MouseEvents.OnFocusChange, new FocusChangedArgs(target, true, true, true));
            }
        }
    }

    /// <summary>Returns the manager and the component. The array is reused for the next event.</summary>
    public IEventDispatcher?[] GetDispatchersForNotifying(NComponent? component)
    {
        var targets = cachedTargetsArray ??= new IEventDispatcher?[2];
        targets[0] = this;
        targets[1] = component;
        return targets;
    }

    /// <summary>Immediately updates which component is below the pointer.</summary>
    public void ForceRaycast() => InputEventManager.Instance.SendFakeMouseEvent(GuiEventType.MouseMove, false);

    public void OnDeviceTypeChange() =>
        dragThreshold = InputEventManager.IsTouchInputDevice ? DragThresholdForTouchInput : DragThreshold;

    protected override void EngineAwake()
    {
        if (eventLayer == -1)
            eventLayer = SceneObject.Layer;
    }

    protected override void EngineStart()
    {
        var input = InputEventManager.Instance;
        input.Subscribe(GuiEventType.ScrollWheel, OnScroll);
        input.Subscribe(GuiEventType.MouseDown, OnMouseDown);
        input.Subscribe(GuiEventType.MouseUp, OnMouseUp);
        input.Subscribe(GuiEventType.MouseDrag, OnMouseDrag);
        input.Subscribe(GuiEventType.MouseMove, OnMouseMove);
        input.Subscribe(InputEventManager.OnDeviceTypeChange, OnDeviceTypeChange);
        StartRoutine(HoldRoutine());
        if (!InputEventManager.IsTouchInputDevice)
            StartRoutine(TooltipRoutine());
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        if (InputEventManager.PeekInstance is not { } input)
            return;
        input.Unsubscribe(GuiEventType.ScrollWheel, OnScroll);
        input.Unsubscribe(GuiEventType.MouseDown, OnMouseDown);
        input.Unsubscribe(GuiEventType.MouseUp, OnMouseUp);
        input.Unsubscribe(GuiEventType.MouseDrag, OnMouseDrag);
        input.Unsubscribe(GuiEventType.MouseMove, OnMouseMove);
        input.Unsubscribe(InputEventManager.OnDeviceTypeChange, OnDeviceTypeChange);
    }

    private void Send(NComponent? component, EventType eventType, EventArgs args)
    {
        var targets = GetDispatchersForNotifying(component);
        // The array can't be reused while handlers run, because they may raise further events.
        cachedTargetsArray = null;
        EventManagementHelper.Notify(targets, eventType, args);
        cachedTargetsArray = targets;
    }
}
