namespace Gloamcraft.Platform;

/// <summary>
/// The state of pointer, fingers and keys. It is taken once a frame and then stands still until the next one,
/// however often it is read. Positions count from the bottom left of the screen.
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

    /// <summary>Whether the pointer is a finger: nothing hovers, drags scroll, the mouse is finger 0.</summary>
    public static bool IsTouchDevice
    {
        get => isTouchDevice;
        set => isTouchDevice = value;
    }

    public static Vector3 PointerPosition { get; private set; }

    public static IReadOnlyList<Touch> Touches => touches;

    /// <summary>The GUI events of this frame, in the order they happened.</summary>
    public static IReadOnlyList<GuiEvent> Events => events;

    /// <summary>What was typed since the frame before; '\b', '\t' and '\n' stand for their keys.</summary>
    public static string TypedText { get; private set; } = "";

    public static bool WentDown(int button) => wentDown[button];

    public static bool WentUp(int button) => wentUp[button];

    public static bool IsHeld(int button) => Held[button];

    public static bool IsKeyHeld(KeyCode key) => HeldKeys.Contains(key);
}
