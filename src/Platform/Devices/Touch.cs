namespace Gloamcraft.Platform;

/// <summary>A finger on the screen. The position counts from the bottom left.</summary>
public readonly record struct Touch(int FingerId, Vector2 Position, TouchPhase Phase);
