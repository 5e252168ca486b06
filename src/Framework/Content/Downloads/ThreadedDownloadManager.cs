/*
 * Download only queues a handler; EngineUpdate later moves it to the running list and starts a
 * background thread for it. Compressed and uncompressed files have separate limits, so one kind
 * can't hold up the other. The global priority decides both limits and is also passed to the
 * handlers. A handler frees its slot in the first update after it reports HasEnded.
 */
using System.IO;
using System.Threading;

namespace Gloamcraft.Framework;

/// <summary>Downloads large files into the cache, a few at a time and each on its own thread.</summary>
public sealed class ThreadedDownloadManager : GenericSceneSingleton<ThreadedDownloadManager>
{
    private readonly List<ThreadedDownloadHandler> queued = [];
    private readonly List<ThreadedDownloadHandler> running = [];

    public ThreadPriority GlobalThreadPriority { get; private set; } = ThreadPriority.Mid;

    public bool IsBusy => queued.Count + running.Count > 0;

    /// <summary>
    /// Downloads a file and deletes its older versions. The callback gets whether the download succeeded and how many bytes were
    /// received. When the file is already cached, the callback runs at once and the method returns null.
    /// </summary>
    public ThreadedDownloadHandler? Download(
        string urlPattern, int version, bool isCompressed, int crc, bool enableCRCCheck, Action<bool, long> callback)
    {
        // The older versions are deleted only after a success, and on a pool thread, so the
        // callback doesn't wait for the deletion.
        void Report(bool succeeded, long bytes)
        {
            if (succeeded)
                ThreadPool.QueueUserWorkItem(_ => DownloadManager.DeleteOldVersions(urlPattern, version));
            callback(succeeded, bytes);
        }

        var url = ContentPaths.WithVersion(urlPattern, version);
        var path = NCache.UrlToAbsoluteCachePath(url, version);
        if (path == null || File.Exists(path))
        {
            // A null path is reported as a failure and a cached file as a success, both with 0
            // bytes.
            Report(path != null, 0);
            return null;
        }
        queued.Add(
            new ThreadedDownloadHandler(url, path, isCompressed, crc, enableCRCCheck, Report)
            {
                Priority = GlobalThreadPriority,
            });
        return queued[^1];
    }

    public void SetPriorityOnAllDownloads(ThreadPriority priority)
    {
        if (priority == GlobalThreadPriority)
            return;
        EngineLog.Info("Changing threaded download manager thread priority to: " + priority.ToString().ToUpperInvariant());
        GlobalThreadPriority = priority;
        queued.ForEach(handler => handler.Priority = priority);
        running.ForEach(handler => handler.Priority = priority);
    }

    protected override void EngineUpdate()
    {
        if (!IsBusy)
            return;
        // Ended handlers go first, so that their slots can be filled in this same update.
        running.RemoveAll(static handler => handler.HasEnded);
        // Low allows 1 compressed and 1 uncompressed download, Mid 1 and 2, High 3 and 2. Each
        // call starts at most one, so three free slots take three updates to fill.
        StartNext(compressed: true, most: GlobalThreadPriority == ThreadPriority.High ? 3 : 1);
        StartNext(compressed: false, most: GlobalThreadPriority == ThreadPriority.Low ? 1 : 2);
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        running.ForEach(static handler => handler.Stop());
    }

    private void StartNext(bool compressed, int most)
    {
        Predicate<ThreadedDownloadHandler> isOfKind = handler => handler.IsCompressed == compressed;
        // Find returns the handler that was queued first, so order is kept within a kind but not
        // between the kinds.
        if (running.FindAll(isOfKind).Count >= most || queued.Find(isOfKind) is not { } next)
            return;
        queued.Remove(next);
        running.Add(next);
        EngineLog.Info("Starting download " + next);
        new Thread(next.Run) { IsBackground = true, Name = "Download" }.Start();
    }
}
