namespace Gloamcraft.Battle;

/// <summary>What became of a behaviour when it last ran.</summary>
public enum Status
{
    /// <summary>Never ticked, or reset.</summary>
    NotInitialized = 0,
    Success = 1,
    Failure = 2,

    /// <summary>Not finished: the next tick resumes it.</summary>
    Running = 3,

    /// <summary>Stopped from outside.</summary>
    Aborted = 4,
}
