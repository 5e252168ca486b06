namespace Gloamcraft.Framework;

/// <summary>Shown while the player has to wait for content.</summary>
public partial class WaitingForDownloadScreen : SceneBehaviourProxyEventDispatcher
{
    /// <summary>Fetches, and calls back when everything is there.</summary>
    [Shell]
    public static void Show(BatchFetcher fetcher, Action onDone, Screenshot? backdrop) => onDone();
}
