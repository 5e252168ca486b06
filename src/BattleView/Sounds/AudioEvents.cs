using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Sound events with a separate name for each wizard or unit.</summary>
public static class AudioEvents
{
    public static readonly AudioEventCache<WizardType> WizardDeathStart = new("WIZARD_DEATH_START_{0}");
    public static readonly AudioEventCache<WizardType> WizardWinStart = new("WIZARD_WIN_START_{0}");
    public static readonly AudioEventCache<WizardType> WizardHit = new("WIZARD_HIT_GRUNT_{0}");
    public static readonly AudioEventCache<WizardType> WizardGetHit = new("WIZARD_GET_HIT_{0}");
    public static readonly AudioEventCache<WizardType> WizardProjectileCharge = new("WIZARD_ATTACK_GENERAL_CHARGE_{0}");
    public static readonly AudioEventCache<WizardType> WizardProjectileFire = new("WIZARD_ATTACK_GENERAL_FIRE_{0}");
    public static readonly AudioEventCache<WizardType> WizardProjectileHit = new("WIZARD_ATTACK_GENERAL_HIT_{0}");
    public static readonly AudioEventCache<WizardType> WizardBasicAttack = new("WIZARD_ATTACK_GENERAL_{0}");
    public static readonly AudioEventCache<WizardType> WizardSpecialAttack = new("WIZARD_ATTACK_SPECIAL_{0}");
    public static readonly AudioEventCache<UnitType> UnitChargeHit = new("ANIM_{0}_CHARGE_HIT");
    public static readonly AudioEventCache<UnitType> UnitGetHit = new("MINION_GET_HIT_{0}");
    public static readonly AudioEventCacheVO VOWizardTagLine = new("WIZARDS_VO_{0}_TAGLINE_MAIN_MENU_{P}");
    public static readonly AudioEventCacheVO VOWizardCallToBattle = new("WIZARDS_VO_{0}_CALL_TO_BATTLE_ENTER_FIELD_{P}");
    public static readonly AudioEventCacheVO VOWizardCoolCombo = new("WIZARDS_VO_{0}_COOL_COMBO_MOVE_{P}");
    public static readonly AudioEventCacheVO VOWizardWon = new("WIZARDS_VO_{0}_BATTLE_WON_{P}");
    public static readonly AudioEventCacheVO VOWizardDeath = new("WIZARDS_VO_{0}_DEATH_{P}");
    public static readonly AudioEventCacheVO VOWizardSpecial = new(GuiAudioSettingsZL.VOWizardSpecial);
    public static readonly AudioEventCache<WizardType> MatchMakingOpponentFound = new("UI_MATCHMAKING_OPPONENTFOUND_{0}");
    public static readonly AudioEventCache<WizardType> MainMenuChangeWizard = new("UI_MAINMENU_CHANGEWIZARD_{0}");
    public static readonly AudioEventCache<WizardType> SpellCollectionChangeWizard = new("UI_SPELLCOLLECTION_CHANGEWIZARD_{0}");
    public static readonly AudioEventCache<WizardType> MainMenuUnlockWizardStart = new("UI_WIZARD_UNLOCK_{0}_START");
    public static readonly AudioEventCache<WizardType> MainMenuUnlockWizardEnd = new("UI_WIZARD_UNLOCK_{0}_END");
    public static readonly AudioEventCache<WizardType> UiWizardSelectionChoosePress = new("UI_WIZARDSELECTION_CHOOSE_{0}_PRESS");
    public static readonly AudioEventCache<WizardType> UiWizardSelectionChooseRelease =
        new("UI_WIZARDSELECTION_CHOOSE_{0}_RELEASE");
    public static readonly AudioEventCache<WizardType> UiWizardSelectionTabPress = new("UI_WIZARDSELECTION_TABSWITCH_{0}_PRESS");
    public static readonly AudioEventCache<WizardType> UiWizardSelectionTabRelease =
        new("UI_WIZARDSELECTION_TABSWITCH_{0}_RELEASE");
}
