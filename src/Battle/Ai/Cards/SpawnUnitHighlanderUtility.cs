/*
 * Rates playing the Highlander in one lane by comparing that lane with the whole field. Enemies
 * are counted as low or high damage around one limit, DamageFactor, once for all lanes and once
 * for this lane. Two terms come from these counts, and a third asks whether the lane's strongest
 * enemy stays below the same limit.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

public static class SpawnUnitHighlanderUtility
{
    [Weighs(SpellType.SpawnUnit_Highlander)]
    internal static NFloat CalculateScore(CardInLane at) => CalculateScore(at.Enemy, at.AllEnemy, at.Settings);

    public static NFloat CalculateScore(List<Creep> enemyCreeps, List<Creep> allEnemyCreeps, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitHighlander!;
        var lowAll = LowDamageCreepCount(allEnemyCreeps, s.DamageFactor);
        var highAll = HighDamageCreepCount(allEnemyCreeps, s.DamageFactor);
        // These are integer divisions, so each result is 0 or 1.
        NFloat highElsewhere = highAll == 0 ? 1 : 1 - HighDamageCreepCount(enemyCreeps, s.DamageFactor) / highAll;
        // With three low-damage enemies on the field, one of them here gives 1 - 1 / 3 = 1, and
        // all three here give 1 - 3 / 3 = 0. The zero checks avoid a division by zero.
        NFloat lowElsewhere = lowAll == 0 ? 0 : 1 - LowDamageCreepCount(enemyCreeps, s.DamageFactor) / lowAll;
        var belowLimit = EnemyWithHighestDamageLowerThanLimit(enemyCreeps, s.DamageFactor);
        return s.GeneralParam * (s.LowDamageParam1 + s.LowDamageParam2 * lowElsewhere)
            * (s.HighDamageParam1 + s.HighDamageParam2 * highElsewhere)
            * (s.HighestDamageLowLimitDamageParam1 + s.HighestDamageLowLimitDamageParam2 * belowLimit);
    }
}

public partial class SpawnUnitHighlanderBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat LowDamageParam1 = 0.4f, LowDamageParam2 = 0.6f;
    public NFloat HighDamageParam1 = 0.4f, HighDamageParam2 = 0.6f;
    public NFloat HighestDamageLowLimitDamageParam1 = 0.2f, HighestDamageLowLimitDamageParam2 = 0.8f;
    /// <summary>
    /// All the damage checks of this card share this limit, so changing it shifts every term at
    /// once.
    /// </summary>
    public NFloat DamageFactor = 500;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 41)] public SpawnUnitHighlanderBrainSettings? SpawnUnitHighlander;
}
