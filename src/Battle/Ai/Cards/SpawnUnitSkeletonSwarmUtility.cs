/*
 * Rates playing the Skeleton Swarm in one lane. Five weighted terms are multiplied with a general
 * weight. High-damage enemies, extremely weak enemies and a clash raise the score, while ranged
 * low-damage enemies and splash damage lower it, which is why those two factors are inverted
 * before use.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

public static class SpawnUnitSkeletonSwarmUtility
{
    [Weighs(SpellType.SpawnUnit_SkeletonSwarm)]
    internal static NFloat CalculateScore(CardInLane at) => CalculateScore(at.Own, at.Enemy, at.Reach, at.Settings);

    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitSkeletonSwarm!;
        var high = EnemyHighDamageCreepFactor(enemyCreeps, aiSettings);
        var low = EnemyExtremelyLowDamageCreepFactor(enemyCreeps, aiSettings);
        var clash = BattleOnLaneFactor(myCreeps, enemyCreeps);
        var ranged = NFloat.One - EnemyRangedLowDamageCreepFactor(enemyCreeps, aiSettings);
        var noSplash = NFloat.One - EnemyHasSplashDamageCreepFactor(enemyCreeps);
        // One bad term is enough to pull the product down. With the defaults and all other factors
        // at 1, a splash factor of 1 leaves 0.2, a ranged factor of 1 leaves 0.1, and a missing
        // clash still leaves 0.8.
        return s.GeneralParam * (s.CounterEnemyHighDamageCreepParam1 + s.CounterEnemyHighDamageCreepParam2 * high)
            * (s.CounterEnemyExtremelyLowDamageCreepParam1 + s.CounterEnemyExtremelyLowDamageCreepParam2 * low)
            * (s.SupportClashingUnitsParam1 + s.SupportClashingUnitsParam2 * clash)
            * (s.EnemyRangedUnitsDamageParam1 + s.EnemyRangedUnitsDamageParam2 * ranged)
            * (s.EnemySplashDamageParam1 + s.EnemySplashDamageParam2 * noSplash);
    }
}

public partial class SpawnUnitSkeletonSwarmBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat CounterEnemyHighDamageCreepParam1 = 0.3f, CounterEnemyHighDamageCreepParam2 = 0.7f;
    /// <summary>
    /// High and low damage are separate terms, so a lane that satisfies only one of them is still
    /// cut. High at 1 with low at 0 gives 0.1, and the reverse gives 0.3.
    /// </summary>
    public NFloat CounterEnemyExtremelyLowDamageCreepParam1 = 0.1f, CounterEnemyExtremelyLowDamageCreepParam2 = 0.9f;
    public NFloat SupportClashingUnitsParam1 = 0.8f, SupportClashingUnitsParam2 = 0.2f;
    public NFloat EnemyRangedUnitsDamageParam1 = 0.1f, EnemyRangedUnitsDamageParam2 = 0.9f;
    public NFloat EnemySplashDamageParam1 = 0.2f, EnemySplashDamageParam2 = 0.8f;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 24)] public SpawnUnitSkeletonSwarmBrainSettings? SpawnUnitSkeletonSwarm;
}
