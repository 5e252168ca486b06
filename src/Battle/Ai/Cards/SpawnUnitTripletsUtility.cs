/*
 * Scores the SpawnUnit_WarriorTribe card from the enemies of all lanes at once, not from a single
 * lane. One loop adds up a ranged-damage factor and the number of lanes without enemies, and both
 * sums then weigh the score.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

public static class SpawnUnitTripletsUtility
{
    [Weighs(SpellType.SpawnUnit_WarriorTribe)]
    internal static NFloat CalculateScore(CardInLane at) => CalculateScore(at.EnemyByLane, at.Settings);

    public static NFloat CalculateScore(List<List<Creep>> enemyCreepsPerLane, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitTriplets!;
        NFloat counter = NFloat.Zero, win = NFloat.Zero;
        for (var i = 0; i < enemyCreepsPerLane.Count; i++)
        {
            // A lane without ranged enemies goes through the overflow described at LowestDamage,
            // so skipping such lanes here could change scores.
            counter += NFloat.One - EnemyRangedLowDamageCreepFactor(enemyCreepsPerLane[i], aiSettings);
            if (enemyCreepsPerLane[i].Count == 0)
                win += NFloat.One;
        }
        // The fixed 3 turns the sums into averages over three lanes. One enemy-free lane gives 1 /
        // 3, so with the defaults its term is 0.6 + 0.4 / 3, about 0.73.
        return s.GeneralParam
            * (s.CounterRangedUnitsWithLowDamagePerLaneParam1 + s.CounterRangedUnitsWithLowDamagePerLaneParam2 * (counter / 3))
            * (s.WinSpaceForSpawningParam1 + s.WinSpaceForSpawningParam2 * (win / 3));
    }
}

public partial class SpawnUnitTripletsBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat CounterRangedUnitsWithLowDamagePerLaneParam1 = 0.1f, CounterRangedUnitsWithLowDamagePerLaneParam2 = 0.9f;
    public NFloat WinSpaceForSpawningParam1 = 0.6f, WinSpaceForSpawningParam2 = 0.4f;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 28)] public SpawnUnitTripletsBrainSettings? SpawnUnitTriplets;
}
