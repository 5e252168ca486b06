using System.IO;

namespace Gloamcraft.Platform;

/// <summary>The read-only files that are shipped with the program.</summary>
public sealed class Package
{
    private readonly string folder;

    private Package(string folder) => this.folder = folder;

    public static Package Open(string path) => new(Path.GetFullPath(path));

    /// <summary>Returns null when the file doesn't exist.</summary>
    public byte[]? Read(string file) => Locate(file) is { } path ? File.ReadAllBytes(path) : null;

    /// <summary>
    /// Returns the full path of a file inside the folder. Names can come from downloads, so paths that lead out of the folder are
    /// rejected.
    /// </summary>
    private string? Locate(string file)
    {
        var path = Path.GetFullPath(Path.Combine(folder, file));
        var inside = path.StartsWith(folder + Path.DirectorySeparatorChar, StringComparison.Ordinal);
        return inside && File.Exists(path) ? path : null;
    }
}
