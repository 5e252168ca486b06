using System.IO;
using System.IO.Hashing;
using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>Stores a checksum next to each cached file, to detect files that were damaged on the disk.</summary>
internal static class CacheChecksums
{
    private const string Extension = ".crc";

    public static void Note(string file, int crc) => File.WriteAllBytes(file + Extension, BitConverter.GetBytes(crc));

    /// <summary>Returns the checksum as a signed number, as manifests contain it.</summary>
    public static int Of(Stream stream)
    {
        var crc = new Crc32();
        crc.Append(stream);
        return (int)crc.GetCurrentHashAsUInt32();
    }

    /// <summary>
    /// Deletes damaged files, and the checksums of files that no longer exist. Returns whether a file was damaged.
    /// </summary>
    public static bool DropDamagedFiles(string folder)
    {
        string[] notes = [];
        if (Directory.Exists(folder))
            NCache.Try(() => notes = Directory.GetFiles(folder, "*" + Extension, SearchOption.AllDirectories));
        var wasDamaged = false;
        foreach (var note in notes)
        {
            var file = note[..^Extension.Length];
            if (File.Exists(file))
            {
                if (Matches(file, note))
                    continue;
                EngineLog.Warning($"'{file}' is damaged, and is fetched again.");
                wasDamaged = true;
            }
            NCache.Try(() => Array.ForEach([file, note], File.Delete));
        }
        return wasDamaged;
    }

    private static bool Matches(string file, string note)
    {
        var matches = false;
        NCache.Try(() =>
        {
            using var stream = File.OpenRead(file);
            matches = File.ReadAllBytes(note).SequenceEqual(BitConverter.GetBytes(Of(stream)));
        });
        return matches;
    }
}
