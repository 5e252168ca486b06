using System.Collections;
using System.Globalization;

namespace Gloamcraft.Client;

/// <summary>
/// While the logo is shown, fetches the settings, the list of content and the game mechanics, and starts the sound system. It
/// opens the login when all of this is complete.
/// </summary>
public sealed partial class ApplicationStarterZL : ApplicationStarter
{
    public const int ApplicationTargetFrameRate = 60;
    private const int TriesBeforeAsking = 2;

    private static bool listensToVersions;

    [Authored(Required = true)] private LogoAnimator? logoAnimator;
    private bool dynamicSettingsFetched;
    private bool logoAnimationFinished;
    private bool sceneLoading;
    private bool retryPopupShown;

    /// <summary>
    /// Whether the login will demand an update. An outdated program does not wait for downloads, which may need a newer one.
    /// </summary>
    private static bool IsOutdated => VersionSettings.Instance.ApplicationVersion < VersionSettings.Instance.Minimal;

    private static bool IsOnCarrierNetwork => Services.Network.Look() == NetworkReachability.ReachableViaCarrierDataNetwork;

    protected override void EngineStart()
    {
        StartRoutine(InitializeBehindTheLogo());
        base.EngineStart();
        LocalNotificationManager.Initialize();
        NativeNotificationManager.Initialize();
    }

    protected override void EngineUpdate() => TryLoadFirstScene();

    /// <summary>Must not be called before everything is ready.</summary>
    protected override void LoadLoginScene()
    {
    }

    private static void OnVersionsChanged()
    {
        void ShowNext(string key, int? version) =>
            Services.CrashReporter.SetKey(key, (version ?? 0).ToString(CultureInfo.InvariantCulture));
        ShowNext("AssetBundlesVersion", VersionSettings.Instance.AssetBundlesVersion);
        ShowNext("LocalizationVersion", VersionSettings.Instance.Localization);
        ShowNext("GameMechanicsVersion", VersionSettingsZL.Instance?.GameMechanicsVersion);
    }

    private static void InitializeAnalytics()
    {
        VorhaleAnalytics.Instance.BatchingStrategy = new AnalyticsBatchingStrategyZL(
            new ScheduledBatchingStrategy(flushIntervalSeconds: 5), new EventCountBatchingStrategy(batchEventCount: 20));
        PerformanceTracker.Initialize();
    }

    private static void InitializeCrashReporter()
    {
        Services.CrashReporter.SetKey("GPU", Graphics.DeviceName);
        Services.CrashReporter.SetKey("GPU Multithreading", bool.FalseString);
        Services.CrashReporter.SetKey("Graphics API", Graphics.ApiName);
    }

    /// <summary>The first frame is shown before these steps are complete.</summary>
    private IEnumerator InitializeBehindTheLogo()
    {
        yield return null;
        InitializeApplication();
    }

    private void InitializeApplication()
    {
        VersionSettings.BuildUniqueId = AppInfo.I?.BuildUniqueId;
        FetchDynamicSettings();
        GoogleAgent.Initialize();
        ArtSettings.Initialize();
        InitializeAnalytics();
        InitializeCrashReporter();
        logoAnimator!.Initialize(() => MainThreadInvoker.InvokeOnNextUpdate(() =>
        {
            Clock.TargetFrameRate = ApplicationTargetFrameRate;
            logoAnimationFinished = true;
        }));
        AudioInitializer.Initialize();
        AudioSystem.PostEvent(AudioEventsCache.GetEnterSceneName(ScenesZL.Root.SceneName));
    }

    private void FetchDynamicSettings() => DynamicSettingsManager.Instance.FetchGeneralSettings(success =>
    {
        if (!this.Alive())
            return;
        if (!success)
        {
            ShowRetryPopupForDynamicSettings();
            return;
        }
        OnVersionsChanged();
        if (!listensToVersions)
            VersionSettings.OnVersionChanged += OnVersionsChanged;
        listensToVersions = true;
        if (VersionSettingsZL.Instance is { MinimalAssetBundleVersion: not 0 and var minimal })
            DownloadManager.DeleteEntireVersion(minimal);
        NativeNotificationManager.Instance.RegisterForPushMessages();
        dynamicSettingsFetched = true;
        CdnManifestFetcher.Fetch(FetchFirstRunContent);
        GameMechanicsLoader.Fetch();
    });

    private static void FetchFirstRunContent()
    {
        AssetBundlesZl.Instance.UpdateCRCFlag(OptionalModulesSettingsZL.Instance is { EnableAssetBundleCRCCheck: true });
        // On a mobile connection the download could cost money, so the player is asked first.
        if (AssetBundlesZl.Instance.FetcherFirstRun.IsEverythingCached || !IsOnCarrierNetwork)
            AssetBundlesZl.Instance.FetcherFirstRun.Fetch();
    }

    private void TryLoadFirstScene()
    {
        if (sceneLoading || !DataErrors.ShowNext())
            return;
        RetryDownloadsIfNeeded();
        if (!logoAnimationFinished || !dynamicSettingsFetched)
            return;
        if (!IsOutdated && !(GameMechanicsLoader.IsDone && CdnManifestFetcher.IsDone))
            return;
        // Usually this waits for the sound banks. If they still have to be downloaded, the download screen waits for them and
        // can show errors.
        if (!AudioInitializer.IsInitialized && AssetBundlesZl.Instance.IsFirstRunContentReady)
            return;
        sceneLoading = true;
        VorhaleAnalytics.Instance.StartAnalytics(
            LocationSettings.Instance.AnalyticsServerAddress, LocationSettings.Instance.AnalyticsServerPort);
        AnalyticsUtilTracker.ApplicationStarted();
        QualitySetup.Instance.Apply();
        if (PlatformInfo.IsiOSPlatform)
            LiveTuning.FetchLiveTuneSettings();
        GoToNextScene();
    }

    private void RetryDownloadsIfNeeded()
    {
        if (IsOutdated || !GameMechanicsLoader.HasFailed && !CdnManifestFetcher.HasFailed)
            return;
        if (GameMechanicsLoader.TryCount <= TriesBeforeAsking && CdnManifestFetcher.TryCount <= TriesBeforeAsking)
        {
            CdnManifestFetcher.Fetch(FetchFirstRunContent);
            GameMechanicsLoader.Fetch();
        }
        else if (!retryPopupShown)
        {
            retryPopupShown = true;
            CreateDownloadFailedPopup(() =>
            {
                GameMechanicsLoader.TryCount = CdnManifestFetcher.TryCount = 0;
                retryPopupShown = false;
            });
        }
    }

    private void GoToNextScene()
    {
        if (IsOutdated || AssetBundlesZl.Instance.IsEverythingReady)
            ContinueToLoginScreen();
        else if (IsOnCarrierNetwork)
            CreateDownloadWarningPopup(StartFetching);
        else
            StartFetching();
    }

    private void StartFetching()
    {
        var content = AssetBundlesZl.Instance;
        DownloadTracker.Initialize();
        content.FetcherNonFirstRun.Fetch();
        if (content.FetcherFirstRun.IsEverythingCached)
            ContinueToLoginScreen();
        else
            WaitingForDownloadScreen.Show(content.FetcherFirstRun, ContinueToLoginScreen, null);
    }

    private static void ContinueToLoginScreen() => NavigationZL.Instance.LoadScene(ScenesZL.Login);
}
