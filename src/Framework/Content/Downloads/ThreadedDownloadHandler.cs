/*
 * Streams one address into a cache file, unpacking it on the way if needed. Run blocks its thread
 * while it makes up to three attempts; each one copies the body into a PendingFile, compares the
 * checksum and commits. The outcome goes to the callback through MainThreadInvoker. Other threads
 * may meanwhile read the progress, change the priority or call Stop, which shares one cancellation
 * source with the timeout.
 */
using System.IO;
using System.IO.Compression;
using System.Net.Http;
using System.Threading;

namespace Gloamcraft.Framework;

/// <summary>Downloads one file on its own thread. The file appears in the cache only when it is complete.</summary>
public sealed class ThreadedDownloadHandler(
    string url, string filePath, bool isCompressed, int originalCRC, bool enableCRCCheck, Action<bool, long> callback)
{
    private const int MaxNumberOfRetries = 3;
    private const int BufferSize = 65536;

    /// <summary>
    /// Limits the silence between two blocks, not the whole download, since Copy restarts the timer
    /// for each block.
    /// </summary>
    private static readonly TimeSpan NoDataTimeout = TimeSpan.FromSeconds(30);
    /// <summary>
    /// The client's own timeout is off because the interrupt source does that work.
    /// </summary>
    private static readonly HttpClient Client = new() { Timeout = Timeout.InfiniteTimeSpan };

    /// <summary>
    /// Once cancelled, it stays so, and a handler cannot run again after Stop or a timeout.
    /// </summary>
    private readonly CancellationTokenSource interrupt = new();
    private volatile ThreadPriority priority;
    private volatile bool hasEnded;
    private volatile float progress;
    private long downloadedBytes;

    public bool IsCompressed => isCompressed;
    public bool HasEnded => hasEnded;

    /// <summary>The progress from 0 to 1. It stays 0 while the length is unknown.</summary>
    public float Progress => progress;

    public ThreadPriority Priority
    {
        get => priority;
        set => priority = value;
    }

    /// <summary>Returns how many milliseconds the download pauses for each received byte.</summary>
    public static double GetSleepingRate(ThreadPriority priority) => priority switch
    {
        ThreadPriority.Mid => 1.0 / 4096,
        ThreadPriority.Low => 1.0 / 2048,
        _ => 0,
    };

    public void Stop() => interrupt.Cancel();

    public void Run()
    {
        var succeeded = false;
        try
        {
            // Only a damaged file leads to another attempt. An exception leaves the loop at once.
            for (var attempt = 0; attempt < MaxNumberOfRetries && !succeeded; attempt++)
                succeeded = Attempt();
        }
        catch (Exception error)
        {
            // Network and disk errors are no faults of the program. The caller tries again.
            EngineLog.Warning($"{error.Message}\nfor {this}");
        }
        // Set before the callback is queued, so HasEnded is already true when it runs.
        hasEnded = true;
        MainThreadInvoker.Invoke(() => callback(succeeded, downloadedBytes));
    }

    public override string ToString() => $"{url} at path {filePath}";

    /// <summary>Returns false when the file arrived damaged.</summary>
    private bool Attempt()
    {
        interrupt.CancelAfter(NoDataTimeout);
        // Returns after the headers, so the body is streamed and not held in memory.
        using var answer =
            Client.Send(new HttpRequestMessage(HttpMethod.Get, url), HttpCompletionOption.ResponseHeadersRead, interrupt.Token);
        // Disposing the answer breaks off a read that is blocked waiting for data.
        using var giveUp = interrupt.Token.Register(answer.Dispose);
        var length = answer.EnsureSuccessStatusCode().Content.Headers.ContentLength ?? 0;
        using var file = new PendingFile(filePath);
        using (var body = new CountingStream(answer.Content.ReadAsStream()))
            Copy(body, length, file.Stream);
        // The checksum covers the unpacked file. A mismatch is logged and reported even when the
        // file is then accepted.
        if (file.Crc() != originalCRC)
        {
            EngineLog.Warning("Asset bundle CRC check failed for " + url);
            MainThreadInvoker.Invoke(() => AnalyticsUtilTracker.AssetBundleDownloadCRCFailed(url));
            if (enableCRCCheck && originalCRC != 0)
                return false;
        }
        file.Commit();
        EngineLog.Info($"Finished download {this} file length {new FileInfo(filePath).Length}");
        return true;
    }

    private void Copy(CountingStream body, long length, Stream file)
    {
        using Stream source = isCompressed ? new GZipStream(body, CompressionMode.Decompress) : body;
        var buffer = new byte[BufferSize];
        for (int count; (count = source.Read(buffer)) > 0;)
        {
            interrupt.Token.ThrowIfCancellationRequested();
            interrupt.CancelAfter(NoDataTimeout);
            file.Write(buffer, 0, count);
            // Counts bytes as received, before unpacking, to match the content length.
            downloadedBytes = body.Position;
            progress = length > 0 ? (float)body.Position / length : 0f;
            // The priority is read for each block, so a change takes effect during the download. A
            // full block of 65536 bytes pauses 32 ms at Low and 16 ms at Mid.
            Thread.Sleep((int)Math.Round(count * GetSleepingRate(priority)));
        }
    }
}
