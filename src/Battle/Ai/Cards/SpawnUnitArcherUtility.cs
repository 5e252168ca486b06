/*
 * Scores placing this unit in a lane as the product of five weighted terms. An empty lane and a
 * battle in progress speak for it. Enemy ranged splash, tanks and strong melee units speak against
 * it, so their factors are turned round with 1 - factor.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

public static class SpawnUnitArcherUtility
{
    [Weighs(SpellType.SpawnUnit_Archer)]
    internal static NFloat CalculateScore(CardInLane at) => CalculateScore(at.Own, at.Enemy, at.Reach, at.Settings);

    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitArcher!;
        var empty = EmptyLaneFactor(myCreeps, enemyCreeps);
        var clash = BattleOnLaneFactor(myCreeps, enemyCreeps);
        var noSplash = NFloat.One - EnemyHasRangedSplashDamageCreepFactor(enemyCreeps);
        var noTank = NFloat.One - EnemyTankCreepFactor(enemyCreeps, aiSettings);
        // Ranged enemies are filtered out first, so high damage dealt from a distance does not
        // lower this term.
        var noMelee = NFloat.One - EnemyHighDamageCreepFactor(NotRanged(enemyCreeps), aiSettings);
        return s.GeneralParam * (s.EmptyLaneParam1 + s.EmptyLaneParam2 * empty)
            * (s.UnitsClashingParam1 + s.UnitsClashingParam2 * clash)
            * (s.EnemySplashParam1 + s.EnemySplashParam2 * noSplash) * (s.EnemyTankParam1 + s.EnemyTankParam2 * noTank)
            * (s.EnemyHighMeleeDamageParam1 + s.EnemyHighMeleeDamageParam2 * noMelee);
    }
}

public partial class SpawnUnitArcherBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    /// <summary>
    /// An empty lane shifts the score only between 0.9 and 1, while the battle and splash terms can
    /// each cut it to a tenth. Change the weights with that ranking in mind.
    /// </summary>
    public NFloat EmptyLaneParam1 = 0.9f, EmptyLaneParam2 = 0.1f;
    public NFloat UnitsClashingParam1 = 0.1f, UnitsClashingParam2 = 0.9f;
    public NFloat EnemySplashParam1 = 0.1f, EnemySplashParam2 = 0.9f;
    public NFloat EnemyTankParam1 = 0.4f, EnemyTankParam2 = 0.6f;
    public NFloat EnemyHighMeleeDamageParam1 = 0.4f, EnemyHighMeleeDamageParam2 = 0.6f;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 9)] public SpawnUnitArcherBrainSettings? SpawnUnitArcher;
}
