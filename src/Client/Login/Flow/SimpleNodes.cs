using System.Globalization;

namespace Gloamcraft.Client;

/// <summary>Searches for the login of an earlier session.</summary>
public sealed class CheckForLastIdNode(LoginManager loginManager) : LoginFlowNode(loginManager)
{
    /// <summary>0 if there is none.</summary>
    public long LastId { get; private set; }

    public override void Clear() => LastId = 0;

    public void FindLastId(EventArgs args)
    {
        var stored = Storage.Instance.GetStringForKey(LoginConstants.LastIdKey);
        if (PlatformInfo.IsWebGL || stored.Length == 0)
        {
            Dispatch(LoginEvents.LastIdDontExist);
            return;
        }
        if (long.TryParse(stored, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var id))
        {
            LastId = id;
            Dispatch(LoginEvents.LastIdExist);
            return;
        }
        LastId = 0;
        Storage.Instance.ClearKey(LoginConstants.LastIdKey);
        Dispatch(LoginEvents.LastIdDontExist);
    }
}

/// <summary>Fetches the settings again if required, and checks whether the program is outdated.</summary>
public sealed class DynamicSettingsNode(LoginManager loginManager) : LoginFlowNode(loginManager)
{
    public void LoadDynamicSettings()
    {
        if (AppSettings.Instance.LoadDynamicSettings)
            DynamicSettingsManager.Instance.FetchGeneralSettings(_ => Dispatch(LoginEvents.DynamicSettingsFetched));
        else
            Dispatch(LoginEvents.DynamicSettingsFetched);
    }

    public void ShowVersionPopup()
    {
        var versions = VersionSettings.Instance;
        if (versions.ApplicationVersion >= versions.Minimal && versions.ApplicationVersion >= versions.Latest)
        {
            Dispatch(LoginEvents.UpdateAppSkipped);
            return;
        }
        AnalyticsUtilTracker.LoginFlowVersionPopupShown();
        LoginManager.HandleInterrupt(versions.ApplicationVersion < versions.Minimal
            ? LoginInterruptCode.AppUpdateForce
            : LoginInterruptCode.AppUpdateAvailable);
    }
}

/// <summary>Loads the texts in the player's language. If this fails, the login continues without them.</summary>
public sealed class LocalizationNode(LoginManager loginManager) : LoginFlowNode(loginManager)
{
    public void LoadNewestLocalization()
    {
        NLocalization.Instance.Subscribe(NLocalization.LanguageChanged, OnLanguageChanged);
        NLocalization.Instance.Subscribe(NLocalization.LanguageChangeFailed, OnLanguageChangeFailed);
        NLocalization.Instance.ChangeLanguage(LanguageUtil.GetLanguageInfoById(LanguageUtil.GetCachedLanguageId()));
    }

    public override void Release()
    {
        NLocalization.Instance.Unsubscribe(NLocalization.LanguageChanged, OnLanguageChanged);
        NLocalization.Instance.Unsubscribe(NLocalization.LanguageChangeFailed, OnLanguageChangeFailed);
    }

    private void OnLanguageChanged()
    {
        AnalyticsUtilTracker.LoginFlowLocalizationLoaded();
        Finish();
    }

    private void OnLanguageChangeFailed()
    {
        AnalyticsUtilTracker.LoginFlowLocalizationLoadingError();
        Finish();
    }

    private void Finish()
    {
        Dispatch(LoginEvents.LocalizationLoadingFinished);
        Release();
    }
}
