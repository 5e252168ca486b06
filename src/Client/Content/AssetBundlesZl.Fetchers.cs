namespace Gloamcraft.Client;

public partial class AssetBundlesZl
{
    /// <summary>What the login and the first battles need.</summary>
    public BatchFetcher FetcherFirstRun { get; } = new();

    public BatchFetcher FetcherNonFirstRun { get; } = new();

    [Shell]
    public void UpdateCRCFlag(bool enable)
    {
    }
}
