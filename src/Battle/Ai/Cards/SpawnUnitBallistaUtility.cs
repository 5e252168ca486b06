/*
 * Scores placing this unit in a lane as the product of four weighted terms: no enemy tanks, an
 * enemy it outranges, a wide gap to the nearest enemy, and a battle in progress. The two public
 * helper methods supply the second and third terms. The gap is measured against the grid of the
 * current battle, so scoring a lane with enemies needs a battle to be set up.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

public static class SpawnUnitBallistaUtility
{
    [Weighs(SpellType.SpawnUnit_SiegeGoblin)]
    internal static NFloat CalculateScore(CardInLane at) =>
        CalculateScore(at.Own, at.Enemy, at.Reach, at.MyWizard.Position.x, at.Settings);

    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, NFloat wizardXCoordinate,
        BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitBallista!;
        var noTank = NFloat.One - EnemyTankCreepFactor(enemyCreeps, aiSettings);
        var shorter = EnemyCreepsAreAllRangeUnitsFactor(enemyCreeps);
        var place = DistanceFromClosestUnitFactor(enemyCreeps, distFromWizard, wizardXCoordinate);
        var clash = BattleOnLaneFactor(myCreeps, enemyCreeps);
        return s.GeneralParam * (s.EnemyTankCreepParam1 + s.EnemyTankCreepParam2 * noTank)
            * (s.CounterShorterRangeUnitsParam1 + s.CounterShorterRangeUnitsParam2 * shorter)
            * (s.DistFromBallistaParam1 + s.DistFromBallistaParam2 * place)
            * (s.UnitsClashingParam1 + s.UnitsClashingParam2 * clash);
    }

    /// <summary>Despite its name, it looks only at the last unit of the list. Recorded battles depend on this.</summary>
    public static NFloat EnemyCreepsAreAllRangeUnitsFactor(List<Creep> enemyCreeps)
    {
        var reach = UnitTypeLookup.Settings(UnitType.SiegeGoblin)!.AttackRange;
        // The count must be tested first, because [^1] throws on an empty list. An enemy with
        // exactly the same range does not count as outranged.
        return enemyCreeps.Count > 0 && enemyCreeps[^1].IsRanged && enemyCreeps[^1].AttackRange < reach ? 1 : 0;
    }

    /// <summary>
    /// The gap between the new unit and the enemy nearest to the bot's wizard, as a share of the field's width.
    /// </summary>
    public static NFloat DistanceFromClosestUnitFactor(
        List<Creep> enemyCreeps, NFloat ballistaDistFromWizard, NFloat wizardXCoordinate)
    {
        // Without enemies there is no gap to measure, so the middle value is used. The default
        // distance term is then 0.1 + 0.9 * 0.5 = 0.55.
        if (enemyCreeps.Count == 0)
            return NFloat.Half;
        var closest = TornadoSpellThink.NearestCreepDist(enemyCreeps, wizardXCoordinate);
        // Takes the size of the gap whichever of the two is farther from the wizard. Distances of
        // 30 and 6 on a grid 48 wide give 24 / 48 = 0.5.
        return MathNFloat.Min(NFloat.One, MathNFloat.Abs(closest - ballistaDistFromWizard) / CurrentBattle.Controller.Grid.Width);
    }
}

public partial class SpawnUnitBallistaBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat EnemyTankCreepParam1 = 0.2f, EnemyTankCreepParam2 = 0.8f;
    public NFloat CounterShorterRangeUnitsParam1 = 0.2f, CounterShorterRangeUnitsParam2 = 0.8f;
    public NFloat DistFromBallistaParam1 = 0.1f, DistFromBallistaParam2 = 0.9f;
    public NFloat UnitsClashingParam1 = 0.3f, UnitsClashingParam2 = 0.7f;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 10)] public SpawnUnitBallistaBrainSettings? SpawnUnitBallista;
}
