namespace Gloamcraft.Framework;

/// <summary>A command cannot be done. The message is the whole answer, for the person who typed it.</summary>
public sealed class CommandException(string message) : Exception(message);
