namespace Gloamcraft.Framework;

/// <summary>Downloads that are kept, by address and version.</summary>
public sealed partial class DownloadManager
{
    private const string MemoryImagePrefix = "memory-VRH-";

    /// <summary>Where a picture is kept that came from a service of the device, and so has no address.</summary>
    public static string GetMemoryImagePath(string id) => MemoryImagePrefix + id;

    public static bool IsUrlImagePresentInMemory(string? url) => url != null && NCache.IsCached(url);

    public static bool IsBundleCached(string url, int version) => NCache.IsCachedURL(url, version);

    /// <summary>None for what is no picture.</summary>
    public static Texture? CreateTextureFromBytes(byte[]? bytes, string name) =>
        bytes == null ? null : Texture.Decode(bytes, name);

    /// <summary>A file that is named by a path of its own is looked for only there.</summary>
    public static byte[]? GetFileBinaryFromCache(string? url, int version, string? pathToCache = null) =>
        NCache.TryRead(CachePath(url, version, pathToCache), out var bytes) ? bytes : null;

    /// <summary>What is there already stays. False when the file system would not have it.</summary>
    public static bool WriteFileBinaryToCache(string url, int version, string? pathToCache, byte[] bytes) =>
        !string.IsNullOrWhiteSpace(pathToCache) && !NCache.IsCached(pathToCache)
            ? NCache.TryWrite(bytes, pathToCache)
            : NCache.IsCachedURL(url, version) || NCache.TryWriteURL(bytes, url, version);

    /// <summary>
    /// A kept file answers before this returns. The callback gets nothing when there is neither that nor an answer.
    /// </summary>
    public void LoadFromCacheOrDownload(
        string? url, Action<byte[]?, object?> callback, int version, object? context = null, string? pathToCache = null)
    {
        var kept = GetFileBinaryFromCache(url, version, pathToCache);
        if (kept != null || string.IsNullOrWhiteSpace(url))
        {
            callback(kept, context);
            return;
        }
        AddRequest(url, (_, request) =>
        {
            if (request != null)
                WriteFileBinaryToCache(url, version, pathToCache, request.Body);
            callback(request?.Body, context);
        });
    }

    public void LoadFromCacheOrDownloadTexture(
        string? url, Action<Texture?> callback, int version = 0, string? pathToCache = null) =>
        LoadAndDecode(url, version, pathToCache, bytes => CreateTextureFromBytes(bytes, url ?? ""), callback);

    public void LoadFromCacheOrDownloadBundle(string url, Action<Bundle?> callback, int version, string? pathToCache = null) =>
        LoadAndDecode(url, version, pathToCache, Bundle.Open, bundle =>
        {
            bundle?.Name = url;
            callback(bundle);
        });

    /// <summary>Only fetches and keeps it: a file that is there is not even read.</summary>
    public void CacheFile(string url, Action<DownloadStatus> callback, int version)
    {
        if (NCache.IsCachedURL(url, version))
        {
            callback(DownloadStatus.Success);
            return;
        }
        AddRequest(url, (status, request) => callback(
            request == null || WriteFileBinaryToCache(url, version, null, request.Body) ? status : DownloadStatus.Failed));
    }

    private static string? CachePath(string? url, int version, string? pathToCache) =>
        string.IsNullOrWhiteSpace(pathToCache) ? NCache.UrlToRelativeCachePath(url ?? "", version) : pathToCache;

    /// <summary>What cannot be read leaves the cache, so that the next request tries the network again.</summary>
    private void LoadAndDecode<T>(string? url, int version, string? pathToCache, Func<byte[], T?> decode, Action<T?> callback)
        where T : class =>
        LoadFromCacheOrDownload(url, (bytes, _) =>
        {
            var decoded = bytes == null ? null : decode(bytes);
            if (bytes != null && decoded == null)
                NCache.TryDelete(CachePath(url, version, pathToCache));
            callback(decoded);
        }, version, pathToCache: pathToCache);
}
