namespace Gloamcraft.Game;

/// <summary>Thrown when the program is called with wrong arguments. The message is a single line.</summary>
internal sealed class UsageException(string message) : Exception(message);
