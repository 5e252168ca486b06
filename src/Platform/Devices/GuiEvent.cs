namespace Gloamcraft.Platform;

/// <summary>An input event for the GUI. Positions are measured from the top left corner of the screen.</summary>
public readonly record struct GuiEvent(GuiEventType Type, int Button, Vector2 Delta, Vector2 MousePosition, KeyCode KeyCode);
