using System.Collections;

namespace Gloamcraft.Framework;

public enum LocalizationEnvironmentType
{
    Production = 0,
    Test = 1,
}

/// <summary>
/// Loads the settings documents, which replace the default settings. Each download has two attempts of ten seconds and calls back
/// once. The last valid document is stored in the preferences.
/// </summary>
public partial class DynamicSettingsManager : GenericSingleton<DynamicSettingsManager>
{
    public const double WwwRequestTimeout = 10.0;
    public const int NumberOfGeneralSettingsRetries = 1;
    public const int NumberOfPaymentSettingsRetries = 1;

    private static readonly NLogger Logger = new("DynamicSettingsManager");

    private readonly List<Attempt> running = [];
    private readonly IPlayerPrefsVariable<string?> cachedGeneralSettings =
        PlayerPrefVariables.GetString("Cached General Dynamic Settings");
    private readonly IPlayerPrefsVariable<string?> cachedPaymentSettings =
        PlayerPrefVariables.GetString("Cached Payment Dynamic Settings");

    /// <summary>Selects the texts whose version the settings server returns.</summary>
    public virtual LocalizationEnvironmentType LocalizationEnvironment => LocalizationEnvironmentType.Production;

    /// <summary>The callback gets whether there are usable settings.</summary>
    public void FetchGeneralSettings(Action<bool>? callback) =>
        FetchSettings(CreateMobileSettingsRequestParameters(), NumberOfGeneralSettingsRetries, (fetched, json) =>
        {
            var loaded = false;
            if (fetched)
            {
                AnalyticsUtilTracker.LoginFlowDynamicSettingsDownloaded();
                loaded = LoadGeneralSettings(json, true);
            }
            else if (AppSettings.Instance.ShouldCacheDynamicSettings && cachedGeneralSettings.HasValue)
            {
                AnalyticsUtilTracker.LoginFlowDynamicSettingsFailedButReadFromCache();
                loaded = LoadGeneralSettings(cachedGeneralSettings.Value, false);
            }
            if (!loaded)
            {
                AnalyticsUtilTracker.LoginFlowDynamicSettingsFailed();
                EngineLog.Error("Dynamic settings not fetched or parse failed.");
            }
            callback?.Invoke(loaded);
        });

    /// <summary>
    /// Loads settings that aren't required. The callback gets whether the document was downloaded, but not whether it was valid.
    /// </summary>
    public void GetAndLoadGeneralSettings(Action<bool>? callback, bool writeToCache)
    {
        if (callback == null)
            return;
        FetchSettings(CreateMobileSettingsRequestParameters(), NumberOfGeneralSettingsRetries, (fetched, json) =>
        {
            if (fetched)
            {
                AnalyticsUtilTracker.LoginFlowDynamicSettingsDownloaded();
                TryLoadQuietly(json, writeToCache);
            }
            else
            {
                AnalyticsUtilTracker.LoginFlowDynamicPaymentSettingsFailed();
                AnalyticsUtilTracker.LoginFlowDynamicSettingsFailed();
            }
            callback(fetched);
        });
    }

    public void FetchPaymentSettings(
        long loginId, long registrationTimestamp, IReadOnlyList<PromotionRule>? activePromoRules, Action? callback) =>
        FetchPaymentSettings(
            Instance.CreatePaymentSettingsRequestParameters(loginId, registrationTimestamp, activePromoRules), callback);

    /// <summary>The callback runs even if the download fails.</summary>
    public void FetchPaymentSettings(List<KeyValuePair<string, string>> form, Action? callback) =>
        FetchSettings(form, NumberOfPaymentSettingsRetries, (fetched, json) =>
        {
            if (fetched)
                AnalyticsUtilTracker.LoginFlowDynamicPaymentSettingsDownloaded();
            if (!fetched || !LoadPaymentSettings(json, true))
                FallBackToCachedPayments();
            callback?.Invoke();
        });

    public bool LoadGeneralSettings(string? json, bool writeToCache) =>
        LoadSettings(json, LoadGeneralSettingsImpl, writeToCache ? cachedGeneralSettings : null);

    public bool LoadPaymentSettings(string? json, bool writeToCache) =>
        LoadSettings(json, LoadPaymentSettingsImpl, writeToCache ? cachedPaymentSettings : null);

    /// <summary>Cancels all downloads. Their callbacks never run.</summary>
    public void Clear()
    {
        var ended = running.ToArray();
        running.Clear();
        foreach (var attempt in ended)
            attempt.End();
    }

    /// <summary>Returns false when the document contains no settings.</summary>
    protected virtual bool LoadGeneralSettingsImpl(string json) => throw new NotImplementedException();

    protected virtual bool LoadPaymentSettingsImpl(string json) => throw new NotImplementedException();

    private void FallBackToCachedPayments()
    {
        if (cachedPaymentSettings.HasValue)
        {
            AnalyticsUtilTracker.LoginFlowDynamicPaymentSettingsFailedButReadFromCache();
            LoadPaymentSettings(cachedPaymentSettings.Value, false);
        }
        else
        {
            AnalyticsUtilTracker.LoginFlowDynamicPaymentSettingsFailed();
        }
    }

    private void TryLoadQuietly(string? json, bool writeToCache)
    {
        try
        {
            if (LoadGeneralSettingsImpl(json ?? "") && writeToCache)
                cachedGeneralSettings.Value = json;
        }
        catch (Exception)
        {
            // The previous settings stay in use.
        }
    }

    /// <summary>Loads a document and stores it only if it was valid.</summary>
    private bool LoadSettings(string? json, Func<string, bool> loadFunc, IPlayerPrefsVariable<string?>? cachedSettings)
    {
        if (string.IsNullOrEmpty(json))
        {
            Logger.FatalError("Dynamic settings JSON file is empty!");
            return false;
        }
        try
        {
            if (!loadFunc(json))
                throw new InvalidOperationException("The document holds no settings.");
            TransferToLocationSettings(NJSBridge.ClientVars);
            if (cachedSettings != null)
                cachedSettings.Value = json;
            return true;
        }
        catch (Exception error)
        {
            Logger.FatalError("Error occurred while initializing dynamic settings!", error);
            return false;
        }
    }

    private void FetchSettings(List<KeyValuePair<string, string>> form, int numberOfRetries, Action<bool, string?> callback)
    {
        var address = LocationSettings.Instance.SettingsUrl;
        var attempt = new Attempt(string.IsNullOrWhiteSpace(address) ? null : WebRequest.Post(address, form));
        running.Add(attempt);
        attempt.Timer = NTimer.Start(WwwRequestTimeout, () => Finish(false));
        MainThreadInvoker.StartRoutine(Wait());

        IEnumerator Wait()
        {
            yield return attempt.Request;
            Finish(attempt.Request is not { Error: not null });
        }

        // The response and the timeout may both call this, and only the first call counts.
        void Finish(bool success)
        {
            if (!running.Remove(attempt))
                return;
            var json = success ? attempt.Request?.Text ?? BuiltInDocument(form) : null;
            attempt.End();
            if (success || numberOfRetries < 1)
                callback(success, json);
            else
                FetchSettings(form, numberOfRetries - 1, callback);
        }
    }

    private sealed class Attempt(WebRequest? request)
    {
        public WebRequest? Request => request;
        public ITimerInfo? Timer;

        public void End()
        {
            NTimer.TerminateAndClear(ref Timer);
            request?.Abort();
        }
    }
}
