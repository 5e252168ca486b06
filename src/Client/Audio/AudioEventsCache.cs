using System.Globalization;

namespace Gloamcraft.Client;

/// <summary>Cached event names for scenes, tabs and emotes, so that playing them does not create strings.</summary>
public static class AudioEventsCache
{
    private static readonly Dictionary<(string Prefix, string Name), string> SceneNames = new(new IgnoringCase());
    private static readonly Dictionary<(string Pattern, string Screen, string Tab), string> TabSwitchNames = [];
    private static readonly Dictionary<(string Pattern, int Index), string> MainMenuTabNames = [];
    private static readonly Dictionary<(WizardType Wizard, GuiAudioSettingsZL.EmoteType Emote), string> VOWizardEmote = [];

    internal static bool IsFirstVoiceOverPhase => UserModel.Instance.Level <= GuiAudioSettingsZL.VoiceOverPhaseLevel;

    public static string GetMainMenuEnterTabName(string tabName) => MainMenuTab(GuiAudioSettingsZL.MainMenuEnterTab, tabName);

    public static string GetMainMenuExitTabName(string tabName) => MainMenuTab(GuiAudioSettingsZL.MainMenuExitTab, tabName);

    public static string GetEnterSceneName(string sceneName) => Scene(GuiAudioSettingsZL.EnterScene, sceneName);

    public static string GetExitSceneName(string sceneName) => Scene(GuiAudioSettingsZL.ExitScene, sceneName);

    public static string GetEnterLoadingSceneName(string sceneName) => Scene(GuiAudioSettingsZL.EnterLoadingScene, sceneName);

    public static string GetExitLoadingSceneName(string sceneName) => Scene(GuiAudioSettingsZL.ExitLoadingScene, sceneName);

    public static string GetMainMenuTabPressName(int index) => MainMenuTab(GuiAudioSettingsZL.MainMenuTabPress, index);

    public static string GetMainMenuTabReleaseName(int index) => MainMenuTab(GuiAudioSettingsZL.MainMenuTabRelease, index);

    public static string GetUiTabSwitchPressName(string screen, string tab) =>
        TabSwitch(GuiAudioSettingsZL.UiTabSwitchPress, screen, tab);

    public static string GetUiTabSwitchReleaseName(string screen, string tab) =>
        TabSwitch(GuiAudioSettingsZL.UiTabSwitchRelease, screen, tab);

    public static string GetUiTabSwitchInName(string screen, string tab) =>
        TabSwitch(GuiAudioSettingsZL.UiTabSwitchIn, screen, tab);

    public static string GetUiTabSwitchOutName(string screen, string tab) =>
        TabSwitch(GuiAudioSettingsZL.UiTabSwitchOut, screen, tab);

    /// <summary>The cached name keeps the voice-over phase of the first call.</summary>
    public static string GetVOWizardEmote(WizardType wizard, GuiAudioSettingsZL.EmoteType emote)
    {
        if (!VOWizardEmote.TryGetValue((wizard, emote), out var name))
            VOWizardEmote[(wizard, emote)] = name = Format(GuiAudioSettingsZL.VOWizardEmote, wizard, emote, GetVoiceOverPhase());
        return name;
    }

    public static string GetVoiceOverPhase() => IsFirstVoiceOverPhase ? "P1" : "P2";

    /// <summary>Two scenes use different sounds until the tutorial battles are finished.</summary>
    public static string CheckIfTutorialInProgress(string sceneName) =>
        sceneName is "TombOfTheAncients" or "MainMenu" && !TutorialsModel.Instance.AreAllTutorialBattlesFinished
            ? sceneName + "_TUTORIAL"
            : sceneName;

    private static string Scene(string prefix, string sceneName) => Upper(prefix, CheckIfTutorialInProgress(sceneName));

    private static string MainMenuTab(string prefix, string tabName) =>
        Upper(prefix, tabName.Replace('(', '_').Replace(')', '_'));

    private static string MainMenuTab(string pattern, int index)
    {
        if (!MainMenuTabNames.TryGetValue((pattern, index), out var name))
            MainMenuTabNames[(pattern, index)] = name = Format(pattern, index);
        return name;
    }

    private static string TabSwitch(string pattern, string screen, string tab)
    {
        if (!TabSwitchNames.TryGetValue((pattern, screen, tab), out var name))
            TabSwitchNames[(pattern, screen, tab)] = name = Format(pattern, screen, tab);
        return name;
    }

    private static string Upper(string prefix, string text)
    {
        if (!SceneNames.TryGetValue((prefix, text), out var name))
            SceneNames[(prefix, text)] = name = (prefix + text).ToUpperInvariant();
        return name;
    }

    private static string Format(string pattern, params object[] values) =>
        string.Format(CultureInfo.InvariantCulture, pattern, values).ToUpperInvariant();

    private sealed class IgnoringCase : IEqualityComparer<(string Prefix, string Name)>
    {
        public bool Equals((string Prefix, string Name) one, (string Prefix, string Name) other) =>
            one.Prefix == other.Prefix && one.Name.Equals(other.Name, StringComparison.OrdinalIgnoreCase);

        public int GetHashCode((string Prefix, string Name) key) =>
            HashCode.Combine(key.Prefix, key.Name.GetHashCode(StringComparison.OrdinalIgnoreCase));
    }
}
