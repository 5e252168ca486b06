/*
 * Scores placing this unit in a lane from four weighted terms: no enemy swarm, creatures in the
 * bot's hand, a small mana maximum, and all enemies standing in this lane. The terms are
 * multiplied, so one poor term pulls down the rest.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

public static class SpawnUnitCorruptorUtility
{
    [Weighs(SpellType.SpawnUnit_Bane)]
    internal static NFloat CalculateScore(CardInLane at) =>
        CalculateScore(at.Enemy, at.AllEnemy, at.Player.CardsInHand, at.Player.MaxMana, at.Settings);

    public static NFloat CalculateScore(
        List<Creep> enemyCreeps, List<Creep> allEnemyCreeps, CardsInHand cardsInHand, NFloat maxMana,
        BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitCorruptor!;
        // This is an integer division, so the result is 0 or 1.
        NFloat laneShare = allEnemyCreeps.Count == 0 ? 1 : enemyCreeps.Count / allEnemyCreeps.Count;
        // A maximum of exactly MaxManaFactor still counts as small.
        NFloat smallMana = maxMana > s.MaxManaFactor ? 0 : 1;
        var hand = CreaturesInHandFactor(cardsInHand);
        var notSwarm = NFloat.One - EnemySwarmCreepsFactor(enemyCreeps, aiSettings);
        return s.GeneralParam * (s.SwarmUnitsParam1 + s.SwarmUnitsParam2 * notSwarm)
            * (s.UnitsInHandParm1 + s.UnitsInHandParm2 * hand)
            * (s.MaxManaParm1 + s.MaxManaParm2 * smallMana) * (s.EnemyUnitsInLaneParam1 + s.EnemyUnitsInLaneParam2 * laneShare);
    }
}

public partial class SpawnUnitCorruptorSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat SwarmUnitsParam1 = 0.1f, SwarmUnitsParam2 = 0.9f;
    public NFloat MaxManaParm1 = 0.2f, MaxManaParm2 = 0.8f;
    public NFloat UnitsInHandParm1 = 0.4f, UnitsInHandParm2 = 0.6f;
    /// <summary>
    /// The share is 1 when every enemy is in this lane or there are none at all. Two of three
    /// enemies give 0, so the term falls to 0.1 and not to something near 0.7.
    /// </summary>
    public NFloat EnemyUnitsInLaneParam1 = 0.1f, EnemyUnitsInLaneParam2 = 0.9f;
    public NFloat MaxManaFactor = 5;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 33)] public SpawnUnitCorruptorSettings? SpawnUnitCorruptor;
}
