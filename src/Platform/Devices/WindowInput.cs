using System.Linq;
using Raylib_cs;

namespace Gloamcraft.Platform;

/// <summary>Turns what keyboard and mouse do to the window into a queue of events, so that no frame rate loses any.</summary>
internal static class WindowInput
{
    private static readonly MouseButton[] buttons = [MouseButton.Left, MouseButton.Right, MouseButton.Middle];
    private static readonly Dictionary<KeyboardKey, KeyCode> codes =
        Enum.GetValues<KeyCode>().Where(code => code != KeyCode.None).ToDictionary(KeyOf);

    private static readonly WindowEventQueue queue = new();
    private static readonly List<KeyboardKey> heldKeys = [];
    private static readonly bool[] heldButtons = new bool[buttons.Length];
    private static bool overhearsPointer;
    private static bool isInside;
    private static Vector2 position;

    /// <summary>After the window has opened.</summary>
    public static void Start()
    {
        queue.Clear();
        heldKeys.Clear();
        Array.Clear(heldButtons);
        overhearsPointer = XPointer.Listen();
    }

    /// <summary>After each time that the window has taken the system's messages.</summary>
    public static void Collect()
    {
        if (!overhearsPointer)
            LookAtPointer();
        CollectKeys();
    }

    /// <summary>Whatever is let go elsewhere would stay down here.</summary>
    public static void LoseFocus()
    {
        for (var button = 0; button < buttons.Length; button++)
            Pressed(button, false);
    }

    public static void Feed() => queue.Feed();

    /// <summary>In the window's units.</summary>
    public static void Moved(float x, float y)
    {
        isInside = Screen.FromWindow(x, y, out var point);
        if (point != position)
            queue.Add(new WindowEvent(WindowEventKind.Move, Value: position = point));
    }

    public static void Pressed(int button, bool down)
    {
        if (down != heldButtons[button] && (isInside || !down))
            queue.Add(new WindowEvent(WindowEventKind.Button, button, heldButtons[button] = down));
    }

    public static void Turned(Vector2 notches)
    {
        if (isInside && notches != Vector2.Zero)
            queue.Add(new WindowEvent(WindowEventKind.Wheel, Value: notches));
    }

    private static void LookAtPointer()
    {
        var place = Raylib.GetMousePosition();
        Moved(place.X, place.Y);
        for (var i = 0; i < buttons.Length; i++)
        {
            if (Raylib.IsMouseButtonPressed(buttons[i]) || !Raylib.IsMouseButtonDown(buttons[i]))
                Pressed(i, Raylib.IsMouseButtonDown(buttons[i]));
        }
        var wheel = Raylib.GetMouseWheelMoveV();
        Turned(new Vector2(wheel.X, wheel.Y));
    }

    /// <summary>The library queues presses and characters apart, and releases not at all.</summary>
    private static void CollectKeys()
    {
        foreach (var key in heldKeys)
        {
            if (Raylib.IsKeyPressedRepeat(key))
                Write(EditingCharacterOf(key));
        }
        for (KeyboardKey key; (key = (KeyboardKey)Raylib.GetKeyPressed()) != KeyboardKey.Null;)
        {
            SetKey(key, false);
            SetKey(key, true);
            Write(key is >= KeyboardKey.Space and <= KeyboardKey.Grave ? Raylib.GetCharPressed() : EditingCharacterOf(key));
        }
        for (int typed; (typed = Raylib.GetCharPressed()) > 0;)
            Write(typed);
        for (var i = heldKeys.Count - 1; i >= 0; i--)
        {
            if (!Raylib.IsKeyDown(heldKeys[i]))
                SetKey(heldKeys[i], false);
        }
    }

    private static void SetKey(KeyboardKey key, bool down)
    {
        if (down)
            heldKeys.Add(key);
        if ((down || heldKeys.Remove(key)) && codes.TryGetValue(key, out var code))
            queue.Add(new WindowEvent(WindowEventKind.Key, (int)code, down));
    }

    private static void Write(int character)
    {
        if (character > 0)
            queue.Add(new WindowEvent(WindowEventKind.Character, character));
    }

    /// <summary>Keys that edit text instead of writing characters; they repeat while held.</summary>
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
