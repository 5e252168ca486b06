/*
 * Scores placing this unit in a lane, preferring lanes that are not empty and whose enemies deal
 * low damage.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

public static class SpawnUnitBruteUtility
{
    [Weighs(SpellType.SpawnUnit_Brute)]
    internal static NFloat CalculateScore(CardInLane at) => CalculateScore(at.Own, at.Enemy, at.Reach, at.Settings);

    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitBrute!;
        // Turned round, so that an empty lane lowers the score.
        var occupied = NFloat.One - EmptyLaneFactor(myCreeps, enemyCreeps);
        var low = EnemyLowDamageCreepFactor(enemyCreeps, aiSettings);
        return s.GeneralParam * (s.EmptyLaneParam1 + s.EmptyLaneParam2 * occupied)
            * (s.EnemyLowDamageCreepParam1 + s.EnemyLowDamageCreepParam2 * low);
    }
}

public partial class SpawnUnitBruteBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat EmptyLaneParam1 = 0.2f, EmptyLaneParam2 = 0.8f;
    /// <summary>
    /// With Param1 at 0, a low-damage factor of 0 makes the whole score 0, however well the lane
    /// suits otherwise. An empty lane, by contrast, still keeps 0.2 of its term.
    /// </summary>
    public NFloat EnemyLowDamageCreepParam1 = 0, EnemyLowDamageCreepParam2 = 1;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 14)] public SpawnUnitBruteBrainSettings? SpawnUnitBrute;
}
