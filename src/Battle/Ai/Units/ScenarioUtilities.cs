/*
 * Scores two units whose value depends on where they are put. The ninja has one score for a lane
 * known to be empty, one against a single enemy, and one for a whole lane that multiplies both
 * kinds of term. The statue turns its distance from the wizard into a share of the field's width
 * and tests that share against two limits, so its score needs a running battle to read the grid
 * from.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

// Units that appear right in front of an enemy.

public static class SpawnUnitNinjaUtility
{
    /// <summary>
    /// The caller must already know that the lane is empty: the factor is fixed at 1, which makes
    /// the term EmptyLaneParam1 + EmptyLaneParam2.
    /// </summary>
    public static NFloat CalculateEmptyLaneScenarioScore(BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitNinja!;
        return s.GeneralParam * (s.EmptyLaneParam1 + s.EmptyLaneParam2 * NFloat.One);
    }

    /// <summary>
    /// Measures just the given enemy. The empty-lane term is left out of the product, not set to 0,
    /// which would erase the score.
    /// </summary>
    public static NFloat CalculateCounterScenarioScore(Creep enemyCreep, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitNinja!;
        return s.GeneralParam
            * (s.CounterRangedUnitsParam1 + s.CounterRangedUnitsParam2 * EnemyHighDamageCreepFactor(enemyCreep, aiSettings));
    }

    /// <summary>Of a whole lane.</summary>
    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitNinja!;
        return s.GeneralParam * (s.EmptyLaneParam1 + s.EmptyLaneParam2 * EmptyLaneFactor(myCreeps, enemyCreeps))
            * (s.CounterRangedUnitsParam1
                + s.CounterRangedUnitsParam2 * EnemyRangedLowDamageCreepFactor(enemyCreeps, aiSettings));
    }
}

/// <summary>A statue is good right before the own castle or far ahead, where it opens the lane.</summary>
public static class SpawnUnitStatueUtility
{
    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitStatue!;
        var wholeLane = TakeWholeLaneFactor(distFromWizard, aiSettings);
        var buffer = CreateBufferZoneFactor(distFromWizard, aiSettings);
        return s.GeneralParam * (s.TakeWholeLaneAsSpawningLaneParam1 + s.TakeWholeLaneAsSpawningLaneParam2 * wholeLane)
            * (s.BufferZoneInFrontOfMyCastleParam1 + s.BufferZoneInFrontOfMyCastleParam2 * buffer);
    }

    /// <summary>
    /// Returns the share itself, not 1, so a place farther ahead scores higher once past the limit.
    /// With a limit of 0.7, a share of 0.8 gives 0.8, while exactly 0.7 gives 0.
    /// </summary>
    public static NFloat TakeWholeLaneFactor(NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var share = ShareOfField(distFromWizard);
        return share > aiSettings.SpawnUnitStatue!.TakeWholeLaneAsSpawningLaneFactor ? share : NFloat.Zero;
    }

    /// <summary>
    /// The mirror case, again with a strict comparison: with a limit of 0.3, a share of 0.2 gives
    /// 0.2 and a share of 0.3 gives 0.
    /// </summary>
    public static NFloat CreateBufferZoneFactor(NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var share = ShareOfField(distFromWizard);
        return share < aiSettings.SpawnUnitStatue!.BufferZoneInFrontOfMyCastleFactor ? share : NFloat.Zero;
    }

    /// <summary>
    /// On a grid 40 wide, a distance of 10 gives 0.25. Distances beyond the width are capped at 1;
    /// there is no lower bound.
    /// </summary>
    private static NFloat ShareOfField(NFloat distance) =>
        MathNFloat.Min(NFloat.One, distance / CurrentBattle.Controller.Grid.Width);
}
