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

/// <summary>One thing that the player did to the window.</summary>
/// <param name="Code">The button, the <see cref="KeyCode"/> or the character's code point.</param>
/// <param name="Value">The place of a move on the screen, or the notches of the wheel.</param>
internal readonly record struct WindowEvent(WindowEventKind Kind, int Code = 0, bool IsDown = false, Vector2 Value = default);
