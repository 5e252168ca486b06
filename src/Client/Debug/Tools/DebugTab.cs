namespace Gloamcraft.Client;

/// <summary>
/// The page with debug tools in the profile. It also has a logout button and a selection for the version of the texts.
/// </summary>
public sealed class DebugTab : UITab
{
    [Authored(Required = true)] private NGroup LogoutButton;
    [Authored(Required = true)] private NLabel LocalizationVersionLabel;

    private static VersionSettingsZL Versions => VersionSettingsZL.Instance!;

    private static int CachedVersion
    {
        get => Preferences.GetInt(NLocalization.LastLocalizationVersionKey);
        set => Preferences.Set(NLocalization.LastLocalizationVersionKey, value);
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        SafeSubscribe(LogoutButton, MouseEvents.OnClick, UtilCommands.Logout);
        SafeSubscribe(LocalizationVersionLabel, MouseEvents.OnClick, AskForVersion);
        UpdateLabel();
    }

    private void AskForVersion() => EnterValuePopup.Show(
        "Enter localization Version to Download", Math.Max(Versions.Localization, CachedVersion), TakeVersion,
        text => int.TryParse(text, out _) ? "" : "A version is a whole number.");

    private void TakeVersion(string text)
    {
        Versions.Localization = CachedVersion = int.Parse(text);
        NLocalization.Instance.ChangeLanguage(NLocalization.Instance.CurrentLanguage.LanguageInfo);
        UpdateLabel();
    }

    private void UpdateLabel() => LocalizationVersionLabel.Label!.Text =
        $"localization v {Versions.Localization}\nlocalization v cached {CachedVersion}";
}
