/*
 * Scores placing this unit in a lane as an answer to a few strong enemies: the score rises with
 * the enemy's high-damage factor and falls with its swarm factor.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

public static class SpawnUnitAbominationUtility
{
    [Weighs(SpellType.SpawnUnit_Abomination)]
    internal static NFloat CalculateScore(CardInLane at) => CalculateScore(at.Own, at.Enemy, at.Reach, at.Settings);

    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitAbomination!;
        var high = EnemyHighDamageCreepFactor(enemyCreeps, aiSettings);
        // Turned round, because a swarm counts against the card.
        var notSwarm = NFloat.One - EnemySwarmCreepsFactor(enemyCreeps, aiSettings);
        return s.GeneralParam * (s.CounterUnitsWithHighStatsParam1 + s.CounterUnitsWithHighStatsParam2 * high)
            * (s.SwarmOfUnitsParam1 + s.SwarmOfUnitsParam2 * notSwarm);
    }
}

public partial class SpawnUnitAbominationBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    /// <summary>
    /// Neither term can veto alone. Strong enemies in a full swarm give 1 * 0.1 = 0.1, the same as
    /// weak enemies without one, and the worst case is 0.1 * 0.1 = 0.01.
    /// </summary>
    public NFloat CounterUnitsWithHighStatsParam1 = 0.1f, CounterUnitsWithHighStatsParam2 = 0.9f;
    public NFloat SwarmOfUnitsParam1 = 0.1f, SwarmOfUnitsParam2 = 0.9f;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 22)] public SpawnUnitAbominationBrainSettings? SpawnUnitAbomination;
}
