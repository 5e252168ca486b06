/*
 * Scores units whose value depends on the wider battle as much as on the lane itself. Orvessa is
 * weighed by the units she can draw from other lanes, the vampire by how strong and how near his
 * prey is, and the necromancer by what both sides would lose as skeletons. Each CalculateScore
 * turns such comparisons into factors and multiplies brackets of the form Param1 + Param2 *
 * factor. Attack and health are added up through a DamageToHealthFactor from the settings, whose
 * block must be present.
 */
namespace Gloamcraft.Battle;

// Legendary units, whose moment is worth waiting for.

public static class SpawnUnitOrvessaUtility
{
    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, List<Creep> myCreepsOtherLanes, List<Creep> enemyCreepsOtherLanes,
        NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitOrvessa!;
        var reinforce =
            ReinforceLaneFactor(myCreeps, enemyCreeps, myCreepsOtherLanes, enemyCreepsOtherLanes, distFromWizard, aiSettings);
        var pressure =
            PressureFactor(myCreeps, enemyCreeps, myCreepsOtherLanes, enemyCreepsOtherLanes, distFromWizard, aiSettings);
        return s.GeneralParam * (s.ReinforceLaneParam1 + s.ReinforceLaneParam2 * reinforce)
            * (s.AttackLaneParam1 + s.AttackLaneParam2 * pressure);
    }

    /// <summary>Orvessa calls the units of the other lanes: this lane's share of the enemy's damage.</summary>
    public static NFloat ReinforceLaneFactor(
        List<Creep> myCreeps, List<Creep> enemyCreeps, List<Creep> myCreepsOtherLanes, List<Creep> enemyCreepsOtherLanes,
        NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        // With no own units in other lanes there is nobody to call, so the factor is zero whatever
        // the enemy does.
        if (myCreepsOtherLanes.Count == 0)
            return NFloat.Zero;
        var here = UtilThink.GetTotalDamage(enemyCreeps);
        var elsewhere = UtilThink.GetTotalDamage(enemyCreepsOtherLanes);
        // The 1 keeps the divisor above zero when no enemy deals damage. Damage 60 here and 39
        // elsewhere gives 60 / 100 = 0.6, and a ReinforceLaneRatio of 0.8 lifts it to 0.75.
        return MathNFloat.Min(NFloat.One, here / (here + elsewhere + 1) / aiSettings.SpawnUnitOrvessa!.ReinforceLaneRatio);
    }

    public static NFloat PressureFactor(
        List<Creep> myCreeps, List<Creep> enemyCreeps, List<Creep> myCreepsOtherLanes, List<Creep> enemyCreepsOtherLanes,
        NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        if (myCreepsOtherLanes.Count == 0)
            return NFloat.Zero;
        var enemy = UtilThink.GetTotalDamage(enemyCreeps);
        // Own damage from all lanes counts, as the units elsewhere would join, but only this
        // lane's enemies stand against it.
        var mine = UtilThink.GetTotalDamage(myCreeps) + UtilThink.GetTotalDamage(myCreepsOtherLanes);
        // Must come before the division, which would otherwise be by zero.
        if (enemy == NFloat.Zero)
            enemy = NFloat.One;
        // Full pressure takes three times the enemy's damage: 90 against 60 gives 90 / 180 = 0.5.
        return MathNFloat.Min(NFloat.One, mine / (3 * enemy));
    }
}

public static class SpawnUnitVampirUtility
{
    public static NFloat CalculateScore(
        List<Creep> enemyCreeps, WizardCreep myWizard, NFloat halfLane, NFloat maxDist, List<Creep> allEnemyCreeps,
        BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitVampire!;
        var wizardX = myWizard.Position.x;
        // One enemy closer to the wizard than maxDist + halfLane is enough.
        NFloat inRange = enemyCreeps.Exists(creep => maxDist + halfLane > MathNFloat.Abs(creep.Position.x - wizardX)) ? 1 : 0;
        // Compares the lane's strongest enemy with the strongest anywhere. The share stays at 1 or
        // below as long as allEnemyCreeps includes the enemies of this lane.
        var share = allEnemyCreeps.Count == 0 ? NFloat.Zero
            : HighestPowerWithinCreeps(enemyCreeps, s.DamageToHealthFactor) / HighestPowerWithinCreeps(
                allEnemyCreeps, s.DamageToHealthFactor);
        // An empty lane makes Closest return 1, so nearness is then zero.
        var near = NFloat.One - Closest(enemyCreeps, maxDist, halfLane);
        return s.GeneralParam * (s.InRangeParam1 + s.InRangeParam2 * inRange)
            * (s.EnemyPositionParam1 + s.EnemyPositionParam2 * near)
            * (s.HighestPowerCreepParam1 + s.HighestPowerCreepParam2 * share);
    }

    public static NFloat HighestPowerWithinCreeps(List<Creep> creeps, NFloat damageToHealthFactor)
    {
        var best = NFloat.Zero;
        // Health 100 and attack 20 with a factor of 2 make 140. An empty list leaves zero.
        for (var i = 0; i < creeps.Count; i++)
            best = MathNFloat.Max(creeps[i].CurrentHealth + creeps[i].AttackDamage * damageToHealthFactor, best);
        return best;
    }

