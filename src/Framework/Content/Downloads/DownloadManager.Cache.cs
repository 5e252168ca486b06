namespace Gloamcraft.Framework;

/// <summary>Downloads that are cached by address and version.</summary>
public sealed partial class DownloadManager
{
    private const string MemoryImagePrefix = "memory-VRH-";

    /// <summary>Returns the cache path of a picture that came from a service of the device and has no address.</summary>
    public static string GetMemoryImagePath(string id) => MemoryImagePrefix + id;

    public static bool IsUrlImagePresentInMemory(string? url) => url != null && NCache.IsCached(url);

    public static bool IsBundleCached(string url, int version) => NCache.IsCachedURL(url, version);

    /// <summary>Returns null when the data is not a picture.</summary>
    public static Texture? CreateTextureFromBytes(byte[]? bytes, string name) =>
        bytes == null ? null : Texture.Decode(bytes, name);

    /// <summary>Reads a file from the cache. With <paramref name="pathToCache"/>, the file is looked for only there.</summary>
    public static byte[]? GetFileBinaryFromCache(string? url, int version, string? pathToCache = null) =>
        NCache.TryRead(CachePath(url, version, pathToCache), out var bytes) ? bytes : null;

    /// <summary>Writes a file to the cache unless it exists. Returns false when the file system refuses.</summary>
    public static bool WriteFileBinaryToCache(string url, int version, string? pathToCache, byte[] bytes) =>
        !string.IsNullOrWhiteSpace(pathToCache) && !NCache.IsCached(pathToCache)
            ? NCache.TryWrite(bytes, pathToCache)
            : NCache.IsCachedURL(url, version) || NCache.TryWriteURL(bytes, url, version);

    /// <summary>
    /// Loads a file from the cache or the network. For a cached file, the callback runs before this method returns. It gets null
    /// when the file is neither cached nor downloadable.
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

    /// <summary>Downloads a file into the cache without reading it. A file that is already cached is left as it is.</summary>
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

    /// <summary>
    /// Loads and decodes a file. A file that can't be decoded is deleted from the cache, so that the next request downloads it
    /// again.
    /// </summary>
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
