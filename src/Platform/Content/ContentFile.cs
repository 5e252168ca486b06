using System.Text;

namespace Gloamcraft.Platform;

/// <summary>A file of the content folder or of a bundle.</summary>
public sealed class ContentFile
{
    private readonly Func<byte[]> read;

    internal ContentFile(string path, string extension, string displayName, Func<byte[]> read, string? diskPath = null)
    {
        Path = path;
        Extension = extension;
        DisplayName = displayName;
        this.read = read;
        DiskPath = diskPath;
    }

    /// <summary>The resource path, which is relative to the content folder and has no extension.</summary>
    public string Path { get; }

    /// <summary>In lower case and with the dot.</summary>
    public string Extension { get; }

    /// <summary>The name of the file in error messages.</summary>
    public string DisplayName { get; }

    /// <summary>The path on the disk, or null for a file in a bundle.</summary>
    public string? DiskPath { get; }

    public string Name => Path[(Path.LastIndexOf('/') + 1)..];

    /// <param name="folder">Must end with a slash.</param>
    public bool IsBelow(string folder) => Path.StartsWith(folder, StringComparison.OrdinalIgnoreCase);

    public byte[] ReadBytes() => read();

    public string ReadText()
    {
        var bytes = read();
        var marked = bytes is [0xEF, 0xBB, 0xBF, ..];
        return Encoding.UTF8.GetString(bytes, marked ? 3 : 0, bytes.Length - (marked ? 3 : 0));
    }
}
