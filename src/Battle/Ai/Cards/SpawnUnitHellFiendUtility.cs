/*
 * Rates playing the Hell Fiend in one lane. The score is a product of weighted terms for an
 * occupied lane, the worth of the enemy's weakest unit, an enemy tank and a clash. The worth comes
 * from a scan of the enemy list in ManaCostOfWeakestUnitFactor, which scales it by a divisor from
 * the same settings block.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

public static class SpawnUnitHellFiendUtility
{
    private static readonly NFloat WorthOfSkeletons = 0.1f;

    [Weighs(SpellType.SpawnUnit_HellFiend)]
    internal static NFloat CalculateScore(CardInLane at) => CalculateScore(at.Own, at.Enemy, at.Settings);

    public static NFloat CalculateScore(List<Creep> myCreeps, List<Creep> enemyCreeps, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitHellFiend!;
        var occupied = NFloat.One - EmptyLaneFactor(enemyCreeps);
        var weakest = ManaCostOfWeakestUnitFactor(enemyCreeps, aiSettings);
        var tank = EnemyTankCreepFactor(enemyCreeps, aiSettings);
        var clash = BattleOnLaneFactor(myCreeps, enemyCreeps);
        return s.GeneralParam * (s.EmptyLaneParam1 + s.EmptyLaneParam2 * occupied)
            * (s.ManaOfWeakestUnitParam1 + s.ManaOfWeakestUnitParam2 * weakest) * (s.EnemyTankParam1 + s.EnemyTankParam2 * tank)
            * (s.AlreadyClashedUnitsParam1 + s.AlreadyClashedUnitsParam2 * clash);
    }

    /// <summary>
    /// The mana value of the enemy with the lowest maximum health. A skeleton in the lane reduces the result to almost 0.
    /// </summary>
    public static NFloat ManaCostOfWeakestUnitFactor(List<Creep> enemyCreeps, BrainMechanicsSettings aiSettings)
    {
        // Starting at the largest value lets the first creep with a parent spell be taken. If no
        // creep has one, power stays 0 and so does the factor, unless a skeleton is present.
        NFloat lowest = NFloat.MaxValue, power = NFloat.Zero;
        for (var i = 0; i < enemyCreeps.Count; i++)
        {
            var creep = enemyCreeps[i];
            // The comparison uses maximum health, so wounds do not change the choice. On equal
            // health the earlier creep in the list is kept.
            if (creep.ParentSpell == null || creep.MaxHealth >= lowest)
                continue;
            power = UtilThink.CreepPowerLevel(creep);
            lowest = creep.MaxHealth;
        }
        // This runs after the scan so that it overrides the pick, even when another unit has less
        // health or the skeleton has no parent spell.
        if (enemyCreeps.Exists(static creep => creep.Type == UnitType.SkeletonSwordsman))
            power = WorthOfSkeletons;
        // With the default divisor of 5, a power of 3 gives 0.6, 5 or more gives 1, and a skeleton
        // gives 0.1 / 5 = 0.02.
        return MathNFloat.Min(NFloat.One, power / aiSettings.SpawnUnitHellFiend!.ManaRoiFactor);
    }
}

public partial class SpawnUnitHellFiendBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    /// <summary>
    /// A zero base makes this term a veto: when the occupied factor is 0, the whole score is 0. The
    /// next pair works the same way.
    /// </summary>
    public NFloat EmptyLaneParam1 = 0, EmptyLaneParam2 = 1;
    public NFloat ManaOfWeakestUnitParam1 = 0, ManaOfWeakestUnitParam2 = 1;
    public NFloat EnemyTankParam1 = 0.4f, EnemyTankParam2 = 0.6f;
    public NFloat AlreadyClashedUnitsParam1 = 0.8f, AlreadyClashedUnitsParam2 = 0.2f;
    public NFloat ManaRoiFactor = 5;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 11)] public SpawnUnitHellFiendBrainSettings? SpawnUnitHellFiend;
}
