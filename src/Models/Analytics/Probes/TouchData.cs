namespace Gloamcraft.Models;

/// <summary>A finger touched the screen or was lifted.</summary>
/// <param name="Timestamp">In seconds since 1970.</param>
/// <param name="Cordinates">From 0 to 1 across the screen.</param>
public readonly record struct TouchData(int TouchID, TouchPhase TouchState, long Timestamp, Vector2 Cordinates);
