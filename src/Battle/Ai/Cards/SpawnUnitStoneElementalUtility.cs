/*
 * Rates playing the Stone Elemental in one lane. The score multiplies weighted terms for a lane
 * that is not empty, the absence of high-damage enemies and the absence of an enemy swarm, so each
 * of the three underlying factors is inverted first.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

public static class SpawnUnitStoneElementalUtility
{
    [Weighs(SpellType.SpawnUnit_StoneElemental)]
    internal static NFloat CalculateScore(CardInLane at) => CalculateScore(at.Own, at.Enemy, at.Reach, at.Settings);

    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitStoneElemental!;
        var occupied = NFloat.One - EmptyLaneFactor(myCreeps, enemyCreeps);
        var notHigh = NFloat.One - EnemyHighDamageCreepFactor(enemyCreeps, aiSettings);
        var notSwarm = NFloat.One - EnemySwarmCreepsFactor(enemyCreeps, aiSettings);
        // With the defaults and the other factors at 1, an empty lane leaves about 0.1 of the
        // score, a high-damage enemy 0.2 and a swarm 0.3.
        return s.GeneralParam * (s.EmptyLaneParam1 + s.EmptyLaneParam2 * occupied)
            * (s.EnemyHighDamageCreepParam1 + s.EnemyHighDamageCreepParam2 * notHigh)
            * (s.SwarmOfUnitsParam1 + s.SwarmOfUnitsParam2 * notSwarm);
    }
}

public partial class SpawnUnitStoneElementalBrainSettings : SpellBrainSettings
{
    /// <summary>
    /// With all factors at 1 the score is 1.001, just above the 1 that a card with a general weight
    /// of 1 reaches, so it wins such a tie when the higher score is preferred.
    /// </summary>
    public NFloat GeneralParam = 1.001f;
    public NFloat EmptyLaneParam1 = 0.1f, EmptyLaneParam2 = 0.9f;
    public NFloat EnemyHighDamageCreepParam1 = 0.2f, EnemyHighDamageCreepParam2 = 0.8f;
    public NFloat SwarmOfUnitsParam1 = 0.3f, SwarmOfUnitsParam2 = 0.7f;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 18)] public SpawnUnitStoneElementalBrainSettings? SpawnUnitStoneElemental;
}
