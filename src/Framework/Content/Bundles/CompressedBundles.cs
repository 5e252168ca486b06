/*
 * Unpacks embedded gzip bundles to Root/version/name/version, the path that GetCachedBundlePath
 * returns. UnpackIfNeeded first deletes the folders of other versions, then unpacks each flagged
 * bundle whose file is missing, so a repeated call leaves finished work alone. The configuration
 * must be loaded before the call: without it the version counts as 0 and the list of bundles is
 * empty.
 */
using System.Globalization;
using System.IO;
using System.IO.Compression;

namespace Gloamcraft.Framework;

/// <summary>Unpacks bundles that are shipped compressed into the cache, once for each version.</summary>
internal static class CompressedBundles
{
    public static string Root => NCache.RelativeCachePathToAbsolute("DecompressedAssetBundles");

    private static string Version => (AssetBundleConfiguration.I?.EmbeddedVersion ?? 0).ToString(CultureInfo.InvariantCulture);

    public static string GetCachedBundlePath(string name) => Path.Combine(Root, Version, name, Version);

    public static void UnpackIfNeeded()
    {
        foreach (var folder in Directory.Exists(Root) ? Directory.GetDirectories(Root) : [])
        {
            if (Path.GetFileName(folder) != Version)
                Directory.Delete(folder, recursive: true);
        }
        foreach (var config in AssetBundleConfiguration.I?.AssetBundleConfigs ?? [])
        {
            if (config.IsCompressedOnAndroid && !File.Exists(GetCachedBundlePath(config.Name)))
                Unpack(config.Name);
        }
    }

    private static void Unpack(string name)
    {
        var packed = AssetBundleManager.Paths.GetEmbeddedPath(name);
        if (!File.Exists(packed))
            return;
        using var file = new PendingFile(GetCachedBundlePath(name));
        using (var source = new GZipStream(File.OpenRead(packed), CompressionMode.Decompress))
            source.CopyTo(file.Stream);
        // The manifest of another version has checksums of other files.
        var listed = CdnManifestFetcher.ManifestVersion == AssetBundleConfiguration.I!.EmbeddedVersion
            ? CdnManifestFetcher.Manifest?.BundleData.Find(data => data.BundleName == name)
            : null;
        // Without a listed checksum the file is accepted as it is. On a mismatch Commit is
        // skipped, and the next UnpackIfNeeded tries again if the file is still missing.
        if (listed == null || listed.CRC == file.Crc())
            file.Commit();
    }
}
