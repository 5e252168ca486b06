namespace Gloamcraft.Playthrough;

/// <summary>A step could not be done, or the program did something that a player must never see.</summary>
public sealed class PlayException(string message) : Exception(message)
{
    /// <summary>The message says where it happened: a stack trace would add nothing.</summary>
    internal bool IsWhole { get; init; }
}
