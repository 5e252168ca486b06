/*
 * Names the values that events carry and conditions ask for. A condition is met only by a
 * parameter stored under the same key.
 */
namespace Gloamcraft.Battle;

/// <summary>The parameters of quest events. Their names are sent to the server.</summary>
public enum ParameterKey
{
    UndefinedKey = 0,
    UpperLimit = 1,
    LowerLimit = 2,
    SpellType = 3,
    UserWizard = 4,
    OpponentWizard = 5,
    BattleWon = 6,
    GoldEarned = 7,
    OldLevel = 8,
    NewLevel = 9,
    UnitType = 10,
    IsUndead = 11,
    Mana = 12,
    IsStun = 13,
    IsBuff = 14,
    IsDebuff = 15,
    /// <summary>
    /// A boolean, not a number of towers: true if the player lost none.
    /// </summary>
    TowersRemaining = 16,
    IsUnitCharging = 17,
    SourceSpellType = 18,
    SourceUnitType = 19,
    IsUnlocked = 20,
    Damage = 21,
    IsEnemyUnit = 22,
    IsBuffedUnit = 23,
    IsSpellEffect = 24,
    QuestId = 25,
}
