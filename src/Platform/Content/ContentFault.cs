namespace Gloamcraft.Platform;

/// <summary>An error in a content file. The rest of the file is still loaded.</summary>
public readonly record struct ContentFault(string File, int Line, string Message)
{
    public override string ToString() => Line > 0 ? $"{File}({Line}): {Message}" : $"{File}: {Message}";
}
