using System.Text;
using Raylib_cs;

namespace Gloamcraft.Platform;

/// <summary>Reads keyboard and mouse of the window, after it has taken the system's messages.</summary>
internal static class WindowInput
{
    static readonly MouseButton[] buttons = [MouseButton.Left, MouseButton.Right, MouseButton.Middle];
    static readonly (KeyboardKey Key, KeyCode Code)[] keys = MakeKeys();

    /// <summary>Keys that edit text instead of writing characters; they repeat while held.</summary>
    static readonly (KeyboardKey Key, char Character)[] editing =
        [(KeyboardKey.Backspace, '\b'), (KeyboardKey.Tab, '\t'), (KeyboardKey.Enter, '\n'), (KeyboardKey.KpEnter, '\n')];

    public static void Read()
    {
        if (!Window.IsFocused)
        {
            Input.ReportRelease();
            return;
        }
        ReadPointer();
        ReadKeys();
    }

    static void ReadPointer()
    {
        var position = Raylib.GetMousePosition();
        var inside = Screen.FromWindow(position.X, position.Y, out var point);
        Input.ReportMove(point.x, point.y);
        for (var i = 0; i < buttons.Length; i++)
            if (inside && Raylib.IsMouseButtonPressed(buttons[i]))
                Input.ReportButton(i, true);
            else if (!Raylib.IsMouseButtonDown(buttons[i]))
                Input.ReportButton(i, false);
        var wheel = Raylib.GetMouseWheelMoveV();
        if (inside && (wheel.X != 0 || wheel.Y != 0))
            Input.ReportWheel(wheel.X, wheel.Y);
    }

    static void ReadKeys()
    {
        foreach (var (key, code) in keys)
            Input.ReportKey(code, Raylib.IsKeyDown(key));
        Span<char> characters = stackalloc char[2];
        for (int typed; (typed = Raylib.GetCharPressed()) > 0;)
            if (Rune.TryCreate(typed, out var rune))
                Input.ReportText(characters[..rune.EncodeToUtf16(characters)]);
        foreach (var (key, character) in editing)
            if (Raylib.IsKeyPressed(key) || Raylib.IsKeyPressedRepeat(key))
                Input.ReportText([character]);
    }

    static (KeyboardKey, KeyCode)[] MakeKeys()
    {
        var made = new List<(KeyboardKey, KeyCode)>();
        foreach (var code in Enum.GetValues<KeyCode>())
            if (code != KeyCode.None)
                made.Add((KeyOf(code), code));
        return made.ToArray();
    }

    static KeyboardKey KeyOf(KeyCode code) => code switch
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
