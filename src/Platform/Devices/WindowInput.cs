using System.Linq;
using Raylib_cs;

namespace Gloamcraft.Platform;

/// <summary>Collects the keyboard and mouse events of the window in a queue, so that none is lost at a low frame rate.</summary>
internal static class WindowInput
{
    private static readonly MouseButton[] Buttons = [MouseButton.Left, MouseButton.Right, MouseButton.Middle];
    private static readonly KeyboardKey[] Shifts = [KeyboardKey.LeftShift, KeyboardKey.RightShift];
    private static readonly Dictionary<KeyboardKey, KeyCode> Codes =
        Enum.GetValues<KeyCode>().Where(code => code != KeyCode.None).ToDictionary(KeyOf);

    private static readonly WindowEventQueue Queue = new();
    private static readonly List<KeyboardKey> HeldKeys = [];
    private static readonly bool[] HeldButtons = new bool[Buttons.Length];
    private static bool receivesPointerEvents;
    private static bool isInside;

    /// <summary>Whether a character was typed since the last press of a shift key.</summary>
    private static bool hasTypedSinceShift;
    private static Vector2 position;

    /// <summary>Must be called after the window was opened.</summary>
    public static void Start()
    {
        Queue.Clear();
        HeldKeys.Clear();
        Array.Clear(HeldButtons);
        receivesPointerEvents = XPointer.Listen() || WindowsMessages.Listen();
    }

    /// <summary>Must be called each time after the window has processed the messages of the system.</summary>
    public static void Collect()
    {
        // The key states of the last poll have been read already.
        if (WindowsMessages.IsPollBlocked)
            return;
        if (!receivesPointerEvents)
            PollPointer();
        CollectKeys();
    }

    /// <summary>
    /// Releases all buttons and keys, because the window doesn't get their release while another one has the focus.
    /// </summary>
    public static void LoseFocus()
    {
        for (var button = 0; button < Buttons.Length; button++)
            Pressed(button, false);
    }

    public static void Feed() => Queue.Feed();

    /// <summary>The position is in the units of the window.</summary>
    public static void Moved(float x, float y)
    {
        isInside = Screen.FromWindow(x, y, out var point);
        if (point != position)
            Queue.Add(new WindowEvent(WindowEventKind.Move, Value: position = point));
    }

    public static void Pressed(int button, bool down)
    {
        if (down != HeldButtons[button] && (isInside || !down))
            Queue.Add(new WindowEvent(WindowEventKind.Button, button, HeldButtons[button] = down));
    }

    public static void Turned(Vector2 notches)
    {
        if (isInside && notches != Vector2.Zero)
            Queue.Add(new WindowEvent(WindowEventKind.Wheel, Value: notches));
    }

    private static void PollPointer()
    {
        var place = Raylib.GetMousePosition();
        Moved(place.X, place.Y);
        for (var i = 0; i < Buttons.Length; i++)
        {
            if (Raylib.IsMouseButtonPressed(Buttons[i]) || !Raylib.IsMouseButtonDown(Buttons[i]))
                Pressed(i, Raylib.IsMouseButtonDown(Buttons[i]));
        }
        var wheel = Raylib.GetMouseWheelMoveV();
        Turned(new Vector2(wheel.X, wheel.Y));
    }

    /// <summary>The library has separate queues for pressed keys and characters, and none for releases.</summary>
    private static void CollectKeys()
    {
        foreach (var key in HeldKeys)
        {
            if (!Raylib.IsKeyPressedRepeat(key))
                continue;
            Write(EditingCharacterOf(key));
            if (Codes.TryGetValue(key, out var code))
                Queue.Add(new WindowEvent(WindowEventKind.KeyRepeat, (int)KeyboardLetters.LetterOf(code)));
        }
        for (KeyboardKey key; (key = (KeyboardKey)Raylib.GetKeyPressed()) != KeyboardKey.Null;)
        {
            if (key == KeyboardKey.F11 || key is KeyboardKey.Enter or KeyboardKey.KpEnter && HeldKeys.Exists(IsAlt))
            {
                Window.IsFullScreen = !Window.IsFullScreen;
                continue;
            }
            if (key == KeyboardKey.Tab && hasTypedSinceShift)
                ReleaseShift();
            SetKey(key, false);
            SetKey(key, true);
            Write(key is >= KeyboardKey.Space and <= KeyboardKey.Grave ? Raylib.GetCharPressed() : EditingCharacterOf(key));
        }
        for (int typed; (typed = Raylib.GetCharPressed()) > 0;)
            Write(typed);
        for (var i = HeldKeys.Count - 1; i >= 0; i--)
        {
            if (!Raylib.IsKeyDown(HeldKeys[i]))
                SetKey(HeldKeys[i], false);
        }
    }

    /// <summary>
    /// Releases are only known after all presses of a poll. If the shift key was meant for a capital letter and is up by now, it
    /// must not turn a quickly typed Tab into Shift+Tab.
    /// </summary>
    private static void ReleaseShift()
    {
        foreach (var shift in Shifts)
        {
            if (!Raylib.IsKeyDown(shift))
                SetKey(shift, false);
        }
    }

    private static bool IsAlt(KeyboardKey key) => key is KeyboardKey.LeftAlt or KeyboardKey.RightAlt;

    private static void SetKey(KeyboardKey key, bool down)
    {
        if (down)
            HeldKeys.Add(key);
        if (down && Array.IndexOf(Shifts, key) >= 0)
            hasTypedSinceShift = false;
        if ((down || HeldKeys.Remove(key)) && Codes.TryGetValue(key, out var code))
            Queue.Add(new WindowEvent(WindowEventKind.Key, (int)KeyboardLetters.LetterOf(code), down));
    }

    private static void Write(int character)
    {
        hasTypedSinceShift |= character >= ' ';
        if (character > 0)
            Queue.Add(new WindowEvent(WindowEventKind.Character, character));
    }

    /// <summary>Returns the character for keys that edit text. They are repeated while they are held.</summary>
    private static int EditingCharacterOf(KeyboardKey key) => key switch
    {
        KeyboardKey.Backspace => '\b',
        KeyboardKey.Tab => '\t',
        KeyboardKey.Enter or KeyboardKey.KpEnter => '\n',
        _ => 0,
    };

    private static KeyboardKey KeyOf(KeyCode code) => code switch
    {
        KeyCode.Backspace => KeyboardKey.Backspace,
        KeyCode.Tab => KeyboardKey.Tab,
        KeyCode.Return => KeyboardKey.Enter,
        KeyCode.Escape => KeyboardKey.Escape,
        KeyCode.Delete => KeyboardKey.Delete,
        >= KeyCode.A and <= KeyCode.Z => KeyboardKey.A + (code - KeyCode.A),
        _ => (KeyboardKey)code,
    };
}
