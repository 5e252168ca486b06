using System.Linq;

namespace Gloamcraft.Client;

/// <summary>The downloadable content in two parts: what the login needs, and the rest.</summary>
public sealed class AssetBundlesZl : GenericSingleton<AssetBundlesZl>
{
    /// <summary>The content for the login and the first battles.</summary>
    public BatchFetcher FetcherFirstRun { get; } = Batch(firstRun: true);

    public BatchFetcher FetcherNonFirstRun { get; } = Batch(firstRun: false);

    public bool IsFirstRunContentReady =>
        AssetBundleManager.SimulationMode || CdnManifestFetcher.IsDone && FetcherFirstRun.IsEverythingCached;

    public bool IsEverythingReady =>
        AssetBundleManager.SimulationMode || IsFirstRunContentReady && FetcherNonFirstRun.IsEverythingCached;

    public void UpdateCRCFlag(bool enable)
    {
        foreach (var resource in FetcherFirstRun.RequestedResources.Concat(FetcherNonFirstRun.RequestedResources)
            .OfType<FetchableResource>())
        {
            resource.EnableCRCCheck = enable;
        }
    }

    /// <summary>Returns true if everything has been downloaded. Otherwise it continues or starts the download.</summary>
    public bool DownloadFirstRun() => StartIfNotEverythingIsDownloaded(FetcherFirstRun);

    public bool DownloadNonFirstRun() => StartIfNotEverythingIsDownloaded(FetcherNonFirstRun);

    private static bool StartIfNotEverythingIsDownloaded(BatchFetcher batch)
    {
        if (batch.IsEverythingCached)
            return true;
        if (batch.FetchingStatus == BatchFetcher.Status.NotStarted)
            batch.Fetch();
        return false;
    }

    private static BatchFetcher Batch(bool firstRun) => new(
    [
        .. from bundle in AssetBundleConfiguration.I?.AssetBundleConfigs ?? []
           where bundle.IsEmbedded == firstRun
           select new FetchableAssetBundle(bundle.Name),
        .. from file in AssetBundleConfiguration.I?.RawFilesConfig ?? []
           where file.IsEmbedded == firstRun
           select new FetchableRawFile(file.Path),
    ]);
}
