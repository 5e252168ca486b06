namespace Gloamcraft.Framework;

/// <summary>Reports that a command can't be executed. The console shows only the message.</summary>
public sealed class CommandException(string message) : Exception(message);
