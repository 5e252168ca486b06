namespace Gloamcraft.Platform;

/// <summary>One thing that a device did, as the GUI hears of it. Positions count from the top left of the screen.</summary>
public readonly record struct GuiEvent(GuiEventType Type, int Button, Vector2 Delta, Vector2 MousePosition, KeyCode KeyCode);
