using System.Globalization;
using System.IO;
using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>Downloads that are kept, by address and version.</summary>
public sealed partial class DownloadManager
{
    /// <summary>
    /// A kept file answers before this returns. The callback gets nothing when there is neither that nor an answer.
    /// </summary>
    public void LoadFromCacheOrDownload(string url, Action<byte[]?, object?> callback, int version, object? context = null)
    {
        if (string.IsNullOrWhiteSpace(url))
            callback(null, context);
        else if (NCache.TryReadURL(url, version, out var kept))
            callback(kept, context);
        else
        {
            AddRequest(url, (_, request) =>
            {
                if (request != null)
                    NCache.TryWriteURL(request.Body, url, version);
                callback(request?.Body, context);
            });
        }
    }

    /// <summary>What is no picture leaves the cache, so that the next request tries the network again.</summary>
    public void LoadFromCacheOrDownloadTexture(string url, Action<Texture?> callback, int version = 0) =>
        LoadFromCacheOrDownload(url, (bytes, _) =>
        {
            var texture = bytes == null ? null : Texture.Decode(bytes, url);
            if (bytes != null && texture == null)
                NCache.TryDeleteURL(url, version);
            callback(texture);
        }, version);

    /// <summary>This one resource's files of lower versions. For any thread.</summary>
    public static void DeleteOldVersions(string urlPattern, int currentVersion)
    {
        foreach (var (version, _) in CachedVersions(urlPattern).Where(cached => cached.Version < currentVersion))
            NCache.TryDeleteURL(ContentPaths.WithVersion(urlPattern, version), version);
    }

    /// <summary>Everything that was downloaded of the versions below this one.</summary>
    public static void DeleteEntireVersion(int minimumVersion)
    {
        foreach (var (version, folder) in CachedVersions(AssetBundleManager.Paths.GetVersionedUrl(ContentPaths.ManifestName)))
        {
            if (version < minimumVersion)
                NCache.Try(() => Directory.Delete(folder, recursive: true));
        }
    }

    /// <summary>The folders that stand in the cache where the pattern has its version.</summary>
    private static List<(int Version, string Folder)> CachedVersions(string urlPattern)
    {
        List<(int, string)> found = [];
        var aboveVersions = urlPattern[..Math.Max(urlPattern.IndexOf("{0}", StringComparison.Ordinal), 0)];
        NCache.Try(() =>
        {
            foreach (var folder in Directory.GetDirectories(
                Path.GetDirectoryName(NCache.UrlToAbsoluteCachePath(aboveVersions, 0))!))
            {
                if (int.TryParse(Path.GetFileName(folder), NumberStyles.None, CultureInfo.InvariantCulture, out var version))
                    found.Add((version, folder));
            }
        });
        return found;
    }
}
