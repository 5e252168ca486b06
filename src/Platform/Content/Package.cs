using System.IO;

namespace Gloamcraft.Platform;

/// <summary>The application package: read-only files that came with the program.</summary>
public sealed class Package
{
    private readonly string folder;

    private Package(string folder) => this.folder = folder;

    public static Package Open(string path) => new(Path.GetFullPath(path));

    /// <summary>Null when there is no such file.</summary>
    public byte[]? Read(string file) => Locate(file) is { } path ? File.ReadAllBytes(path) : null;

    /// <summary>Names come from downloads too: none may leave the folder.</summary>
    private string? Locate(string file)
    {
        var path = Path.GetFullPath(Path.Combine(folder, file));
        var inside = path.StartsWith(folder + Path.DirectorySeparatorChar, StringComparison.Ordinal);
        return inside && File.Exists(path) ? path : null;
    }
}
