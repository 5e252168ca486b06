using System.Collections;

namespace Gloamcraft.Framework;

/// <summary>
/// Downloads whole files into memory, a few at a time. Several requests for the same address share one transfer.
/// </summary>
public sealed partial class DownloadManager : GenericSceneSingleton<DownloadManager>
{
    private static readonly NLogger Logger = new("DownloadManager");

    private readonly List<Request> requestQueue = [];
    private readonly List<Request> activeRequests = [];

    public enum DownloadStatus
    {
        Success = 0,
        Stopped = 1,
        Failed = 2,
    }

    /// <summary>Reports the result of a download. The web request is null unless the download has succeeded.</summary>
    public delegate void DownloadHandler(DownloadStatus status, WebRequest? request);

    public int MaxParallelDownloads
    {
        get;
        set
        {
            if (value < 1)
            {
                Logger.FatalError("Max parallel download count cannot be < 1.");
                return;
            }
            field = value;
            StartDownloadRoutines();
        }
    } = 10;

    public void AddRequest(string url, DownloadHandler handler)
    {
        if (Find(url) is not { } request)
            requestQueue.Add(request = new Request(url));
        request.Handlers.Add(handler);
        StartDownloadRoutines();
    }

    /// <summary>Cancels a request and informs its callbacks at once. A transfer that has begun is not aborted.</summary>
    public void RemoveRequest(string url)
    {
        if (Find(url) is not { } request)
            return;
        requestQueue.Remove(request);
        Notify(request, DownloadStatus.Stopped, null);
    }

    /// <summary>Returns null for an address that was not requested.</summary>
    public float? GetProgress(string url) => Find(url) is { } request ? request.Www?.Progress ?? 0f : null;

    private Request? Find(string url) =>
        activeRequests.Find(request => request.URL == url) ?? requestQueue.Find(request => request.URL == url);

    private void StartDownloadRoutines()
    {
        while (requestQueue is [var next, ..] && activeRequests.Count < MaxParallelDownloads)
        {
            requestQueue.RemoveAt(0);
            activeRequests.Add(next);
            StartRoutine(Download(next));
        }
    }

    private IEnumerator Download(Request request)
    {
        var transfer = request.Www = WebRequest.Get(request.URL);
        yield return transfer;
        activeRequests.Remove(request);
        Notify(request, transfer.Error == null ? DownloadStatus.Success : DownloadStatus.Failed, transfer.Error == null
            ? transfer
            : null);
        StartDownloadRoutines();
    }

    private static void Notify(Request request, DownloadStatus status, WebRequest? transfer)
    {
        DownloadHandler[] handlers = [.. request.Handlers];
        request.Handlers.Clear();
        foreach (var handler in handlers)
        {
            try
            {
                handler(status, transfer);
            }
            catch (Exception error)
            {
                Logger.FatalError("Exception in the handler of " + request.URL, error);
            }
        }
    }

    private sealed class Request(string url)
    {
        public string URL => url;
        public List<DownloadHandler> Handlers { get; } = [];
        public WebRequest? Www { get; set; }
    }
}
