namespace Gloamcraft.Battle;

/// <summary>The result of a behaviour's last tick.</summary>
public enum Status
{
    /// <summary>Never ticked, or reset.</summary>
    NotInitialized = 0,
    Success = 1,
    Failure = 2,

    /// <summary>The node has not finished. The next tick resumes it.</summary>
    Running = 3,

    /// <summary>The node was stopped by another object.</summary>
    Aborted = 4,
}
