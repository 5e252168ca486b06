using System.IO;
using System.IO.Compression;
using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>Bundles and raw files by name, wherever they lie.</summary>
public static partial class AssetBundleManager
{
    private const string RawFolder = "Raw/";

    /// <summary>Everything counts as part of the program and is read from loose files.</summary>
    [Shell] public static bool SimulationMode { get; set; } = true;

    [Shell] public static bool IsFirstRunContentReady => SimulationMode;

    /// <summary>Null when there is none. A folder of loose files is given as the archive that it becomes when it is packed.</summary>
    [Shell]
    public static byte[]? LoadRawFile(string path)
    {
        var root = RawFolder + path;
        var files = Platform.Content.Files
            .Where(file => file.Path.Equals(root, StringComparison.OrdinalIgnoreCase)
                || file.Path.StartsWith(root + "/", StringComparison.OrdinalIgnoreCase))
            .ToList();
        return files switch
        {
            [] => null,
            [var single] when single.Path.Length == root.Length => single.ReadBytes(),
            _ => Zip(files, root.Length + 1),
        };
    }

    private static byte[] Zip(List<ContentFile> files, int rootLength)
    {
        var bytes = new MemoryStream();
        using (var archive = new ZipArchive(bytes, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (var file in files)
            {
                using var entry = archive.CreateEntry(file.Path[rootLength..] + file.Extension, CompressionLevel.NoCompression).Open();
                entry.Write(file.ReadBytes());
            }
        }

        return bytes.ToArray();
    }
}
