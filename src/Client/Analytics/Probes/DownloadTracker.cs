using System.Linq;

namespace Gloamcraft.Client;

/// <summary>Reports the progress of the download of the content that is not needed for the first run.</summary>
public sealed class DownloadTracker : IDisposable
{
    private static DownloadTracker? instance;

    private readonly BatchFetcher fetcher;
    private bool fetchStartedDispatched;
    private bool downloadScreenDispatched;

    public DownloadTracker(BatchFetcher fetcher)
    {
        this.fetcher = fetcher;
        NEngineEvents.Update += OnUpdate;
    }

    private static bool PlayedTutorial => TutorialsModel.Instance.UserPlayedTutorialThisSession;

    /// <summary>Has no effect after the first call.</summary>
    public static void Initialize() => instance ??= new DownloadTracker(AssetBundlesZl.Instance.FetcherNonFirstRun);

    public void Dispose() => NEngineEvents.Update -= OnUpdate;

    private void OnUpdate()
    {
        if (!fetchStartedDispatched && fetcher.FetchingStatus != BatchFetcher.Status.NotStarted)
        {
            fetchStartedDispatched = true;
            if (Count(FetchStatus.FromDeviceStorage) == fetcher.RequestedResources.Count)
            {
                Dispose();
                return;
            }
            AnalyticsZlTracker.DownloadProgress("started");
        }
        if (fetcher.FetchingStatus == BatchFetcher.Status.FinishedSuccessfully)
        {
            Dispose();
            ReportFinish();
        }
        else if (!downloadScreenDispatched && Scenes.Current.Name == ScenesZL.WaitingForDownload.SceneName)
        {
            downloadScreenDispatched = true;
            AnalyticsZlTracker.DownloadProgress(PlayedTutorial ? "downloadScreen-afterFtue" : "downloadScreen-update");
        }
    }

    private void ReportFinish()
    {
        AnalyticsZlTracker.DownloadProgress("finished");
        AnalyticsZlTracker.PatchingEfficiency(
            CdnManifestFetcher.ManifestVersion ?? VersionSettings.Instance.AssetBundlesVersion,
            Count(FetchStatus.DownloadedInFull), Count(FetchStatus.Patched), 0, fetcher.TotalDownloadedBytes);
        AnalyticsZlTracker.DownloadSpeed(
            "NFTUE Download " + (PlayedTutorial ? "during FTUE" : ""), fetcher.TotalDownloadedBytes, fetcher.TimeSpentFetching);
    }

    private int Count(FetchStatus status) => fetcher.RequestedResources.Count(resource => resource.Status == status);
}
