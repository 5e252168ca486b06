namespace Gloamcraft.Models;

/// <summary>The feature switches of this game and the addresses of its web pages.</summary>
[InjectInstantiator(InjectionOrder.Game, typeof(OptionalModulesSettings))]
public class OptionalModulesSettingsZL : OptionalModulesSettings
{
    public static new OptionalModulesSettingsZL? Instance => OptionalModulesSettings.Instance as OptionalModulesSettingsZL;

    public string? AfterBattleSurveyURL { get; set; }
    public string? AfterTutorialBattlesFinishedURL { get; set; }
    public string? FaqURL { get; set; }
    public string? ParentsGuideURL { get; set; }
    public string? PrivacyURL { get; set; }
    public string? TermsOfServiceURL { get; set; }
    public string? CreditsURL { get; set; }

    /// <summary>The root address of the support desk, with a trailing slash.</summary>
    public string? SupportDeskURL { get; set; }

    public string? SupportDeskKey { get; set; }

    /// <summary>
    /// The codes of the languages for which the server has texts. Creating the settings object also activates it.
    /// </summary>
    public List<string> AvailableLanguages
    {
        set => _ = new LocalizationSettingsZL { AvailableLanguages = value };
    }

    /// <summary>Shows debug menus that are hidden in production.</summary>
    public bool EnableDebugMenu { get; set; }
    public bool DisableLocalNotification { get; set; }

    /// <summary>Below this player level the community tab shows a tutorial.</summary>
    public int CommunityTutorialLevelCutoff { get; set; }

    /// <summary>If true, a logout restarts the game from the first scene and not from the login.</summary>
    public bool LogoutForceToRooot { get; set; } = true;
    public bool EnabledUnloadingOfAssetBundles { get; set; } = true;
    public bool EnableAlwaysLoadedAudio { get; set; } = true;
    public bool EnableAssetBundleCRCCheck { get; set; }
}
