/*
 * Reads a creep's current action, health, stun flag and active spells to answer each question, and
 * changes nothing. IsBuffed and IsHexed share HasBuff, and IsNotAttacking builds on
 * GuardianCharging.
 */
namespace Gloamcraft.Battle;

/// <summary>Yes/no questions about the state of one unit.</summary>
public static class AIBrainUtil
{
    public static bool GuardianCharging(Creep creep) =>
        creep.CurrentActionType is CreepActionType.Charge or CreepActionType.ChargePrep or CreepActionType.ChargeAfter;

    public static bool IsAThreat(Creep creep) =>
        creep.CurrentActionType is not (CreepActionType.Idle or CreepActionType.Move or CreepActionType.Spawn);

    public static bool IsNotAttacking(Creep creep) =>
        creep.CurrentActionType != CreepActionType.Attack && !GuardianCharging(creep);

    public static bool IsBuffed(Creep creep) => HasBuff(creep, true);

    public static bool IsHexed(Creep creep) => HasBuff(creep, false);

    public static bool IsStunned(Creep creep) => creep.IsStunned;

    public static bool MoreThanHalfHealth(Creep creep) => creep.CurrentHealthPercent > NFloat.Half;

    /// <summary>
    /// The comparison groups as (spell.Owner == creep.Owner) == own, so false looks for a buff
    /// spell of another owner. Wizards give false either way.
    /// </summary>
    private static bool HasBuff(Creep creep, bool own) => creep.Type != UnitType.Wizard
        && creep.ActiveSpells.Exists(spell => spell.Settings!.IsBuffSpell && spell.Owner == creep.Owner == own);
}
