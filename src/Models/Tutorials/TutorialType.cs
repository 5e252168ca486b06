namespace Gloamcraft.Models;

/// <summary>
/// The steps of the tutorial. The server stores the numbers of the unfinished ones. The protocol type with the same name
/// describes what has happened in a step.
/// </summary>
public enum TutorialType
{
    CastFirstSpell = 0,
    IntroducingTutorial = 1,
    ClaimSpellRewardTutorial = 2,
    CastFirstSpawnerTutorial = 3,
    OpenEditDeckTutorial = 4,
    ShowSpawnerQuickTip = 5,
    EditDeckTutorial = 6,
    PlayNextBattleTutorial = 7,
    WaveOfMinionsTutorial = 8,
    UpgradeCardTutorial = 9,
    Battle2Tutorial = 10,
    Battle4Tutorial = 11,
    OpenChestTutorial = 12,
    EditNameTutorial = 13,
    SpellHintTutorial = 14,
    OpenWoodenChest1 = 15,
    OpenWoodenChest2 = 16,
    OpenWoodenChest3 = 17,
    QuestIntroduction = 18,
    QuestClaim = 19,
    SpecialAbilityHintTutorial = 20,
    GuildIntroductionTutorial = 21,
    UpgradeCardIntroTutorial = 22,
    EditDeckFullDeckTutorial = 23,
    CreditsEE = 24,
}
