/*
 * Scores the SpawnUnit_UndeadWarlord card, which loses value only when the lane holds an enemy
 * with splash damage. With the default settings the score is 1 without such an enemy and 0.4 with
 * one.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

public static class SpawnUnitUndeadWarlordUtility
{
    [Weighs(SpellType.SpawnUnit_UndeadWarlord)]
    internal static NFloat CalculateScore(CardInLane at) => CalculateScore(at.Own, at.Enemy, at.Reach, at.Settings);

    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitUndeadWarlord!;
        // A single splash unit is enough, and more of them change nothing. The check reads the
        // attack settings of the enemies, so these must be present.
        var noSplash = NFloat.One - EnemyHasSplashDamageCreepFactor(enemyCreeps);
        return s.GeneralParam * (s.AlwaysParam1 + s.AlwaysParam2 * AlwaysFactor())
            * (s.EnemySplashDamageParam1 + s.EnemySplashDamageParam2 * noSplash);
    }

    public static NFloat AlwaysFactor() => NFloat.One;
}

public partial class SpawnUnitUndeadWarlordBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    /// <summary>
    /// AlwaysFactor is fixed at 1, so only the sum of these two matters.
    /// </summary>
    public NFloat AlwaysParam1 = 0, AlwaysParam2 = 1;
    public NFloat EnemySplashDamageParam1 = 0.4f, EnemySplashDamageParam2 = 0.6f;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 27)] public SpawnUnitUndeadWarlordBrainSettings? SpawnUnitUndeadWarlord;
}
