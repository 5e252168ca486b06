using System.IO;
using System.IO.Compression;
using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>Makes bundles out of content files. The same files always give the same bytes.</summary>
public static class BundleWriter
{
    private static readonly DateTimeOffset NoTime = new(1980, 1, 1, 0, 0, 0, TimeSpan.Zero);

    public static byte[] Write(IEnumerable<ContentFile> files)
    {
        var target = new MemoryStream();
        using (var archive = new ZipArchive(target, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (var file in files.OrderBy(file => file.Path + file.Extension, StringComparer.Ordinal))
            {
                var entry = archive.CreateEntry(file.Path + file.Extension);
                entry.LastWriteTime = NoTime;
                using var stream = entry.Open();
                stream.Write(file.ReadBytes());
            }
        }
        return target.ToArray();
    }

    public static byte[] Compress(byte[] bytes)
    {
        var target = new MemoryStream();
        using (var stream = new GZipStream(target, CompressionLevel.SmallestSize))
            stream.Write(bytes);
        return target.ToArray();
    }
}
