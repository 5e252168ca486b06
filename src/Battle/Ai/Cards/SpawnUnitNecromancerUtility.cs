namespace Gloamcraft.Battle;

public static class SpawnUnitNecromancerUtility
{
    private const int StrongCard = 5;

    [Weighs(SpellType.SpawnUnit_Necromancer)]
    internal static NFloat CalculateScore(CardInLane at) =>
        CalculateScore(at.Own, at.Enemy, at.AllEnemy, at.Card.LevelInfo, at.Settings);

    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, List<Creep> allEnemyCreeps, LevelInfo cardLevel,
        BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitNecromancer!;
        var gain = s.BaseDamageGainUtilityFactor + s.PerLevelDamageGainUtilityFactor * cardLevel.Level;
        var enemyLoss = TurnIntoSkeletonUtility(enemyCreeps, s.DamageToHealthFactor);
        var ownLoss = TurnIntoSkeletonUtility(myCreeps, s.DamageToHealthFactor);
        var turn = MathNFloat.Min(NFloat.One, MathNFloat.Max(enemyLoss - ownLoss, NFloat.Zero) / (gain * 10));
        NFloat occupied = enemyCreeps.Count > 0 ? 1 : 0;
        NFloat target = enemyCreeps.Count > 0 && IsOneStrongTarget(myCreeps, enemyCreeps, s.DamageToHealthFactor) ? 1 : 0;
        return s.GeneralParam * (s.HigherStatsSwarmParam1 + s.HigherStatsSwarmParam2 * turn)
            * (s.EmptyLaneParam1 + s.EmptyLaneParam2 * occupied)
            * (s.MinDiffDamageHealthParam1 + s.MinDiffDamageHealthParam2 * target);
    }

    /// <summary>
    /// The attack and health that the units would lose if each became a skeleton of its level. Units that would gain count
    /// negatively.
    /// </summary>
    public static NFloat TurnIntoSkeletonUtility(List<Creep> creeps, NFloat damageToHealthFactor)
    {
        var sum = NFloat.Zero;
        for (var i = 0; i < creeps.Count; i++)
        {
            var creep = creeps[i];
            var skeleton = UnitTypeLookup.Settings(UnitType.SkeletonSwordsman)!;
            var attackLoss = (creep.AttackDamage - skeleton.AttackFor(creep.LevelInfo)) * damageToHealthFactor;
            // The maximum health is taken without sub-levels.
            sum += attackLoss + (creep.CurrentHealth - skeleton.MaxHealthFor(new LevelInfo(creep.Level)));
        }
        return sum;
    }

    public static int GetHighManaCostCreepCount(List<Creep> creeps, NFloat manaLimit) =>
        creeps.FindAll(creep => UtilThink.CreepPowerLevel(creep) >= manaLimit).Count;

    public static int GetNonSkeletonsCreepCount(List<Creep> creeps) =>
        creeps.FindAll(static creep => creep.Type != UnitType.SkeletonSwordsman).Count;

    // True when the enemy is stronger in this lane by at least a Hell Fiend, has an expensive unit there, and has at most
    // one unit near the left end of the field.
    private static bool IsOneStrongTarget(List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat damageToHealth)
    {
        var ahead = UtilThink.HealthDamageFactor(enemyCreeps, damageToHealth)
            - UtilThink.HealthDamageFactor(myCreeps, damageToHealth);
        var top = enemyCreeps[0];
        for (var i = 1; i < enemyCreeps.Count; i++)
        {
            if (enemyCreeps[i].Level > top.Level)
                top = enemyCreeps[i];
        }

        var fiend = UnitTypeLookup.Settings(UnitType.HellFiend)!;
        var fiendPower = fiend.AttackFor(top.LevelInfo) * damageToHealth + fiend.MaxHealthFor(top.LevelInfo);
        // The range is compared with the x coordinate and not with a distance, so the two sides play differently. Recorded
        // battles depend on this.
        var reach = UnitTypeLookup.Settings(UnitType.Necromancer)!.AttackRange
            * SettingsProvider.DefaultProvider.GeneralBattleSettings!.RangedAttackMultiplier;
        return enemyCreeps.FindAll(creep => creep.Position.x < reach).Count <= 1 && ahead >= fiendPower
            && GetHighManaCostCreepCount(enemyCreeps, StrongCard) > 0;
    }
}

public partial class SpawnUnitNecromancerBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat HigherStatsSwarmParam1 = 0.1f, HigherStatsSwarmParam2 = 0.9f;
    public NFloat HigherManaCreepParam1 = 0.1f, HigherManaCreepParam2 = 0.9f;
    public NFloat EmptyLaneParam1 = 0, EmptyLaneParam2 = 1;
    public NFloat MinDiffDamageHealthParam1 = 0, MinDiffDamageHealthParam2 = 1;
    public NFloat ManaLimitFactor = 8;
    public NFloat BaseDamageGainUtilityFactor = 650;
    public NFloat PerLevelDamageGainUtilityFactor = 140;
    public NFloat DamageToHealthFactor = 1.5f;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 36)] public SpawnUnitNecromancerBrainSettings? SpawnUnitNecromancer;
}
