/*
 * Scores placing this unit in a lane, preferring lanes that are not empty and whose enemies do not
 * have high damage. Both factors are turned round with 1 - factor before they are weighted and
 * multiplied.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

public static class SpawnEngineShieldBearerUtility
{
    [Weighs(SpellType.SpawnUnit_ShieldBearer)]
    internal static NFloat CalculateScore(CardInLane at) => CalculateScore(at.Own, at.Enemy, at.Reach, at.Settings);

    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitShieldBearer!;
        var occupied = NFloat.One - EmptyLaneFactor(myCreeps, enemyCreeps);
        var notHigh = NFloat.One - EnemyHighDamageCreepFactor(enemyCreeps, aiSettings);
        // The Param1 values keep the score above 0. With both turned factors at 0 the defaults
        // still give 0.1 * 0.2 = 0.02, so a bad lane ranks low but is not ruled out.
        return s.GeneralParam * (s.EmptyLaneParam1 + s.EmptyLaneParam2 * occupied)
            * (s.EnemyHighDamageCreepParam1 + s.EnemyHighDamageCreepParam2 * notHigh);
    }
}

public partial class SpawnUnitShieldBearerBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat EmptyLaneParam1 = 0.1f, EmptyLaneParam2 = 0.9f;
    public NFloat EnemyHighDamageCreepParam1 = 0.2f, EnemyHighDamageCreepParam2 = 0.8f;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 17)] public SpawnUnitShieldBearerBrainSettings? SpawnUnitShieldBearer;
}
