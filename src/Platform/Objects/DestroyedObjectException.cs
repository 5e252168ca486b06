namespace Gloamcraft.Platform;

/// <summary>Thrown when code uses a destroyed object.</summary>
public sealed class DestroyedObjectException(string type, string name)
    : InvalidOperationException($"The {type} '{name}' was destroyed, but something still uses it.");
