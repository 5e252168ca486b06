namespace Gloamcraft.Platform;

internal enum WindowEventKind
{
    Move,
    Button,
    Wheel,
    Key,
    KeyRepeat,
    Character,
}

/// <summary>An input event of the window.</summary>
/// <param name="Code">The button, the <see cref="KeyCode"/> or the code point of the character.</param>
/// <param name="Value">The position of the pointer, or the number of notches of the wheel.</param>
internal readonly record struct WindowEvent(WindowEventKind Kind, int Code = 0, bool IsDown = false, Vector2 Value = default);
