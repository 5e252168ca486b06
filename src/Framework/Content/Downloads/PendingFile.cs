using System.IO;

namespace Gloamcraft.Framework;

/// <summary>
/// Writes a file under a temporary name, and moves it to its place when it is complete. If it is disposed before that, nothing is
/// left.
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

    /// <summary>Returns the checksum of all written data as a signed number, as manifests contain it.</summary>
    public int Crc()
    {
        Stream.Position = 0;
        return CacheChecksums.Of(Stream);
    }

    public void Commit()
    {
        CacheChecksums.Note(path, Crc());
        Stream.Dispose();
        BusyFile.Retry(() => File.Move(path + TempExtension, path, overwrite: true));
    }

    public void Dispose()
    {
        Stream.Dispose();
        File.Delete(path + TempExtension);
    }
}
