namespace Gloamcraft.Framework;

/// <summary>
/// Turns each GUI event of the engine into an <see cref="NEvent"/> for the listeners of its type or key. Pointer events are
/// dropped while input is blocked. Blocks are counted, and each ends one update after its release.
/// </summary>
public partial class InputEventManager : GenericSceneSingleton<InputEventManager>
{
    public enum MouseBlockingState
    {
        Free = 0,
        Blocked = 1,

        /// <summary>The block ended while a button was held. The rest of that press is ignored.</summary>
        WaitingForDragEnd = 2,
    }

    public const int LeftMouseButton = 0;
    public const int RightMouseButton = 1;
    public const int MiddleMouseButton = 2;

    /// <summary>Raised with <see cref="KeyStrokeArgs"/> when a text was typed. It is never raised on touch devices.</summary>
    public static readonly EventType OnKeyStroke = EventManager.CreateEventType("OnKeyStroke");
    public static readonly EventType OnDeviceTypeChange = EventManager.CreateEventType("OnDeviceTypeChange");

    private readonly Dictionary<KeyCode, Action<NEvent>> listenersOnKey = [];
    private readonly Dictionary<GuiEventType, Action<NEvent>> listeners = [];
    private Vector3 lastMousePosition;
    private MouseBlockingState mouseBlockingState;
    private int mouseBlockLock;

    public static bool IsTouchInputDevice
    {
        get => Platform.Input.IsTouchDevice;
        set
        {
            if (value == Platform.Input.IsTouchDevice)
                return;
            Platform.Input.IsTouchDevice = value;
            PeekInstance?.Dispatch(OnDeviceTypeChange);
        }
    }

    public int FrameOfLastInputBlock { get; private set; } = -1;

    /// <summary>Whether a block ends automatically after too many frames.</summary>
    public bool AutomaticUnblockEnabled { get; private set; } = true;
    public bool IsMouseInputBlocked => mouseBlockingState != MouseBlockingState.Free;

    /// <summary>True while a fake event is delivered. There is no hit test for it.</summary>
    public bool LastEventIsFake { get; private set; }

    /// <summary>
    /// The position of finger 0, or of the mouse if there is no touch. It is measured from the top left corner.
    /// </summary>
    public Vector3 TouchOrMousePosition =>
        TouchToScreenSpace(TryGetFirstFinger(out var touch) ? touch.Position : Platform.Input.PointerPosition);

    public bool AreMouseButtonsActive
    {
        get
        {
            for (var button = LeftMouseButton; button <= MiddleMouseButton; button++)
            {
                if (Platform.Input.WentDown(button) || Platform.Input.WentUp(button) || Platform.Input.IsHeld(button))
                    return true;
            }
            return false;
        }
    }

    /// <summary>
    /// Converts between the engine's coordinates, which begin at the bottom left, and those of the GUI, which begin at the top
    /// left.
    /// </summary>
    public static Vector3 TouchToScreenSpace(Vector3 position) => new(position.x, Screen.Height - 1 - position.y, position.z);

    /// <summary>Adds a handler. A handler that was already added moves to the end of the list.</summary>
    public void Subscribe(GuiEventType type, Action<NEvent>? handler) => Add(listeners, type, handler);

    public void Unsubscribe(GuiEventType type, Action<NEvent>? handler) => Remove(listeners, type, handler);

    /// <summary>Key events are delivered even while pointer input is blocked.</summary>
    public void SubscribeToKey(KeyCode key, Action<NEvent>? handler) => Add(listenersOnKey, key, handler);

    public void UnsubscribeFromKey(KeyCode key, Action<NEvent>? handler) => Remove(listenersOnKey, key, handler);

    /// <summary>Blocks pointer input. Each call needs a call of <see cref="UnblockMouseInput"/>.</summary>
    /// <param name="sanityUnblockAllowed">Whether the block may end automatically after too many frames.</param>
    public void BlockMouseInput(bool sanityUnblockAllowed = true)
    {
        FrameOfLastInputBlock = Clock.Frame;
        if (mouseBlockLock++ > 0)
            return;
        AutomaticUnblockEnabled &= sanityUnblockAllowed;
        mouseBlockingState = MouseBlockingState.Blocked;
    }

    /// <summary>Ends a block at the next update, so that the current click doesn't reach what it has opened.</summary>
    public void UnblockMouseInput()
    {
        if (mouseBlockLock > 0)
            MainThreadInvoker.InvokeOnNextUpdate(ReleaseBlock);
    }

    protected override void Init()
    {
        base.Init();
        LastEventIsFake = false;
    }

    private void ReleaseBlock()
    {
        if (--mouseBlockLock > 0)
            return;
        mouseBlockLock = 0;
        mouseBlockingState = AreMouseButtonsActive ? MouseBlockingState.WaitingForDragEnd : MouseBlockingState.Free;
        AutomaticUnblockEnabled = true;
    }

    // Delegates are immutable, so a handler may subscribe and unsubscribe while it is called.
    private static void Add<T>(Dictionary<T, Action<NEvent>> map, T key, Action<NEvent>? handler)
        where T : notnull
    {
        if (handler != null)
            map[key] = map.GetValueOrDefault(key) - handler + handler;
    }

    private static void Remove<T>(Dictionary<T, Action<NEvent>> map, T key, Action<NEvent>? handler)
        where T : notnull
    {
        if (handler == null || !map.TryGetValue(key, out var known))
            return;
        if (known - handler is { } left)
            map[key] = left;
        else
            map.Remove(key);
    }

    private static bool TryGetFirstFinger(out Touch finger)
    {
        foreach (var touch in Platform.Input.Touches)
        {
            finger = touch;
            if (touch.FingerId == 0)
                return true;
        }
        finger = default;
        return false;
    }

    /// <summary>Contains a typed text.</summary>
    public class KeyStrokeArgs(IEventDispatcher? target, string text) : EventArgs(target, false, true)
    {
        public string Text { get; set; } = text;
    }
}
