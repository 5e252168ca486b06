namespace Gloamcraft.BattleView;

/// <summary>The names of the game's sounds, and the function that plays the sounds of the GUI toolkit.</summary>
[InjectInstantiator(InjectionOrder.Game, typeof(GuiAudioSettings))]
public sealed class GuiAudioSettingsZL : GuiAudioSettings
{
    public const string LiveEventSwitch = "UI_LIVE_EVENT_TYPE";
    public const string GenericButtonPress = "UI_NAV_BUTTON_GENERIC_PRESS";
    public const string GenericButtonRelease = "UI_NAV_BUTTON_GENERIC_RELEASE";
    public const string BackButtonPress = "UI_NAV_BUTTON_BACK_PRESS";
    public const string BackButtonRelease = "UI_NAV_BUTTON_BACK_RELEASE";
    public const string MainMenuEnterTab = "UI_MAINMENU_TAB_ENTER_";
    public const string MainMenuExitTab = "UI_MAINMENU_TAB_EXIT_";
    public const string EnterScene = "ENTER_SCENE_";
    public const string ExitScene = "EXIT_SCENE_";
    public const string EnterLoadingScene = "ENTER_LOADING_SCENE_";
    public const string ExitLoadingScene = "EXIT_LOADING_SCENE_";
    public const string WinningsPopupVictory = "UI_WINNINGSPOPUP_VICTORY";
    public const string WinningsPopupDefeat = "UI_WINNINGSPOPUP_DEFEAT";
    public const string UiTabSwitchPress = "UI_{0}_TABSWITCH_{1}_PRESS";
    public const string UiTabSwitchRelease = "UI_{0}_TABSWITCH_{1}_RELEASE";
    public const string UiTabSwitchIn = "UI_{0}_TABSWITCH_{1}_IN";
    public const string UiTabSwitchOut = "UI_{0}_TABSWITCH_{1}_OUT";
    public const string BattleLoadingScreenStart = "FLOW_BATTLELOADINGSCREEN_START";
    public const string BattleLoadingScreenEnd = "FLOW_BATTLELOADINGSCREEN_END";
    public const string BattleLoaded = "FLOW_BATTLE_START";
    public const string BattleUnloaded = "FLOW_BATTLE_END";
    public const string MatchMakingScreenStart = "FLOW_MATCHMAKINGSCREEN_START";
    public const string MatchMakingScreenEnd = "FLOW_MATCHMAKINGSCREEN_END";
    public const string ReplayLoaded = "FLOW_REPLAY_START";
    public const string ReplayUnloaded = "FLOW_REPLAY_END";
    public const string PopupInfoDismissOrTimeout = "UI_NAV_POPUP_INFO_DISMISSORTIMEOUT";
    public const string MainMenuTabPress = "UI_NAV_BUTTON_TAB{0:D2}_PRESS";
    public const string MainMenuTabRelease = "UI_NAV_BUTTON_TAB{0:D2}_RELEASE";
    public const string MinionTypeSwitchGroup = "MinionType";
    public const string VOWizardTagLine = "WIZARDS_VO_{0}_TAGLINE_MAIN_MENU_{1}";
    public const string VOWizardCallToBattle = "WIZARDS_VO_{0}_CALL_TO_BATTLE_ENTER_FIELD_{1}";
    public const string VOWizardCoolCombo = "WIZARDS_VO_{0}_COOL_COMBO_MOVE_{1}";
    public const string VOWizardWon = "WIZARDS_VO_{0}_BATTLE_WON_{1}";
    public const string VOWizardDeath = "WIZARDS_VO_{0}_DEATH_{1}";
    public const string VOWizardEmote = "WIZARDS_VO_{0}_EMOTE_{1}_{2}";
    public const string VOWizardSpecial = "WIZARD_ATTACK_SPECIAL_VO_{0}";

    /// <summary>Up to this player level, wizards use their voice lines for new players.</summary>
    public const int VoiceOverPhaseLevel = 10;

    /// <summary>The number of simultaneous buffs on a unit that counts as a combo.</summary>
    public const int CoolMoveBuffCount = 2;

    public GuiAudioSettingsZL()
    {
        DropDownListDownPressSound = "UI_DROPDOWNLISTDOWNPRESS";
        DropDownListDownReleaseSound = "UI_DROPDOWNLISTDOWNRELEASE";
        ClosePopupPressSound = "UI_POPUP_CLOSE_PRESS";
        ClosePopupReleaseSound = "UI_POPUP_CLOSE_RELEASE";
        CancelOrClosePressSound = "UI_CANCELORCLOSEPRESS";
        CancelOrCloseReleaseSound = "UI_CANCELORCLOSERELEASE";
        ConfirmPressSound = "UI_CONFIRMPRESS";
        ConfirmReleaseSound = "UI_CONFIRMRELEASE";
        ShowPopupSound = "UI_POPUP_{0}_SHOW";
        ClosePopupSound = "UI_POPUP_{0}_CLOSE";
        BlackSlideUpSound = "UI_BLACKSLIDEUP";
        BlackSlideDownSound = "UI_BLACKSLIDEDOWN";
        ValueChangedPressSound = "UI_VALUECHANGEDPRESS";
        ValueChangedReleaseSound = "UI_VALUECHANGEDRELEASE";
        SlidePressSound = "UI_SLIDEPRESS";
        SlideReleaseSound = "UI_SLIDERELEASE";
        PageTurnSound = "UI_PAGETURN";
        CustomizationOptionReleaseSound = "UI_CUSTOMIZATIONOPTIONRELEASE";
        TabPressSound = "UI_TABPRESS";
        TabReleaseSound = "UI_TABRELEASE";
        TimeChangeSounds = ["UI_TIMECHANGESOUNDS"];
    }

    public enum EmoteType
    {
        Greetings = 0,
        Well_played = 1,
        Wow = 2,
        Thanks = 3,
        Oops = 4,
        Angry = 5,
        Laugh = 6,
        Sorry = 7,
    }

    public override void PlaySound(string clipName) => AudioSystem.PostEvent(clipName);
}
