namespace Gloamcraft.Platform;

/// <summary>What has happened to a finger since the last frame.</summary>
public enum TouchPhase
{
    Began,
    Moved,
    Stationary,
    Ended,
    Canceled,
}
