/*
 * Rates playing the Shape Shifter from the creeps of both sides on the whole field, not just one
 * lane. It counts the units above a power limit and checks whether their share of all units is
 * large enough.
 */
namespace Gloamcraft.Battle;

public static class SpawnUnitShapeShifterUtility
{
    [Weighs(SpellType.SpawnUnit_ShapeShifter)]
    internal static NFloat CalculateScore(CardInLane at) => CalculateScore(at.AllOwn, at.AllEnemy, at.Settings);

    /// <summary>The Shape Shifter copies a random unit, so its score depends on how good the units on the field are.</summary>
    public static NFloat CalculateScore(List<Creep> myCreeps, List<Creep> enemyCreeps, BrainMechanicsSettings aiSettings)
    {
        // Returning early also protects the division below, whose divisor would be 0 on an empty
        // field.
        if (myCreeps.Count == 0 && enemyCreeps.Count == 0)
            return NFloat.Zero;
        var s = aiSettings.SpawnUnitShapeShifter!;
        var powerful = CountPowerful(myCreeps, s.ManaRoiFactor) + CountPowerful(enemyCreeps, s.ManaRoiFactor);
        // The cast comes before the division, as dividing two integers would drop the fraction.
        var share = (NFloat)powerful / (myCreeps.Count + enemyCreeps.Count);
        // The share must exceed the limit: 2 powerful units of 4 give 0.5 and fail, 3 of 5 give
        // 0.6 and pass.
        NFloat good = share > s.PercentageFactor ? 1 : 0;
        return s.GeneralParam * (s.GoodUnitParam1 + s.GoodUnitParam2 * good);
    }

    /// <summary>
    /// A unit exactly at the limit is not counted.
    /// </summary>
    private static int CountPowerful(List<Creep> creeps, NFloat limit) =>
        creeps.FindAll(creep => UtilThink.CreepPowerLevel(creep) > limit).Count;
}

public partial class SpawnUnitShapeShifterBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat NoCreepsParam1 = 0, NoCreepsParam2 = 1;
    public NFloat GoodUnitParam1 = 0, GoodUnitParam2 = 1;
    public NFloat PercentageFactor = 0.5f;
    public NFloat ManaRoiFactor = 3;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 30)] public SpawnUnitShapeShifterBrainSettings? SpawnUnitShapeShifter;
}
