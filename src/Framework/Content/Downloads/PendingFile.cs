using System.IO;

namespace Gloamcraft.Framework;

/// <summary>
/// A file that is written aside, and takes its place only when it is whole. Disposed before that, it leaves nothing.
/// </summary>
public sealed class PendingFile : IDisposable
{
    public const string TempExtension = ".tmp";

    private readonly string path;

    public PendingFile(string path)
    {
        this.path = path;
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        Stream = new FileStream(path + TempExtension, FileMode.Create, FileAccess.ReadWrite, FileShare.None, bufferSize: 0);
    }

    public Stream Stream { get; }

    /// <summary>Of all that was written, signed as manifests have it.</summary>
    public int Crc()
    {
        Stream.Position = 0;
        return CacheChecksums.Of(Stream);
    }

    public void Commit()
    {
        CacheChecksums.Note(path, Crc());
        Stream.Dispose();
        File.Move(path + TempExtension, path, overwrite: true);
    }

    public void Dispose()
    {
        Stream.Dispose();
        File.Delete(path + TempExtension);
    }
}
