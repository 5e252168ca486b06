/*
 * Holds the Ninja's entry point and its scoring formulas. The tagged entry returns a list of ideas
 * instead of a number and leaves the work to the brain's SpecialGenieThink. The formulas cover an
 * empty lane, a single enemy to counter, and the lane as a whole, and all read the same settings
 * block.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

/// <summary>The Ninja appears right in front of an enemy.</summary>
public static class SpawnUnitNinjaUtility
{
    [Weighs(SpellType.SpawnUnit_Ninja)]
    internal static List<AIIdeaResponse> Think(CardInLane at) =>
        at.Brain.SpecialGenieThink(at.Own, at.Enemy, at.Reach, at.Card, at.Lane, at.Settings);

    public static NFloat CalculateEmptyLaneScenarioScore(BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitNinja!;
        // The factor is fixed at 1 because the caller has already settled that the lane is empty.
        // The default result is 0.8 + 0.2 = 1.
        return s.GeneralParam * (s.EmptyLaneParam1 + s.EmptyLaneParam2 * NFloat.One);
    }

    public static NFloat CalculateCounterScenarioScore(Creep enemyCreep, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitNinja!;
        // Only the given creep counts, not the rest of its lane. With the defaults a factor of 0.5
        // gives 0.1 + 0.45 = 0.55.
        return s.GeneralParam
            * (s.CounterRangedUnitsParam1 + s.CounterRangedUnitsParam2 * EnemyHighDamageCreepFactor(enemyCreep, aiSettings));
    }

    /// <summary>The score for the lane as a whole.</summary>
    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitNinja!;
        // An empty-lane factor of 0 still leaves 0.8 of the score by default, while a ranged
        // factor of 0 leaves only 0.1.
        return s.GeneralParam * (s.EmptyLaneParam1 + s.EmptyLaneParam2 * EmptyLaneFactor(myCreeps, enemyCreeps))
            * (s.CounterRangedUnitsParam1
                + s.CounterRangedUnitsParam2 * EnemyRangedLowDamageCreepFactor(enemyCreeps, aiSettings));
    }
}

public partial class SpawnUnitNinjaBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat EmptyLaneParam1 = 0.8f, EmptyLaneParam2 = 0.2f;
    public NFloat CounterRangedUnitsParam1 = 0.1f, CounterRangedUnitsParam2 = 0.9f;
    public NFloat SupportClashingUnitsParam1 = 0.3f, SupportClashingUnitsParam2 = 0.7f;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 29)] public SpawnUnitNinjaBrainSettings? SpawnUnitNinja;
}
