/*
 * Starts all requested resources in one go and collects their outcomes until each has reported.
 * Fetch resets the two result lists and hands every resource a success and a failure callback.
 * Both lead to Record, which announces the resource and, with the last one, sets the final status
 * and announces the whole batch. A failed resource doesn't stop the others, and a repeated Fetch
 * asks for all of them anew.
 */
using System.Diagnostics;
using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>
/// Fetches a list of resources. When it is repeated after a failure, resources that were already fetched succeed at once.
/// </summary>
public sealed class BatchFetcher(IReadOnlyList<IFetchableResource> requestedResources) : EventDispatcher
{
    private readonly List<IFetchableResource> fetchedResources = [];
    private readonly List<IFetchableResource> failedResources = [];
    private long ticksAtFetchingStart;

    public enum Status
    {
        NotStarted = 0,
        Fetching = 1,
        Failed = 2,
        FinishedSuccessfully = 3,
    }

    public Status FetchingStatus { get; private set; }

    /// <summary>The total time of all fetches in seconds.</summary>
    public float TimeSpentFetching { get; set; }

    public IReadOnlyList<IFetchableResource> RequestedResources => requestedResources;
    public long TotalDownloadedBytes => requestedResources.Sum(resource => resource.DownloadedBytes);
    public bool IsEverythingCached => requestedResources.All(resource => resource.IsCached);

    /// <summary>The progress from 0 to 1. All resources have the same weight, whatever their size.</summary>
    public float Progress =>
        (fetchedResources.Count + requestedResources.Sum(resource => resource.Progress)) / Math.Max(requestedResources.Count, 1);

    public void Fetch()
    {
        if (FetchingStatus == Status.Fetching)
            return;
        ticksAtFetchingStart = Stopwatch.GetTimestamp();
        // The counts must start at zero, or results of the previous attempt would make Record end
        // this one too early.
        fetchedResources.Clear();
        failedResources.Clear();
        // Set before the loop because a resource may report during its own Fetch call. Set
        // afterwards, it would overwrite the final status that Record had stored.
        FetchingStatus = Status.Fetching;
        foreach (var resource in requestedResources)
        {
            // Each resource must call exactly one of the callbacks, once, since Record only counts
            // reports.
            resource.Fetch(
                fetched => Record(fetched, fetchedResources, Events.ResourceFetchingSucceeded),
                failed => Record(failed, failedResources, Events.ResourceFetchingFailed));
        }
    }

    private void Record(IFetchableResource resource, List<IFetchableResource> list, EventType news)
    {
        list.Add(resource);
        Dispatch(
            news,
            new ResourceProcessedArgs(this, resource, fetchedResources.Count, failedResources.Count, requestedResources.Count));
        // With 5 requested, 3 fetched and 1 failed, 4 < 5 and the batch goes on; the fifth report
        // ends it.
        if (fetchedResources.Count + failedResources.Count < requestedResources.Count)
            return;
        // Adds up over attempts: a failed one of 2 seconds and a repeat of 3 give 5.
        TimeSpentFetching += (float)Stopwatch.GetElapsedTime(ticksAtFetchingStart).TotalSeconds;
        // The status changes before the event goes out, so a listener may call Fetch at once. That
        // clears the lists, which is why the event carries copies.
        FetchingStatus = failedResources.Count == 0 ? Status.FinishedSuccessfully : Status.Failed;
        Dispatch(
            failedResources.Count == 0 ? Events.BatchFinishedSuccessfully : Events.BatchFailed,
            new FinishedArgs(this, [.. fetchedResources], [.. failedResources], [.. requestedResources]));
    }

    public static class Events
    {
        public static readonly EventType ResourceFetchingSucceeded = EventManager.CreateEventType();
        public static readonly EventType ResourceFetchingFailed = EventManager.CreateEventType();
        public static readonly EventType BatchFinishedSuccessfully = EventManager.CreateEventType();
        public static readonly EventType BatchFailed = EventManager.CreateEventType();
    }

    public sealed class ResourceProcessedArgs(
        BatchFetcher batch, IFetchableResource resource, int fetched, int failed, int requested)
        : EventArgs(batch, true, true)
    {
        public IFetchableResource Resource => resource;
        public int FetchedCount => fetched;
        public int FailedCount => failed;
        public int RequestedCount => requested;
    }

    public sealed class FinishedArgs(
        BatchFetcher batch, List<IFetchableResource> fetched, List<IFetchableResource> failed, List<IFetchableResource> requested)
        : EventArgs(batch, true, true)
    {
        public IReadOnlyList<IFetchableResource> FetchedResources => fetched;
        public IReadOnlyList<IFetchableResource> FailedResources => failed;
        public IReadOnlyList<IFetchableResource> RequestedResources => requested;
    }
}
