/*
 * Rates playing the Skeletons card in one lane. The factors for a clash, ranged splash damage,
 * high damage, extremely low damage and hard-hitting melee enemies are computed first, then
 * weighted and multiplied. The splash and melee factors are inverted because those enemies count
 * against the card.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

public static class SpawnUnitSkeletonsUtility
{
    [Weighs(SpellType.SpawnUnit_Skeleton)]
    internal static NFloat CalculateScore(CardInLane at) => CalculateScore(at.Own, at.Enemy, at.Reach, at.Settings);

    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitSkeletons!;
        var clash = BattleOnLaneFactor(myCreeps, enemyCreeps);
        // Only ranged splash damage counts here, so a melee unit with splash damage does not lower
        // this term.
        var noSplash = NFloat.One - EnemyHasRangedSplashDamageCreepFactor(enemyCreeps);
        var high = EnemyHighDamageCreepFactor(enemyCreeps, aiSettings);
        var low = EnemyExtremelyLowDamageCreepFactor(enemyCreeps, aiSettings);
        // This works against the high factor above, which looks at all enemies. If a melee enemy
        // sets both underlying factors to 1, the default terms give 1 * 0.1 = 0.1, while a ranged
        // one that sets only high keeps the full 1.
        var noMelee = NFloat.One - EnemyHighDamageCreepFactor(NotRanged(enemyCreeps), aiSettings);
        return s.GeneralParam * (s.UnitsClashingParam1 + s.UnitsClashingParam2 * clash)
            * (s.EnemySplashParam1 + s.EnemySplashParam2 * noSplash)
            * (s.EnemyHighDamageCreepParam1 + s.EnemyHighDamageCreepParam2 * high)
            * (s.EnemyLowDamageCreepsParam1 + s.EnemyLowDamageCreepsParam2 * low)
            * (s.EnemyRangedUnitsParam1 + s.EnemyRangedUnitsParam2 * noMelee);
    }
}

public partial class SpawnUnitSkeletonsBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat EnemySplashParam1 = 0.2f, EnemySplashParam2 = 0.8f;
    public NFloat UnitsClashingParam1 = 0.8f, UnitsClashingParam2 = 0.2f;
    public NFloat EnemyHighDamageCreepParam1 = 0.2f, EnemyHighDamageCreepParam2 = 0.8f;
    public NFloat EnemyLowDamageCreepsParam1 = 0.1f, EnemyLowDamageCreepsParam2 = 0.9f;
    public NFloat EnemyRangedUnitsParam1 = 0.1f, EnemyRangedUnitsParam2 = 0.9f;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 15)] public SpawnUnitSkeletonsBrainSettings? SpawnUnitSkeletons;
}
