namespace Gloamcraft.Models;

/// <summary>The game's own switches, and the addresses of its pages.</summary>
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

    /// <summary>The root of the support desk; it ends with a slash.</summary>
    public string? SupportDeskURL { get; set; }

    public string? SupportDeskKey { get; set; }

    /// <summary>
    /// Codes of the game's languages that the server has texts in. To make the settings is to put them in force.
    /// </summary>
    public List<string> AvailableLanguages
    {
        set => _ = new LocalizationSettingsZL { AvailableLanguages = value };
    }

    /// <summary>Shows what production hides.</summary>
    public bool EnableDebugMenu { get; set; }
    public bool DisableLocalNotification { get; set; }

    /// <summary>Below this player level the community tab explains itself.</summary>
    public int CommunityTutorialLevelCutoff { get; set; }

    /// <summary>Whether a logout starts from the first scene again, not from the login.</summary>
    public bool LogoutForceToRooot { get; set; } = true;
    public bool EnabledUnloadingOfAssetBundles { get; set; } = true;
    public bool EnableAlwaysLoadedAudio { get; set; } = true;
    public bool EnableAssetBundleCRCCheck { get; set; }
}
