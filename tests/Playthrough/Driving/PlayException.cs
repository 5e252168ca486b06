namespace Gloamcraft.Playthrough;

/// <summary>Thrown if a step is impossible, or if the program does something that a player must never see.</summary>
public sealed class PlayException(string message) : Exception(message)
{
    /// <summary>Whether the message already contains the place of the error, so that no stack trace is needed.</summary>
    internal bool IsWhole { get; init; }
}
