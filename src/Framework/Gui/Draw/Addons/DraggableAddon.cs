namespace Gloamcraft.Framework;

/// <summary>
/// Lets the user drag a copy of the component across the screen, above everything else. On touch devices the finger must rest
/// first, so that other gestures still scroll the content.
/// </summary>
public partial class DraggableAddon : Addon<NComponent>
{
    public enum BoundsLimit
    {
        Screen = 0,

        /// <summary>The bounds of the parent, which are read at the start of each drag.</summary>
        Parent = 1,
        Custom = 2,
    }

    public enum DraggingPivot
    {
        TopLeft = 0,
        Center = 1,
        BottomCenter = 2,

        /// <summary>The pressed point of the copy stays below the pointer.</summary>
        ClickPosition = 3,
    }

    /// <summary>Raised on the component below the pointer when the copy is dropped.</summary>
    public static readonly EventType DragDropped = EventManager.CreateEventType("Draggable object has been dropped.");

    /// <summary>Raised on the component below the pointer in every frame of a drag.</summary>
    public static readonly EventType DragHover = EventManager.CreateEventType("Draggable object hover event.");
    public static readonly EventType DragEnter = EventManager.CreateEventType("DragEnter");
    public static readonly EventType DragExit = EventManager.CreateEventType("DragExit");

    /// <summary>Raised on the dragged component, like the event for the end of the drag.</summary>
    public static readonly EventType DragStarted = EventManager.CreateEventType("Draggable object started drag");
    public static readonly EventType DragEnded = EventManager.CreateEventType("Draggable object finished drag");

    private static readonly NLogger Logger = new("DraggableAddon");

    private Camera? cachedCamera;
    private CameraEventManager? cachedCameraEventManager;
    private Bounds draggingBounds = new(new Vector3(0.5f, 0.5f), new Vector3(1f, 1f));
    [Authored] private protected DraggingPivot pivotForDragging;

    /// <summary>The copy. This addon must destroy it.</summary>
    private protected NComponent? draggedObject;
    [Authored] private float timeThreshold = 0.3f;
    [Authored] private float dragThreshold = 70f;
    private float timeWhenDragStarted;
    private Vector2 mousePositionWhenDragStarted;
    private bool dragStarted;

    /// <summary>True when the current press is used for another gesture.</summary>
    private bool inhibitDrag;
    [Authored] private BoundsLimit boundsType = BoundsLimit.Custom;
    [Authored] private bool useAnimations;
    private NAnimation? lastTriggeredAnimation;
    private NComponent? lastHoveredElement;
    [Authored] private bool hideOriginalObjectDuringDrag = true;
    [Authored] private bool disableOriginalObjectDuringDrag = true;
    [Authored] private bool draggingEnabled = true;

    public bool DraggingEnabled { get => draggingEnabled; set => draggingEnabled = value; }

    /// <summary>Whether the copy moves with an animation.</summary>
    public bool UseAnimations { get => useAnimations; set => useAnimations = value; }

    /// <summary>How long the finger must rest before a drag can begin, in seconds. It is 0 without a touch screen.</summary>
    public float TimeThreshold
    {
        get => GuiSettings.Instance.IgnoreDraggingTimeThreshold ? 0f : timeThreshold;
        set => timeThreshold = value;
    }

    public bool HideOriginalObjectDuringDrag { get => hideOriginalObjectDuringDrag; set => hideOriginalObjectDuringDrag = value; }
    public bool DisableOriginalObjectDuringDrag
    {
        get => disableOriginalObjectDuringDrag;
        set => disableOriginalObjectDuringDrag = value;
    }

    /// <summary>The area to which the copy is limited, in fractions of the screen with y pointing up.</summary>
    public Bounds DraggingBounds { get => draggingBounds; set => draggingBounds = value; }
    public virtual DraggingPivot PivotForDragging { get => pivotForDragging; set => pivotForDragging = value; }

    public BoundsLimit BoundsType
    {
        get => boundsType;
        set
        {
            if (value == boundsType)
                return;
            boundsType = value;
            if (value == BoundsLimit.Screen)
                draggingBounds = new Bounds(new Vector3(0.5f, 0.5f, Transform.Position.z), new Vector3(1f, 1f));
            else if (value == BoundsLimit.Parent)
                TakeBoundsOfParent();
            else if (value != BoundsLimit.Custom)
                Logger.FatalError("Unknown bounds type of a DraggableAddon", this);
        }
    }

    public NComponent? DraggedObject => draggedObject;
    public bool DragHasStarted => dragStarted;
    public NComponent? LastHoveredNComponent => lastHoveredElement;

    /// <summary>The pressed point relative to the component.</summary>
    public Vector2 LocalTouchPositionWhenDragStarted { get; private set; }

    /// <summary>The time since the press in seconds.</summary>
    public float TimeSinceDragStarted => (float)Clock.RealTime - timeWhenDragStarted;
    public Vector3 DragDeltaSinceDragStarted => Pointer - mousePositionWhenDragStarted;
    public int LayerMask => 1 << (SceneObject.Layer & 31);
    public NGroup DraggableObjectHolder => TopLayersManager.Instance.GetLayerHolder(PanelDepths.Instance.DraggableCloneLayer);

    private Vector2 Pointer => cachedCameraEventManager!.LastMousePosition;

    protected override void EngineStart()
    {
        base.EngineStart();
        if (!cachedCameraEventManager.Alive())
        {
            cachedCameraEventManager = CameraBookkeeper.GetManagerForObject(this)
                ?? throw new InvalidOperationException("Camera must have UICamera component.");
        }
        if (!cachedCamera.Alive())
            cachedCamera = cachedCameraEventManager.Camera ?? throw new InvalidOperationException("Camera not found.");
        if (boundsType == BoundsLimit.Parent)
            TakeBoundsOfParent();
        SafeSubscribe(MyComponent, MouseEvents.OnDrag, OnDrag);
        SafeSubscribe(MyComponent, MouseEvents.OnPress, OnPress);
        SafeSubscribe(MyComponent, MouseEvents.OnHold, OnHold);
    }

    protected override void EngineUpdate()
    {
        if (!dragStarted)
            return;
        if (draggedObject.Alive())
        {
            NotifyHover(cachedCameraEventManager!.LastHitNComponent.OrNull());
            return;
        }
        CancelDrag();
        throw new InvalidOperationException("Dragged object mustn't be null if drag has started");
    }

    protected override void EngineDestroy()
    {
        if (dragStarted)
        {
            dragStarted = false;
            NotifyHover(null);
        }
        // The copy would not be destroyed by other code.
        if (draggedObject.Alive())
            draggedObject.SceneObject.Destroy();
        base.EngineDestroy();
        cachedCameraEventManager = null;
    }

    private void TakeBoundsOfParent()
    {
        if (MyComponent.Parent is { } parent)
            draggingBounds = parent.CalculateBoundsWorldSpace();
    }
}
