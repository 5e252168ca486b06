namespace Gloamcraft.Platform;

/// <summary>Thrown when no window can be opened. The message is written for the user.</summary>
public sealed class NoWindowException(string message) : InvalidOperationException(message);
