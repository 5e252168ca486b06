/*
 * Rates playing the Goblin Marksman in one lane. The tagged entry adds the x coordinate of the
 * bot's wizard to the lane data, because the duel estimate needs it to place the spawn point. The
 * public overload then multiplies four weighted terms: a clash, no enemy tank, no hard-hitting
 * melee enemy, and the expected result against a lone enemy.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

public static class SpawnUnitGoblinMarksmanUtility
{
    [Weighs(SpellType.SpawnUnit_GoblinMarksman)]
    internal static NFloat CalculateScore(CardInLane at) =>
        CalculateScore(at.Own, at.Enemy, at.Reach, at.MyWizard.Position.x, at.Settings);

    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, NFloat wizardXCoordinate,
        BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitGoblinMarksman!;
        var clash = BattleOnLaneFactor(myCreeps, enemyCreeps);
        var noTank = NFloat.One - EnemyTankCreepFactor(enemyCreeps, aiSettings);
        // Ranged enemies are filtered out first, so a hard-hitting ranged enemy does not lower
        // this term.
        var noMelee = NFloat.One - EnemyHighDamageCreepFactor(NotRanged(enemyCreeps), aiSettings);
        var fight = CounterLane(enemyCreeps, distFromWizard, wizardXCoordinate, aiSettings);
        return s.GeneralParam * (s.UnitsClashingParam1 + s.UnitsClashingParam2 * clash)
            * (s.EnemyTankParam1 + s.EnemyTankParam2 * noTank)
            * (s.EnemyHighMeleeDamageParam1 + s.EnemyHighMeleeDamageParam2 * noMelee)
            * (s.CounterShorterRangeUnitsParam1 + s.CounterShorterRangeUnitsParam2 * fight);
    }

    /// <summary>Estimates the fight when the lane holds exactly one enemy.</summary>
    public static NFloat CounterLane(
        List<Creep> enemyCreeps, NFloat distFromWizard, NFloat wizardXCoordinate, BrainMechanicsSettings aiSettings)
    {
        // Besides limiting the estimate to a duel, this keeps the index below valid on an empty
        // list. The zero does not cancel the card: its term falls back to
        // CounterShorterRangeUnitsParam1, 0.3 by default.
        if (enemyCreeps.Count != 1)
            return NFloat.Zero;
        // The inner Abs makes the distance independent of which side the wizard stands on, and the
        // outer one allows an enemy nearer than the spawn point. With the wizard at x 2, the enemy
        // at 12 and distFromWizard 7, the gap is |10 - 7| = 3.
        var gap = MathNFloat.Abs(MathNFloat.Abs(enemyCreeps[0].Position.x - wizardXCoordinate) - distFromWizard);
        return OnevsOne(UnitTypeLookup.Settings(UnitType.GoblinMarksman)!, enemyCreeps[0], gap, aiSettings);
    }
}

public partial class SpawnUnitGoblinMarksmanBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat UnitsClashingParam1 = 0.1f, UnitsClashingParam2 = 0.9f;
    public NFloat CounterShorterRangeUnitsParam1 = 0.3f, CounterShorterRangeUnitsParam2 = 0.7f;
    public NFloat EnemyTankParam1 = 0.7f, EnemyTankParam2 = 0.3f;
    public NFloat EnemyHighMeleeDamageParam1 = 0.1f, EnemyHighMeleeDamageParam2 = 0.9f;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 20)] public SpawnUnitGoblinMarksmanBrainSettings? SpawnUnitGoblinMarksman;
}
