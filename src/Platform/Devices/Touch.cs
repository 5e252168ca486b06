namespace Gloamcraft.Platform;

/// <summary>A finger on the screen. The position is measured from the bottom left corner.</summary>
public readonly record struct Touch(int FingerId, Vector2 Position, TouchPhase Phase);
