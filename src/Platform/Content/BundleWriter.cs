/*
 * Packs content files into a zip archive in memory, and compresses or restores single byte arrays
 * with gzip. The overload for content files only pairs each path and extension with the file's
 * bytes and leaves the archive to the other overload.
 */
using System.IO;
using System.IO.Compression;
using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>Creates bundles from content files. The same files always result in the same bytes.</summary>
public static class BundleWriter
{
    /// <summary>
    /// The earliest time that a zip entry can store. A fixed value keeps the clock out of the
    /// bytes.
    /// </summary>
    private static readonly DateTimeOffset NoTime = new(1980, 1, 1, 0, 0, 0, TimeSpan.Zero);

    public static byte[] Write(IEnumerable<ContentFile> files) =>
        Write(files.Select(file => (file.Path + file.Extension, file.ReadBytes())));

    public static byte[] Write(IEnumerable<(string Name, byte[] Bytes)> files)
    {
        var target = new MemoryStream();
        using (var archive = new ZipArchive(target, ZipArchiveMode.Create, leaveOpen: true))
        {
            // Ordinal order makes the result independent of the order of the input and of the
            // culture.
            foreach (var file in files.OrderBy(file => file.Name, StringComparer.Ordinal))
            {
                var entry = archive.CreateEntry(file.Name);
                entry.LastWriteTime = NoTime;
                using var stream = entry.Open();
                stream.Write(file.Bytes);
            }
        }
        // The archive's directory is only written on disposal, so the bytes must be taken after
        // the block.
        return target.ToArray();
    }

    public static byte[] Compress(byte[] bytes)
    {
        var target = new MemoryStream();
        using (var stream = new GZipStream(target, CompressionLevel.SmallestSize))
            stream.Write(bytes);
        // ToArray still works although the gzip stream has closed the target.
        return target.ToArray();
    }

    /// <summary>Throws an <see cref="InvalidDataException"/> when the data isn't in gzip format.</summary>
    public static byte[] Decompress(byte[] compressed)
    {
        using var source = new GZipStream(new MemoryStream(compressed), CompressionMode.Decompress);
        var target = new MemoryStream();
        source.CopyTo(target);
        return target.ToArray();
    }
}
