/*
 * Defines the enums that describe a quest and what it counts. Quest uses QuestType to choose its
 * handlers, which listen for a UserEventType and may be narrowed by a UnitMask.
 */
namespace Gloamcraft.Battle;

/// <summary>The things that a quest can count.</summary>
public enum QuestType
{
    Undefined = 0,
    WinXBattles = 1,
    WinXBattlesInARow = 2,
    WinXBattlesWithoutLosingTowers = 3,
    PlayXBattles = 4,
    UpgradeXCards = 101,
    EarnXGoldFromBattle = 102,
    UnlockCharacter = 103,
    DestroyXUnits = 201,
    CastXSpells = 202,
    DealXDamageWithSpell = 203,
    SummonXUnits = 204,
    PlaceXSpawners = 205,
    DealXDamageWithUnit = 206,
    HealXDamageWithSpell = 207,
    HealXDamageWithUnit = 208,
    CastXSpellsOnUnit = 209,
    DealXDamageToUnit = 210,
    StunXUnits = 211,
    BuffXUnits = 212,
    ComboSpells = 213,
    WatchReplay = 300,
}

/// <summary>
/// Also selects the rewards of a quest without its own. A quest that sets no difficulty is Easy,
/// the zero value.
/// </summary>
public enum Difficulty
{
    Easy = 0,
    Medium = 1,
    Hard = 2,
}

public enum QuestTexture
{
    None = 0,
    CasterArchangel = 1,
    CasterPaladin = 2,
    CasterPyro = 3,
    CasterNecro = 4,
    CasterIllusionist = 5,
    Gold = 101,
    MinionsBlue = 201,
    MinionsRed = 202,
    SpellGeneric = 301,
    TowersBlue = 401,
    TowersRed = 402,
}

/// <summary>Restricts which units count for a quest.</summary>
[Flags]
public enum UnitMask
{
    /// <summary>
    /// Each flag is a single bit, so they combine: 20 is OnlyUndead with OnlyBuffed. Zero means no
    /// restriction.
    /// </summary>
    OnlyMine = 1,
    OnlyEnemy = 2,
    OnlyUndead = 4,
    OnlyCharging = 8,
    OnlyBuffed = 16,
}

/// <summary>The player actions that quests can count. Their names are sent to the server.</summary>
public enum UserEventType
{
    UndefinedEventType = 0,
    BattleFinished = 1,
    Damage = 2,
    SpellCasted = 3,
    SpellUpgraded = 4,
    WatchedReplay = 5,
    ChestOpened = 6,
    LeveledUp = 7,
    NewSpellCollected = 8,
    WizardUnlocked = 9,
    DestroyUnits = 10,
    UnitSummoned = 11,
    SpellAppliedOnUnit = 12,
    SpellCombo = 13,
    AddSpawner = 14,
    /// <summary>
    /// Created by BattleQuestTracker with the state of the towers, while BattleFinished carries the
    /// result and both wizards.
    /// </summary>
    ClientBattleFinished = 15,
    MyUnitsDestroyed = 16,
    Heal = 17,
    StunUnit = 18,
    BuffUnit = 19,
    ComboSpells = 20,
    /// <summary>
    /// Carries the total of one quest from a battle, with the quest's id as its parameter.
    /// </summary>
    BattleProgress = 21,
}
