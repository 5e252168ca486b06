using System.Collections;

namespace Gloamcraft.Framework;

public enum LocalizationEnvironmentType
{
    Production = 0,
    Test = 1,
}

/// <summary>
/// Fetches the settings documents and lets them replace the defaults. Each fetch has two attempts of ten seconds and reports
/// once; the last good document is kept in the preferences.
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

    /// <summary>Which texts the settings server shall name.</summary>
    public virtual LocalizationEnvironmentType LocalizationEnvironment => LocalizationEnvironmentType.Production;

    /// <summary>The callback learns whether there are settings to go on with.</summary>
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
    /// For settings that would only be better: the callback learns whether the document came, not whether it was good.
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

    /// <summary>The callback runs whatever the outcome.</summary>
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

    /// <summary>Ends every fetch; their callbacks never run.</summary>
    public void Clear()
    {
        var ended = running.ToArray();
        running.Clear();
        foreach (var attempt in ended)
            attempt.End();
    }

    /// <summary>False when the document holds no settings.</summary>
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
            // The settings from before stay good enough.
        }
    }

    /// <summary>Only a document that was really loaded is worth keeping.</summary>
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

        // The answer and the time-out may both come due; the first one counts.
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
