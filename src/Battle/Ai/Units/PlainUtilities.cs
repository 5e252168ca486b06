/*
 * Scores a unit card for one lane as GeneralParam times a chain of terms, each of the form Param1
 * + Param2 * factor. Param1 is what a term is worth at factor 0, and Param1 + Param2 what it is
 * worth at factor 1, so a single term of 0 wipes out the whole score. The factors come from the
 * shared measures in CommonSpellUtilities, and those that speak against a card are turned round
 * with One minus the measure before they are weighted. The classes hold no state and do not call
 * each other: a score depends on the two creep lists and the card's own block in the settings.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

// Unit cards that are weighed by shared measures alone. Products run from left to right: their rounding is part of the score.

public static class SpawnUnitAbominationUtility
{
    /// <summary>
    /// With 0.5 for all four term settings, strong enemies (high = 1) and a full swarm (notSwarm =
    /// 0) give GeneralParam * 1 * 0.5. The two terms are independent, so a swarm lowers the score
    /// even when the enemies in it are strong.
    /// </summary>
    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        // The ! only suppresses the null warning and checks nothing. A settings block that was not
        // loaded fails at the first parameter read below.
        var s = aiSettings.SpawnUnitAbomination!;
        var high = EnemyHighDamageCreepFactor(enemyCreeps, aiSettings);
        var notSwarm = NFloat.One - EnemySwarmCreepsFactor(enemyCreeps, aiSettings);
        return s.GeneralParam * (s.CounterUnitsWithHighStatsParam1 + s.CounterUnitsWithHighStatsParam2 * high)
            * (s.SwarmOfUnitsParam1 + s.SwarmOfUnitsParam2 * notSwarm);
    }
}

public static class SpawnUnitArcherUtility
{
    /// <summary>
    /// Combines five terms. The lane measures count as they are, while splash, tank and melee
    /// damage are inverted, so with positive Param2 values each of those threats lowers the score.
    /// </summary>
    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitArcher!;
        var empty = EmptyLaneFactor(myCreeps, enemyCreeps);
        var clash = BattleOnLaneFactor(myCreeps, enemyCreeps);
        var noSplash = NFloat.One - EnemyHasRangedSplashDamageCreepFactor(enemyCreeps);
        var noTank = NFloat.One - EnemyTankCreepFactor(enemyCreeps, aiSettings);
        // The list is filtered before it is measured, so strong ranged enemies leave this term
        // alone and only the others can reduce it.
        var noMelee = NFloat.One - EnemyHighDamageCreepFactor(NotRanged(enemyCreeps), aiSettings);
        return s.GeneralParam * (s.EmptyLaneParam1 + s.EmptyLaneParam2 * empty)
            * (s.UnitsClashingParam1 + s.UnitsClashingParam2 * clash)
            * (s.EnemySplashParam1 + s.EnemySplashParam2 * noSplash) * (s.EnemyTankParam1 + s.EnemyTankParam2 * noTank)
            * (s.EnemyHighMeleeDamageParam1 + s.EnemyHighMeleeDamageParam2 * noMelee);
    }
}

public static class SpawnUnitBruteUtility
{
    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitBrute!;
        // Inverted, unlike in the archer's and warrior's scores: a positive EmptyLaneParam2 here
        // rewards a lane that is not empty. Keep this in mind when copying settings between cards.
        var occupied = NFloat.One - EmptyLaneFactor(myCreeps, enemyCreeps);
        var low = EnemyLowDamageCreepFactor(enemyCreeps, aiSettings);
        return s.GeneralParam * (s.EmptyLaneParam1 + s.EmptyLaneParam2 * occupied)
            * (s.EnemyLowDamageCreepParam1 + s.EnemyLowDamageCreepParam2 * low);
    }
}

public static class SpawnUnitCatapultUtility
{
    public static NFloat CalculateScore(List<Creep> myCreeps, List<Creep> enemyCreeps, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitCatapult!;
        // Both sides are measured with the same DamageToStrengthFactor. Different weights would
        // make the subtraction below meaningless.
        var enemyStrength = DamageStrengthFactor(enemyCreeps, s.DamageToStrengthFactor);
        var myStrength = DamageStrengthFactor(myCreeps, s.DamageToStrengthFactor);
        // The lead in strength is scaled and clamped to 0 through 1. With a scaler of 40,
        // strengths of 30 against 10 give 20 / 40 = 0.5, a lead of 40 or more gives 1, and an even
        // or losing lane gives 0. The scaler has to be positive for a larger lead to count as
        // better.
        var winning =
            MathNFloat.Min(NFloat.One, MathNFloat.Max(NFloat.Zero, (myStrength - enemyStrength) / s.WinningLaneScalerFactor));
        // A switch, not a share: one enemy counted as fast is enough to turn it from 1 to 0, and
        // further ones change nothing.
        NFloat noFast = FastUnitCount(enemyCreeps, s.SpeedLimitFactor) < 1 ? 1 : 0;
        return s.GeneralParam * (s.WinningLaneParam1 + s.WinningLaneParam2 * winning)
            * (s.FastCreepsParam1 + s.FastCreepsParam2 * noFast);
    }
}

public static class SpawnUnitIllusionistUtility
{
    /// <summary>
    /// Favours a lane where fighting is going on but the enemy's damage is not high. Neither
    /// condition excludes the card by itself unless the Param1 of its term is 0.
    /// </summary>
    public static NFloat CalculateScore(List<Creep> myCreeps, List<Creep> enemyCreeps, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitIllusionist!;
        var clash = BattleOnLaneFactor(myCreeps, enemyCreeps);
        var notHigh = NFloat.One - EnemyHighDamageCreepFactor(enemyCreeps, aiSettings);
        return s.GeneralParam * (s.SupportClashedParam1 + s.SupportClashedParam2 * clash)
            * (s.HighDamageParam1 + s.HighDamageParam2 * notHigh);
    }
}

public static class SpawnUnitPunisherUtility
{
    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitPunisher!;
        var occupied = NFloat.One - EmptyLaneFactor(myCreeps, enemyCreeps);
        // The enemies are split by range and each part is measured for a swarm separately, so that
        // both kinds have their own weights. A mixed crowd is therefore judged as two smaller
        // groups, not as one large one.
        var melee = EnemySwarmCreepsFactor(NotRanged(enemyCreeps), aiSettings);
        var ranged = EnemySwarmCreepsFactor(Ranged(enemyCreeps), aiSettings);
        var notHigh = NFloat.One - EnemyHighDamageCreepFactor(enemyCreeps, aiSettings);
        return s.GeneralParam * (s.ProtectOtherUnitsParam1 + s.ProtectOtherUnitsParam2 * occupied)
            * (s.CounterSwarmOfMeeleUnitsParam1 + s.CounterSwarmOfMeeleUnitsParam2 * melee)
            * (s.CounterSwarmOfRangedUnitsParam1 + s.CounterSwarmOfRangedUnitsParam2 * ranged)
            * (s.EnemyHighDamageCreepParam1 + s.EnemyHighDamageCreepParam2 * notHigh);
    }
}

public static class SpawnUnitSkeletonsUtility
{
    /// <summary>
    /// Damage enters from both ends: high and extremely low enemy damage have separate terms, so
    /// each can raise the score without cancelling the other.
    /// </summary>
    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitSkeletons!;
        var clash = BattleOnLaneFactor(myCreeps, enemyCreeps);
        var noSplash = NFloat.One - EnemyHasRangedSplashDamageCreepFactor(enemyCreeps);
        var high = EnemyHighDamageCreepFactor(enemyCreeps, aiSettings);
        var low = EnemyExtremelyLowDamageCreepFactor(enemyCreeps, aiSettings);
        var noMelee = NFloat.One - EnemyHighDamageCreepFactor(NotRanged(enemyCreeps), aiSettings);
        return s.GeneralParam * (s.UnitsClashingParam1 + s.UnitsClashingParam2 * clash)
            * (s.EnemySplashParam1 + s.EnemySplashParam2 * noSplash)
            * (s.EnemyHighDamageCreepParam1 + s.EnemyHighDamageCreepParam2 * high)
            * (s.EnemyLowDamageCreepsParam1 + s.EnemyLowDamageCreepsParam2 * low)
            * (s.EnemyRangedUnitsParam1 + s.EnemyRangedUnitsParam2 * noMelee);
    }
}

public static class SpawnUnitSkeletonSwarmUtility
{
    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitSkeletonSwarm!;
        var high = EnemyHighDamageCreepFactor(enemyCreeps, aiSettings);
        var low = EnemyExtremelyLowDamageCreepFactor(enemyCreeps, aiSettings);
        var clash = BattleOnLaneFactor(myCreeps, enemyCreeps);
        // Holds the inverted measure in spite of its name: it falls as the measure of ranged
        // enemies with low damage rises.
        var ranged = NFloat.One - EnemyRangedLowDamageCreepFactor(enemyCreeps, aiSettings);
        // Uses the splash measure that is not limited to ranged units, unlike the skeletons' score
        // above.
        var noSplash = NFloat.One - EnemyHasSplashDamageCreepFactor(enemyCreeps);
        return s.GeneralParam * (s.CounterEnemyHighDamageCreepParam1 + s.CounterEnemyHighDamageCreepParam2 * high)
            * (s.CounterEnemyExtremelyLowDamageCreepParam1 + s.CounterEnemyExtremelyLowDamageCreepParam2 * low)
            * (s.SupportClashingUnitsParam1 + s.SupportClashingUnitsParam2 * clash)
            * (s.EnemyRangedUnitsDamageParam1 + s.EnemyRangedUnitsDamageParam2 * ranged)
            * (s.EnemySplashDamageParam1 + s.EnemySplashDamageParam2 * noSplash);
    }
}

public static class SpawnUnitStoneElementalUtility
{
    /// <summary>
    /// All three measures are inverted here. With a Param1 of 0.2 and a Param2 of 0.8, a measure of
    /// 0.25 becomes 0.75 and its term 0.2 + 0.8 * 0.75 = 0.8.
    /// </summary>
    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitStoneElemental!;
        var occupied = NFloat.One - EmptyLaneFactor(myCreeps, enemyCreeps);
        var notHigh = NFloat.One - EnemyHighDamageCreepFactor(enemyCreeps, aiSettings);
        var notSwarm = NFloat.One - EnemySwarmCreepsFactor(enemyCreeps, aiSettings);
        return s.GeneralParam * (s.EmptyLaneParam1 + s.EmptyLaneParam2 * occupied)
            * (s.EnemyHighDamageCreepParam1 + s.EnemyHighDamageCreepParam2 * notHigh)
            * (s.SwarmOfUnitsParam1 + s.SwarmOfUnitsParam2 * notSwarm);
    }
}

public static class SpawnUnitUndeadWarlordUtility
{
    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitUndeadWarlord!;
        var noSplash = NFloat.One - EnemyHasSplashDamageCreepFactor(enemyCreeps);
        return s.GeneralParam * (s.AlwaysParam1 + s.AlwaysParam2 * AlwaysFactor())
            * (s.EnemySplashDamageParam1 + s.EnemySplashDamageParam2 * noSplash);
    }

    /// <summary>
    /// Constant, so the term it feeds is simply AlwaysParam1 + AlwaysParam2, whatever the lane
    /// looks like. Only the splash term makes this card's score vary between lanes.
    /// </summary>
    public static NFloat AlwaysFactor() => NFloat.One;
}

public static class SpawnUnitWarriorUtility
{
    /// <summary>
    /// Both measures are used without inversion, so with positive Param2 values an empty lane and
    /// weak ranged enemies each raise the score.
    /// </summary>
    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitWarrior!;
        var empty = EmptyLaneFactor(myCreeps, enemyCreeps);
        var low = EnemyRangedLowDamageCreepFactor(enemyCreeps, aiSettings);
        return s.GeneralParam * (s.EmptyLaneParam1 + s.EmptyLaneParam2 * empty)
            * (s.EnemyRangedLowDamageCreepParam1 + s.EnemyRangedLowDamageCreepParam2 * low);
    }
}

public static class SpawnEngineShieldBearerUtility
{
    /// <summary>
    /// Reads the SpawnUnitShieldBearer block, although the class name says Engine. The terms are
    /// built like the first two of the stone elemental, without one for swarms.
    /// </summary>
    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitShieldBearer!;
        var occupied = NFloat.One - EmptyLaneFactor(myCreeps, enemyCreeps);
        var notHigh = NFloat.One - EnemyHighDamageCreepFactor(enemyCreeps, aiSettings);
        return s.GeneralParam * (s.EmptyLaneParam1 + s.EmptyLaneParam2 * occupied)
            * (s.EnemyHighDamageCreepParam1 + s.EnemyHighDamageCreepParam2 * notHigh);
    }
}
