namespace Gloamcraft.Platform;

/// <summary>
/// The state of the pointer, fingers and keys. It is updated once per frame and doesn't change during the frame. Positions are
/// measured from the bottom left corner of the screen.
/// </summary>
public static partial class Input
{
    private const int ButtonCount = 3;

    private static readonly List<GuiEvent> events = new();
    private static readonly List<Touch> touches = new();
    private static readonly bool[] Held = new bool[ButtonCount];
    private static readonly bool[] wentDown = new bool[ButtonCount];
    private static readonly bool[] wentUp = new bool[ButtonCount];
    private static bool isTouchDevice = true;

    /// <summary>
    /// Whether the device has a touch screen. The mouse then acts as finger 0, dragging scrolls and hovering has no effect.
    /// </summary>
    public static bool IsTouchDevice
    {
        get => isTouchDevice;
        set => isTouchDevice = value;
    }

    public static Vector3 PointerPosition { get; private set; }

    public static IReadOnlyList<Touch> Touches => touches;

    /// <summary>The GUI events of this frame in the order in which they happened.</summary>
    public static IReadOnlyList<GuiEvent> Events => events;

    /// <summary>
    /// The text that was typed since the last frame. '\b', '\t' and '\n' stand for the backspace, tab and enter keys. Only the
    /// last character can be one of the latter two.
    /// </summary>
    public static string TypedText { get; private set; } = "";

    public static bool WentDown(int button) => wentDown[button];

    public static bool WentUp(int button) => wentUp[button];

    public static bool IsHeld(int button) => Held[button];

    public static bool IsKeyHeld(KeyCode key) => HeldKeys.Contains(key);
}
