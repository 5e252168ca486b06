namespace Gloamcraft.Platform;

/// <summary>Why this machine cannot show the program, in words for its user.</summary>
public sealed class NoWindowException(string message) : InvalidOperationException(message);
