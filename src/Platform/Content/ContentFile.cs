using System.Text;

namespace Gloamcraft.Platform;

/// <summary>A file of the content folder or of a bundle, as loaders get it.</summary>
public sealed class ContentFile
{
    private readonly Func<byte[]> read;

    internal ContentFile(string path, string extension, string displayName, Func<byte[]> read, string? diskPath = null) =>
        (Path, Extension, DisplayName, this.read, DiskPath) = (path, extension, displayName, read, diskPath);

    /// <summary>The resource path: below content/, without extension.</summary>
    public string Path { get; }

    /// <summary>In lower case, with its point.</summary>
    public string Extension { get; }

    /// <summary>What errors call the file.</summary>
    public string DisplayName { get; }

    /// <summary>Where it lies on the disk; null inside a bundle.</summary>
    public string? DiskPath { get; }

    public string Name => Path[(Path.LastIndexOf('/') + 1)..];

    /// <param name="folder">With a slash at its end.</param>
    public bool IsBelow(string folder) => Path.StartsWith(folder, StringComparison.OrdinalIgnoreCase);

    public byte[] ReadBytes() => read();

    public string ReadText()
    {
        var bytes = read();
        var marked = bytes is [0xEF, 0xBB, 0xBF, ..];
        return Encoding.UTF8.GetString(bytes, marked ? 3 : 0, bytes.Length - (marked ? 3 : 0));
    }
}
