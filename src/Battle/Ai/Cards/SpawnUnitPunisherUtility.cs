/*
 * Rates playing the Punisher in one lane. The enemy list is split into ranged and other units, and
 * each part is checked for a swarm on its own. These two results are multiplied with a term for an
 * occupied lane and one for the absence of high-damage enemies.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

public static class SpawnUnitPunisherUtility
{
    [Weighs(SpellType.SpawnUnit_Punisher)]
    internal static NFloat CalculateScore(CardInLane at) => CalculateScore(at.Own, at.Enemy, at.Reach, at.Settings);

    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitPunisher!;
        // The factor receives both sides' creeps, since own units in the lane matter here as well
        // as enemies.
        var occupied = NFloat.One - EmptyLaneFactor(myCreeps, enemyCreeps);
        var melee = EnemySwarmCreepsFactor(NotRanged(enemyCreeps), aiSettings);
        var ranged = EnemySwarmCreepsFactor(Ranged(enemyCreeps), aiSettings);
        var notHigh = NFloat.One - EnemyHighDamageCreepFactor(enemyCreeps, aiSettings);
        // The swarm terms multiply rather than add, so one kind of swarm is not enough for a full
        // score. With the other factors at 1, a melee swarm alone gives 0.4 by default and a
        // ranged swarm alone gives 0.1.
        return s.GeneralParam * (s.ProtectOtherUnitsParam1 + s.ProtectOtherUnitsParam2 * occupied)
            * (s.CounterSwarmOfMeeleUnitsParam1 + s.CounterSwarmOfMeeleUnitsParam2 * melee)
            * (s.CounterSwarmOfRangedUnitsParam1 + s.CounterSwarmOfRangedUnitsParam2 * ranged)
            * (s.EnemyHighDamageCreepParam1 + s.EnemyHighDamageCreepParam2 * notHigh);
    }
}

public partial class SpawnUnitPunisherBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat ProtectOtherUnitsParam1 = 0.3f, ProtectOtherUnitsParam2 = 0.7f;
    public NFloat CounterSwarmOfMeeleUnitsParam1 = 0.1f, CounterSwarmOfMeeleUnitsParam2 = 0.9f;
    public NFloat CounterSwarmOfRangedUnitsParam1 = 0.4f, CounterSwarmOfRangedUnitsParam2 = 0.6f;
    public NFloat EnemyHighDamageCreepParam1 = 0.3f, EnemyHighDamageCreepParam2 = 0.7f;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 19)] public SpawnUnitPunisherBrainSettings? SpawnUnitPunisher;
}
