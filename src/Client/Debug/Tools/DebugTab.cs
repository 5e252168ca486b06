namespace Gloamcraft.Client;

/// <summary>The profile's page of tools. Besides the buttons it logs out, and chooses the version of the texts.</summary>
public sealed class DebugTab : UITab
{
    [Authored(Required = true)] private NGroup LogoutButton;
    [Authored(Required = true)] private NLabel LocalizationVersionLabel;

    private static VersionSettingsZL Versions => VersionSettingsZL.Instance!;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        SafeSubscribe(LogoutButton, MouseEvents.OnClick, UtilCommands.Logout);
        SafeSubscribe(LocalizationVersionLabel, MouseEvents.OnClick, AskForVersion);
        UpdateLabel();
    }

    private void AskForVersion() => EnterValuePopup.Show(
        "Enter localization Version to Download", Math.Max(Versions.Localization, NLocalizationZL.CachedLocalizationVersion.Value), TakeVersion,
        text => int.TryParse(text, out _) ? "" : "A version is a whole number.");

    private void TakeVersion(string text)
    {
        Versions.Localization = NLocalizationZL.CachedLocalizationVersion.Value = int.Parse(text);
        NLocalization.Instance.ChangeLanguage(NLocalization.Instance.CurrentLanguage.LanguageInfo);
        UpdateLabel();
    }

    private void UpdateLabel() => LocalizationVersionLabel.Text =
        $"localization v {Versions.Localization}\nlocalization v cached {NLocalizationZL.CachedLocalizationVersion.Value}";
}