    // The distance is compared with the bare coordinate of the unit, so the two sides play differently.
    // Recorded battles rely on it.
    private static NFloat Closest(List<Creep> enemyCreeps, NFloat maxDist, NFloat halfLane)
    {
        var closest = NFloat.One;
        for (var i = 0; i < enemyCreeps.Count; i++)
        {
            // With maxDist 6, halfLane 8 and a unit at x 10 this is 4 / 8 = 0.5; the smallest
            // value in the lane wins.
            closest = MathNFloat.Min(
                MathNFloat.Min(NFloat.One, MathNFloat.Abs(maxDist - enemyCreeps[i].Position.x) / halfLane), closest);
        }

        return closest;
    }
}

public static class SpawnUnitNecromancerUtility
{
    /// <summary>
    /// The power from which a unit counts as dear; a unit of exactly this power qualifies.
    /// </summary>
    private const int StrongCard = 5;

    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, List<Creep> allEnemyCreeps, LevelInfo cardLevel,
        BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitNecromancer!;
        // The divisor for the conversion below grows with the card's level, so at a higher level
        // the same net loss yields a smaller factor.
        var gain = s.BaseDamageGainUtilityFactor + s.PerLevelDamageGainUtilityFactor * cardLevel.Level;
        var enemyLoss = TurnIntoSkeletonUtility(enemyCreeps, s.DamageToHealthFactor);
        var ownLoss = TurnIntoSkeletonUtility(myCreeps, s.DamageToHealthFactor);
        // Own losses are taken off, and a net loss on our side is cut to zero. Enemy loss 300, own
        // loss 100 and a gain of 40 give 200 / 400 = 0.5.
        var turn = MathNFloat.Min(NFloat.One, MathNFloat.Max(enemyLoss - ownLoss, NFloat.Zero) / (gain * 10));
        NFloat occupied = enemyCreeps.Count > 0 ? 1 : 0;
        // The count is tested first because IsOneStrongTarget reads the first enemy without a
        // check.
        NFloat target = enemyCreeps.Count > 0 && IsOneStrongTarget(myCreeps, enemyCreeps, s.DamageToHealthFactor) ? 1 : 0;
        return s.GeneralParam * (s.HigherStatsSwarmParam1 + s.HigherStatsSwarmParam2 * turn)
            * (s.EmptyLaneParam1 + s.EmptyLaneParam2 * occupied)
            * (s.MinDiffDamageHealthParam1 + s.MinDiffDamageHealthParam2 * target);
    }

    /// <summary>What the units would lose if each became a skeleton of its level; less than 0 for those who would gain.</summary>
    public static NFloat TurnIntoSkeletonUtility(List<Creep> creeps, NFloat damageToHealthFactor)
    {
        var sum = NFloat.Zero;
        for (var i = 0; i < creeps.Count; i++)
        {
            var creep = creeps[i];
            var skeleton = UnitTypeLookup.Settings(UnitType.SkeletonSwordsman)!;
            // With a factor of 2, attack 30 against a skeleton's 10 is a loss of 40; health 100
            // against 60 adds another 40.
            var attackLoss = (creep.AttackDamage - skeleton.AttackFor(creep.LevelInfo)) * damageToHealthFactor;
            // Health is measured against the plain level.
            sum += attackLoss + (creep.CurrentHealth - skeleton.MaxHealthFor(new LevelInfo(creep.Level)));
        }
        return sum;
    }

    public static int GetHighManaCostCreepCount(List<Creep> creeps, NFloat manaLimit) =>
        creeps.FindAll(creep => UtilThink.CreepPowerLevel(creep) >= manaLimit).Count;

    public static int GetNonSkeletonsCreepCount(List<Creep> creeps) =>
        creeps.FindAll(static creep => creep.Type != UnitType.SkeletonSwordsman).Count;

    // A lane that is ahead of ours by more than a hell fiend, with a dear unit, and not crowded.
    private static bool IsOneStrongTarget(List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat damageToHealth)
    {
        var ahead = UtilThink.HealthDamageFactor(enemyCreeps, damageToHealth)
            - UtilThink.HealthDamageFactor(myCreeps, damageToHealth);
        // Finds the enemy of the highest level, the earlier one on a tie. Its level is the one at
        // which the hell fiend is measured.
        var top = enemyCreeps[0];
        for (var i = 1; i < enemyCreeps.Count; i++)
        {
            if (enemyCreeps[i].Level > top.Level)
                top = enemyCreeps[i];
        }

        var fiend = UnitTypeLookup.Settings(UnitType.HellFiend)!;
        var fiendPower = fiend.AttackFor(top.LevelInfo) * damageToHealth + fiend.MaxHealthFor(top.LevelInfo);
        // The reach is compared with the bare coordinate, so the two sides play differently. Recorded battles rely on it.
        var reach = UnitTypeLookup.Settings(UnitType.Necromancer)!.AttackRange
            * SettingsProvider.DefaultProvider.GeneralBattleSettings!.RangedAttackMultiplier;
        // At most one enemy may stand below the reach, and a lead equal to the fiend's power is
        // enough. With a factor of 2, a fiend of attack 50 and health 200 asks for a lead of 300.
        return enemyCreeps.FindAll(creep => creep.Position.x < reach).Count <= 1 && ahead >= fiendPower
            && GetHighManaCostCreepCount(enemyCreeps, StrongCard) > 0;
    }
}
