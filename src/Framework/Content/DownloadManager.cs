using System.Collections;

namespace Gloamcraft.Framework;

/// <summary>Fetches whole files into memory, and keeps those that have a version.</summary>
public partial class DownloadManager : GenericSceneSingleton<DownloadManager>
{
    /// <summary>The callback gets nothing when there is neither a kept file nor an answer.</summary>
    [Shell]
    public void LoadFromCacheOrDownload(string url, Action<byte[]?, object?> callback, int version, object? context = null)
    {
        if (NCache.TryReadURL(url, version, out var kept))
            callback(kept, context);
        else
            StartRoutine(Download(url, callback, version, context));
    }

    private static IEnumerator Download(string url, Action<byte[]?, object?> callback, int version, object? context)
    {
        var request = WebRequest.Get(url);
        yield return request;
        if (request.Error == null)
            NCache.TryWriteURL(request.Body, url, version);
        callback(request.Error == null ? request.Body : null, context);
    }
}
