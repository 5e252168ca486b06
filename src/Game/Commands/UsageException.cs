namespace Gloamcraft.Game;

/// <summary>The program was called wrongly. The message is one line.</summary>
internal sealed class UsageException(string message) : Exception(message);
