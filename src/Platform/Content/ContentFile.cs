namespace Gloamcraft.Platform;

/// <summary>A file of the content folder or of a bundle, as loaders get it.</summary>
public sealed class ContentFile
{
    private readonly Func<byte[]> read;

    internal ContentFile(string path, string extension, string displayName, Func<byte[]> read) =>
        (Path, Extension, DisplayName, this.read) = (path, extension, displayName, read);

    /// <summary>The resource path: below content/, without extension.</summary>
    public string Path { get; }

    /// <summary>In lower case, with its point.</summary>
    public string Extension { get; }

    /// <summary>What errors call the file.</summary>
    public string DisplayName { get; }

    public string Name => Path[(Path.LastIndexOf('/') + 1)..];

    public byte[] ReadBytes() => read();
    public string ReadText() => System.Text.Encoding.UTF8.GetString(read()).TrimStart('\uFEFF');
}
