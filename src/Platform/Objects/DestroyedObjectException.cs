namespace Gloamcraft.Platform;

/// <summary>Somebody touched an object that was destroyed.</summary>
public sealed class DestroyedObjectException(string type, string name)
    : InvalidOperationException($"The {type} '{name}' was destroyed, but something still uses it.");
