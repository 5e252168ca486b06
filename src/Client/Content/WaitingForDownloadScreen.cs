using System.Globalization;
using System.Linq;

namespace Gloamcraft.Client;

/// <summary>
/// Shown while the player has to wait for content to be downloaded. It retries until everything has been downloaded.
/// </summary>
public sealed class WaitingForDownloadScreen : SceneBehaviourProxyEventDispatcher
{
    private const int RetryCount = 3;
    private const string PopupKeys = "downloadAssetsScene_FailToDownloadPopup_";

    // These are static to keep the request across a change of scene.
    private static BatchFetcher? currentFetcher;
    private static Action? onCompleteAction;
    private static Screenshot? currentScreenshot;

    [Authored(Required = true)] private NProgressBar progress;
    [Authored(Required = true)] private NLabel progressLabel;

    private int tryCount;
    private int shownPercent = -1;

    private NGroup MyComponent => GetComponent<NGroup>()!;

    /// <summary>Downloads the content and calls back when it is complete.</summary>
    public static void Show(BatchFetcher fetcher, Action onDone, Screenshot? backdrop)
    {
        if (currentFetcher != null)
        {
            EngineLog.Error("Fetcher already in progress! Returning...");
            return;
        }
        currentFetcher = fetcher;
        onCompleteAction = onDone;
        currentScreenshot = backdrop;
        fetcher.Fetch();
        NavigationZL.Instance.LoadScene(ScenesZL.WaitingForDownload);
    }

    protected override void EngineStart()
    {
        base.EngineStart();
        MyComponent.Alpha = 0f;
        currentScreenshot.OrNull()?.FadeOut(0.2f);
        if (OptionalModulesSettingsZL.Instance is { EnabledUnloadingOfAssetBundles: true })
            UnloadNonFtueBundles();
        FadeAnimator.FadeIn(MyComponent, 0.2f);
        ThreadedDownloadManager.Instance.SetPriorityOnAllDownloads(ThreadPriority.High);
        ShowProgress(0f);
    }

    /// <summary>
    /// This checks the state of the download in every frame and does not use its events, because it may have ended before
    /// this screen was loaded.
    /// </summary>
    protected override void EngineUpdate()
    {
        if (currentFetcher == null || tryCount >= RetryCount)
            return;
        ShowProgress(currentFetcher.Progress);
        if (currentFetcher.FetchingStatus == BatchFetcher.Status.FinishedSuccessfully)
            OnSuccessful();
        else if (currentFetcher.FetchingStatus == BatchFetcher.Status.Failed)
            OnFailed();
    }

    protected override void EngineDestroy()
    {
        ThreadedDownloadManager.PeekInstance?.SetPriorityOnAllDownloads(ThreadPriority.Mid);
        base.EngineDestroy();
        currentFetcher = null;
    }

    /// <summary>Their files may now be replaced, so they must not stay loaded.</summary>
    private static void UnloadNonFtueBundles()
    {
        foreach (var name in AssetBundleManager.AssetBundles.Keys.ToList())
        {
            if (!name.StartsWith("ftue", StringComparison.Ordinal) && !AssetBundleManager.Paths.IsEmbedded(name))
                AssetBundleManager.Unload(name, withObjects: true);
        }
    }

    private void ShowProgress(float share)
    {
        progress.Position = share;
        if (shownPercent == (int)(share * 100))
            return;
        shownPercent = (int)(share * 100);
        progressLabel.Label!.Text =
            NLocalization.Get("DownloadScreen_DescriptionLabelText", [shownPercent.ToString(CultureInfo.InvariantCulture)]);
    }

    private void OnSuccessful()
    {
        currentFetcher = null;
        FadeAnimator.FadeOut(MyComponent, 0.5f);
        InvokeAfterSeconds(0.5f, onCompleteAction!);
    }

    private void OnFailed()
    {
        if (++tryCount < RetryCount)
        {
            currentFetcher!.Fetch();
            return;
        }
        AlertPopup.Show((AlertPopupInfo.OkPopup with
        {
            Title = NLocalization.Get(PopupKeys + "Title"),
            Message = NLocalization.Get(PopupKeys + "Text"),
            ConfirmButtonString = NLocalization.Get(PopupKeys + "ButtonText"),
        }).NamingLog(), _ => OnRetryClicked());
    }

    private void OnRetryClicked()
    {
        tryCount = 0;
        currentFetcher?.Fetch();
    }
}
