namespace Gloamcraft.Platform;

/// <summary>Thrown when the program has logged an error that a test didn't expect.</summary>
public sealed class LoggedErrorException(string message) : Exception(message);
