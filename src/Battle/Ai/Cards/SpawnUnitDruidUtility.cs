/*
 * Scores placing this unit in a lane by how well its healing keeps up with the enemies' damage,
 * which HealDamageFactor works out. A swarm or high-damage enemies lower the score further.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

public static class SpawnUnitDruidUtility
{
    /// <summary>
    /// The heal factor for a lane whose enemies deal no damage, including a lane without enemies.
    /// It keeps such a lane possible but unattractive.
    /// </summary>
    private static readonly NFloat Otherwise = 0.2f;

    [Weighs(SpellType.SpawnUnit_Druid)]
    internal static NFloat CalculateScore(CardInLane at) => CalculateScore(at.Own, at.Enemy, at.Reach, at.Settings);

    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitDruid!;
        var heal = HealDamageFactor(enemyCreeps, aiSettings);
        var notSwarm = NFloat.One - EnemySwarmCreepsFactor(enemyCreeps, aiSettings);
        var notHigh = NFloat.One - EnemyHighDamageCreepFactor(enemyCreeps, aiSettings);
        return s.GeneralParam * (s.HealDamageRatioParam1 + s.HealDamageRatioParam2 * heal)
            * (s.EnemyHighDamageCreepParam1 + s.EnemyHighDamageCreepParam2 * notHigh)
            * (s.SwarmOfUnitsParam1 + s.SwarmOfUnitsParam2 * notSwarm);
    }

    /// <summary>Compares the healing of a druid with the damage of the enemies in the lane.</summary>
    public static NFloat HealDamageFactor(List<Creep> enemyCreeps, BrainMechanicsSettings aiSettings)
    {
        var heal = UnitTypeLookup.Settings(UnitType.Druid)!.MagicHeal;
        var damage = UtilThink.GetTotalDamage(enemyCreeps);
        // The test also avoids dividing by 0. Healing of 50 against damage of 50 or less gives the
        // full 1, so a damaged but manageable lane beats one without any threat.
        return damage > NFloat.Zero ? MathNFloat.Min(NFloat.One, heal / damage) : Otherwise;
    }
}

public partial class SpawnUnitDruidBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat SwarmOfUnitsParam1 = 0.3f, SwarmOfUnitsParam2 = 0.7f;
    public NFloat EnemyHighDamageCreepParam1 = 0.3f, EnemyHighDamageCreepParam2 = 0.7f;
    /// <summary>
    /// With Param1 at 0 the score scales directly with the heal factor. A lane without damage
    /// therefore reaches 0.2 at most, if the other factors stay within 0 to 1.
    /// </summary>
    public NFloat HealDamageRatioParam1 = 0, HealDamageRatioParam2 = 1;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 21)] public SpawnUnitDruidBrainSettings? SpawnUnitDruid;
}
