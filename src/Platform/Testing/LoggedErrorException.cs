namespace Gloamcraft.Platform;

/// <summary>A test ran into an error that the program logged and survived.</summary>
public sealed class LoggedErrorException(string message) : Exception(message);
