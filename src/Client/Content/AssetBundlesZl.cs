namespace Gloamcraft.Client;

/// <summary>The game's content as two batches: what the login needs, and the rest.</summary>
public partial class AssetBundlesZl : GenericSingleton<AssetBundlesZl>
{
    [Shell] public bool IsEverythingReady => true;

    /// <summary>True when all of the batch is there; otherwise the download goes on or starts.</summary>
    [Shell] public bool DownloadFirstRun() => true;

    [Shell] public bool DownloadNonFirstRun() => true;
}
