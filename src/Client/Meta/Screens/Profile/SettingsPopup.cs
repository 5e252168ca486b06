namespace Gloamcraft.Client;

/// <summary>Sound, language and account.</summary>
[Shell]
public class SettingsPopup : Popup
{
    public static SettingsPopup? Show() => null;
}
