namespace Gloamcraft.Framework;

/// <summary>
/// Turns every GUI event of the engine into an <see cref="NEvent"/> for those who listen to its kind or its key, and holds
/// pointer events back while input is blocked. Blocks are counted and released one update late.
/// </summary>
public partial class InputEventManager : GenericSceneSingleton<InputEventManager>
{
    public enum MouseBlockingState
    {
        Free = 0,
        Blocked = 1,

        /// <summary>The last block went while a press was held: what is left of that press stays unseen.</summary>
        WaitingForDragEnd = 2,
    }

    public const int LeftMouseButton = 0;
    public const int RightMouseButton = 1;
    public const int MiddleMouseButton = 2;

    /// <summary>A typed text, with <see cref="KeyStrokeArgs"/>. Never on touch devices.</summary>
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

    /// <summary>Whether a block that is too old is lifted.</summary>
    public bool AutomaticUnblockEnabled { get; private set; } = true;
    public bool IsMouseInputBlocked => mouseBlockingState != MouseBlockingState.Free;

    /// <summary>While such an event is delivered, nothing is searched under the pointer.</summary>
    public bool LastEventIsFake { get; private set; }

    /// <summary>Of finger 0 when there is any touch, else of the mouse; from the top left.</summary>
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

    /// <summary>From the engine's origin at the bottom left to the top left, or back.</summary>
    public static Vector3 TouchToScreenSpace(Vector3 position) => new(position.x, Screen.Height - 1 - position.y, position.z);

    /// <summary>A handler that was there already moves to the end.</summary>
    public void Subscribe(GuiEventType type, Action<NEvent>? handler) => Add(listeners, type, handler);

    public void Unsubscribe(GuiEventType type, Action<NEvent>? handler) => Remove(listeners, type, handler);

    /// <summary>Keys are heard whether or not pointer input is blocked.</summary>
    public void SubscribeToKey(KeyCode key, Action<NEvent>? handler) => Add(listenersOnKey, key, handler);

    public void UnsubscribeFromKey(KeyCode key, Action<NEvent>? handler) => Remove(listenersOnKey, key, handler);

    /// <summary>Every block needs its release.</summary>
    /// <param name="sanityUnblockAllowed">Whether this series of blocks may be lifted when it gets too old.</param>
    public void BlockMouseInput(bool sanityUnblockAllowed = true)
    {
        FrameOfLastInputBlock = Clock.Frame;
        if (mouseBlockLock++ > 0)
            return;
        AutomaticUnblockEnabled &= sanityUnblockAllowed;
        mouseBlockingState = MouseBlockingState.Blocked;
    }

    /// <summary>Works with the next update: the click that asked for it must not count as the player's next one.</summary>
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

    // Delegates don't change, so a handler may subscribe and unsubscribe while it is called.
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

    /// <summary>A typed text.</summary>
    public class KeyStrokeArgs(IEventDispatcher? target, string text) : EventArgs(target, false, true)
    {
        public string Text { get; set; } = text;
    }
}
