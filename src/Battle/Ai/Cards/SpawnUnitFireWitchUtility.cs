/*
 * Rates playing the Fire Witch in one lane. The entry tagged with the spell type unpacks the lane
 * data and hands it to the public overload. That overload multiplies a general weight by three
 * terms, for a clash in the lane, an enemy swarm and the absence of enemy tanks. Each term is
 * Param1 + Param2 * factor, so Param1 is what is left when the factor is 0.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

public static class SpawnUnitFireWitchUtility
{
    [Weighs(SpellType.SpawnUnit_FireWitch)]
    internal static NFloat CalculateScore(CardInLane at) =>
        CalculateScore(at.Own, at.Enemy, at.EnemyGroups, at.Reach, at.Settings);

    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, List<CreepGroup> enemyCreepGroups, NFloat distFromWizard,
        BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitFireWitch!;
        var clash = BattleOnLaneFactor(myCreeps, enemyCreeps);
        var swarm = IsSwarmOfEnemyUnitsOnLane(enemyCreepGroups);
        var noTank = NFloat.One - EnemyTankCreepFactor(enemyCreeps, aiSettings);
        // With the defaults, no clash, no swarm and noTank at 1 give 0.2 * 0.1 * 1 = 0.02. A swarm
        // alone lifts that to 0.2.
        return s.GeneralParam * (s.SupportClashingUnitsParam1 + s.SupportClashingUnitsParam2 * clash)
            * (s.IsSwarmOfEnemyUnitsOnLaneParam1 + s.IsSwarmOfEnemyUnitsOnLaneParam2 * swarm)
            * (s.EnemyCreepTankParam1 + s.EnemyCreepTankParam2 * noTank);
    }

    /// <summary>
    /// Two creeps must share a group: two groups of one creep each still give 0, as does an empty
    /// list.
    /// </summary>
    public static NFloat IsSwarmOfEnemyUnitsOnLane(List<CreepGroup> enemyCreepGroups) =>
        enemyCreepGroups.Exists(static group => group.Creeps.Count >= 2) ? 1 : 0;
}

public partial class SpawnUnitFireWitchBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat SupportClashingUnitsParam1 = 0.2f, SupportClashingUnitsParam2 = 0.8f;
    public NFloat IsSwarmOfEnemyUnitsOnLaneParam1 = 0.1f, IsSwarmOfEnemyUnitsOnLaneParam2 = 0.9f;
    public NFloat EnemyCreepTankParam1 = 0.4f, EnemyCreepTankParam2 = 0.6f;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 13)] public SpawnUnitFireWitchBrainSettings? SpawnUnitFireWitch;
}
