/*
 * Scores the SpawnUnit_Warrior card from two factors: whether the lane is empty, and how low the
 * damage of the weakest ranged enemy is. With the default settings the second weighs far more,
 * since it can cut the score to a tenth.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

public static class SpawnUnitWarriorUtility
{
    [Weighs(SpellType.SpawnUnit_Warrior)]
    internal static NFloat CalculateScore(CardInLane at) => CalculateScore(at.Own, at.Enemy, at.Reach, at.Settings);

    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitWarrior!;
        // One unit of either side makes this 0, which lowers the term from 1 to 0.8 by default.
        var empty = EmptyLaneFactor(myCreeps, enemyCreeps);
        // Uses the weakest ranged enemy only, so a stronger one beside it does not lower the
        // factor.
        var low = EnemyRangedLowDamageCreepFactor(enemyCreeps, aiSettings);
        return s.GeneralParam * (s.EmptyLaneParam1 + s.EmptyLaneParam2 * empty)
            * (s.EnemyRangedLowDamageCreepParam1 + s.EnemyRangedLowDamageCreepParam2 * low);
    }
}

public partial class SpawnUnitWarriorBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat EmptyLaneParam1 = 0.8f, EmptyLaneParam2 = 0.2f;
    public NFloat EnemyRangedLowDamageCreepParam1 = 0.1f, EnemyRangedLowDamageCreepParam2 = 0.9f;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 16)] public SpawnUnitWarriorBrainSettings? SpawnUnitWarrior;
}
