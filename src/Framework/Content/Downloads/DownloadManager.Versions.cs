/*
 * Wraps the manager's download calls for versioned addresses and clears outdated versions from the
 * cache. Each wrapper fills the version into the pattern, hands the work to the plain method and,
 * in the completion handler, calls DeleteOldVersions only if the download succeeded. The deleting
 * methods find their targets through CachedVersions, which reads the version numbers from folder
 * names on disk, so no list of versions is kept in memory.
 */
using System.Globalization;
using System.IO;
using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>
/// Downloads whose address contains {0} in place of a version. Older versions are deleted after the new one has arrived and
/// before the callback runs.
/// </summary>
public sealed partial class DownloadManager
{
    public void LoadFromCacheOrDownloadAndDeleteOldVersions(
        string urlPattern, Action<byte[]?, object?> callback, int version, object? context = null, string? pathToCache = null) =>
        LoadFromCacheOrDownload(ContentPaths.WithVersion(urlPattern, version), (bytes, _) =>
        {
            // Null means that nothing arrived, so the older versions stay on disk.
            if (bytes != null)
                DeleteOldVersions(urlPattern, version);
            callback(bytes, context);
        }, version, context, pathToCache);

    public void LoadFromCacheOrDownloadTextureAndDeleteOldVersions(
        string urlPattern, Action<Texture?> callback, int version, string? pathToCache = null) =>
        LoadFromCacheOrDownloadTexture(ContentPaths.WithVersion(urlPattern, version), texture =>
        {
            if (texture != null)
                DeleteOldVersions(urlPattern, version);
            callback(texture);
        }, version, pathToCache);

    public void CacheFileAndDeleteOldVersions(string urlPattern, int version, Action<DownloadStatus> callback) =>
        CacheFile(ContentPaths.WithVersion(urlPattern, version), status =>
        {
            if (status == DownloadStatus.Success)
                DeleteOldVersions(urlPattern, version);
            callback(status);
        }, version);

    public void CacheBundle(string urlPattern, int version, Action<DownloadStatus> callback) =>
        CacheFileAndDeleteOldVersions(urlPattern, version, callback);

    public static List<string> GetAllAssetBundleDirectories(string urlPattern) =>
        CachedVersions(urlPattern).ConvertAll(cached => cached.Folder);

    /// <summary>Deletes the older versions of one resource. It may be called on any thread.</summary>
    public static void DeleteOldVersions(string urlPattern, int currentVersion)
    {
        // Removes only this resource's file. The version folder stays and is listed again next
        // time, when deleting the absent file does nothing.
        foreach (var (version, _) in CachedVersions(urlPattern).Where(cached => cached.Version < currentVersion))
            NCache.TryDeleteURL(ContentPaths.WithVersion(urlPattern, version), version);
    }

    /// <summary>Deletes all downloads whose version is below the given one.</summary>
    public static void DeleteEntireVersion(int minimumVersion)
    {
        // The manifest's pattern only serves to find the version folders. Each outdated one goes
        // with all its contents.
        foreach (var (version, folder) in CachedVersions(AssetBundleManager.Paths.GetVersionedUrl(ContentPaths.ManifestName)))
        {
            // Each folder has its own Try, so a refusal for one doesn't keep the others.
            if (version < minimumVersion)
                NCache.Try(() => Directory.Delete(folder, recursive: true));
        }
    }

    /// <summary>Returns the cache folders that match the pattern, with their versions.</summary>
    private static List<(int Version, string Folder)> CachedVersions(string urlPattern)
    {
        List<(int, string)> found = [];
        // Cuts the address before the version. A pattern ending in a/{0}/b leaves a/, whose cache
        // path for version 0 ends in a/0. The parent of that path, a, holds the version folders.
        var aboveVersions = urlPattern[..Math.Max(urlPattern.IndexOf("{0}", StringComparison.Ordinal), 0)];
        NCache.Try(() =>
        {
            // A missing folder throws here. Try swallows the exception and the list stays empty.
            foreach (var folder in Directory.GetDirectories(
                Path.GetDirectoryName(NCache.UrlToAbsoluteCachePath(aboveVersions, 0))!))
            {
                // NumberStyles.None admits digits only, so folders named -1 or 1.2 are skipped.
                if (int.TryParse(Path.GetFileName(folder), NumberStyles.None, CultureInfo.InvariantCulture, out var version))
                    found.Add((version, folder));
            }
        });
        return found;
    }
}
