namespace Gloamcraft.Framework;

/// <summary>
/// Sends the framework's own events: life cycle, scenes, popups, login steps, payments and errors. The analytics server reads the
/// ids and keys, so even misspelt ones must not change.
/// </summary>
public abstract partial class AnalyticsUtilTracker : VorhaleAnalyticsTrackerBase
{
    public static void ApplicationStarted() => Track(2000, InfoEventType, AppStartParams);

    public static void DownloadingResourcesStarted() => Track(2001, InfoEventType, AppStartParams);

    public static void DownloadingResourcesEnded() => Track(2002, InfoEventType, AppStartParams);
    public static void AppGoToBackground() => Track(407, InfoEventType);
    public static void AppResumed() => Track(408, InfoEventType);
    public static void AppKilled() => Track(409, InfoEventType);
    public static void AppsFlyerAppLaunch() => Track(821, InfoEventType);

    public static void SceneChangeStarted(int newSceneId) => Track(354, SceneEventType, Number("scene_id", newSceneId));

    public static void SceneChangeEnded(int sceneId, bool withUniqueId = false) =>
        Track(355, SceneEventType, Number("scene_id", sceneId), withUniqueId ? AnalyticsUniqueId : EventParam.None);

    public static void PopupShown(string? popupType) => Track(356, PopupEventType, "popupType", popupType);
    public static void PopupClosed(string? popupType) => Track(357, PopupEventType, "popupType", popupType);

    public static void NotificationRegistrationFailed() => TrackDevice(750, ErrorEventType);
    public static void NotificationRegistrationReceived() => TrackDevice(751, InfoEventType);

    public static void LanguageLoadingFailed(string errorMessage) => Track(417, ErrorEventType, "Error message", errorMessage);

    public static void WebViewFailedToLoad(string errorMessage, string url) =>
        Track(411, ErrorEventType, new EventParam("Error message", errorMessage), new("Url", url));

    public static void DeserializationError(params ReadOnlySpan<EventParam> parameters) => Track(717, ErrorEventType, parameters);

    public static void AssetBundleDownloadCRCFailed(string bundleName) =>
        Track(2300, InfoEventType, Number("platformId", StoreData.Instance.PlatformId), new("bundleName", bundleName));

    private static void TrackDevice(int eventId, int eventType) => Track(
        eventId, eventType, new EventParam("model", DeviceInfo.Instance.Model), new("osversion", DeviceInfo.Instance.OSVersion));
}
