/*
 * Scores unit cards by how well the new unit would fit the lane it is placed in. Each
 * CalculateScore gathers factors about the enemies, the clash under way and the place of the unit,
 * then multiplies brackets of the form Param1 + Param2 * factor. A factor written as NFloat.One
 * minus something turns a threat into its absence, so 1 means the threat isn't there. Unit stats
 * come from UnitTypeLookup and field sizes from CurrentBattle.Controller, so the ballista and
 * treant scores need a battle that is running. The settings block of the unit must be present.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

// Cards with a measure of their own for what stands in the lane.

public static class SpawnUnitBallistaUtility
{
    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, NFloat wizardXCoordinate,
        BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitBallista!;
        // The shared helpers measure how much of a tank the enemies have; the ballista wants the
        // opposite.
        var noTank = NFloat.One - EnemyTankCreepFactor(enemyCreeps, aiSettings);
        var shorter = EnemyCreepsAreAllRangeUnitsFactor(enemyCreeps);
        var place = DistanceFromClosestUnitFactor(enemyCreeps, distFromWizard, wizardXCoordinate);
        var clash = BattleOnLaneFactor(myCreeps, enemyCreeps);
        return s.GeneralParam * (s.EnemyTankCreepParam1 + s.EnemyTankCreepParam2 * noTank)
            * (s.CounterShorterRangeUnitsParam1 + s.CounterShorterRangeUnitsParam2 * shorter)
            * (s.DistFromBallistaParam1 + s.DistFromBallistaParam2 * place)
            * (s.UnitsClashingParam1 + s.UnitsClashingParam2 * clash);
    }

    /// <summary>The last unit of the list alone decides; recorded battles rely on it.</summary>
    public static NFloat EnemyCreepsAreAllRangeUnitsFactor(List<Creep> enemyCreeps)
    {
        // The reach to beat is read from the SiegeGoblin settings. An empty lane gives 0, and the
        // count is tested first because [^1] throws on an empty list.
        var reach = UnitTypeLookup.Settings(UnitType.SiegeGoblin)!.AttackRange;
        return enemyCreeps.Count > 0 && enemyCreeps[^1].IsRanged && enemyCreeps[^1].AttackRange < reach ? 1 : 0;
    }

    /// <summary>The gap between the new unit and the enemy nearest to the own wizard, in widths of the field.</summary>
    public static NFloat DistanceFromClosestUnitFactor(
        List<Creep> enemyCreeps, NFloat ballistaDistFromWizard, NFloat wizardXCoordinate)
    {
        // A middle value for an empty lane. The distance helper would return NFloat.MaxValue there
        // and the factor would be capped at 1.
        if (enemyCreeps.Count == 0)
            return NFloat.Half;
        var closest = TornadoSpellThink.NearestCreepDist(enemyCreeps, wizardXCoordinate);
        // Both distances are measured from the own wizard. With the nearest enemy 12 away, the new
        // unit 4 away and a field 16 wide, the result is 8 / 16 = 0.5.
        return MathNFloat.Min(NFloat.One, MathNFloat.Abs(closest - ballistaDistFromWizard) / CurrentBattle.Controller.Grid.Width);
    }
}

public static class SpawnUnitDruidUtility
{
    /// <summary>
    /// The heal factor when the enemies deal no damage, which also covers an empty lane.
    /// </summary>
    private static readonly NFloat Otherwise = 0.2f;

    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitDruid!;
        var heal = HealDamageFactor(enemyCreeps, aiSettings);
        var notSwarm = NFloat.One - EnemySwarmCreepsFactor(enemyCreeps, aiSettings);
        // A druid scores by the absence of swarms and hard hitters, so both factors are turned
        // round before they enter the product.
        var notHigh = NFloat.One - EnemyHighDamageCreepFactor(enemyCreeps, aiSettings);
        return s.GeneralParam * (s.HealDamageRatioParam1 + s.HealDamageRatioParam2 * heal)
            * (s.EnemyHighDamageCreepParam1 + s.EnemyHighDamageCreepParam2 * notHigh)
            * (s.SwarmOfUnitsParam1 + s.SwarmOfUnitsParam2 * notSwarm);
    }

    /// <summary>What a druid heals against what the enemies of the lane deal.</summary>
    public static NFloat HealDamageFactor(List<Creep> enemyCreeps, BrainMechanicsSettings aiSettings)
    {
        var heal = UnitTypeLookup.Settings(UnitType.Druid)!.MagicHeal;
        var damage = UtilThink.GetTotalDamage(enemyCreeps);
        // Healing 20 against damage 80 gives 0.25; from the point where the heal covers the damage
        // it stays at 1. The condition also avoids a division by zero.
        return damage > NFloat.Zero ? MathNFloat.Min(NFloat.One, heal / damage) : Otherwise;
    }
}

public static class SpawnUnitFireWitchUtility
{
    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, List<CreepGroup> enemyCreepGroups, NFloat distFromWizard,
        BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitFireWitch!;
        var clash = BattleOnLaneFactor(myCreeps, enemyCreeps);
        var swarm = IsSwarmOfEnemyUnitsOnLane(enemyCreepGroups);
        var noTank = NFloat.One - EnemyTankCreepFactor(enemyCreeps, aiSettings);
        return s.GeneralParam * (s.SupportClashingUnitsParam1 + s.SupportClashingUnitsParam2 * clash)
            * (s.IsSwarmOfEnemyUnitsOnLaneParam1 + s.IsSwarmOfEnemyUnitsOnLaneParam2 * swarm)
            * (s.EnemyCreepTankParam1 + s.EnemyCreepTankParam2 * noTank);
    }

    /// <summary>
    /// Groups are judged one by one, not added up: three groups of one unit give 0, a single group
    /// of two gives 1.
    /// </summary>
    public static NFloat IsSwarmOfEnemyUnitsOnLane(List<CreepGroup> enemyCreepGroups) =>
        enemyCreepGroups.Exists(static group => group.Creeps.Count >= 2) ? 1 : 0;
}

public static class SpawnUnitGoblinMarksmanUtility
{
    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, NFloat wizardXCoordinate,
        BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitGoblinMarksman!;
        var clash = BattleOnLaneFactor(myCreeps, enemyCreeps);
        var noTank = NFloat.One - EnemyTankCreepFactor(enemyCreeps, aiSettings);
        // Ranged enemies are filtered out first, so only hard hitters that must come close lower
        // this factor.
        var noMelee = NFloat.One - EnemyHighDamageCreepFactor(NotRanged(enemyCreeps), aiSettings);
        var fight = CounterLane(enemyCreeps, distFromWizard, wizardXCoordinate, aiSettings);
        return s.GeneralParam * (s.UnitsClashingParam1 + s.UnitsClashingParam2 * clash)
            * (s.EnemyTankParam1 + s.EnemyTankParam2 * noTank)
            * (s.EnemyHighMeleeDamageParam1 + s.EnemyHighMeleeDamageParam2 * noMelee)
            * (s.CounterShorterRangeUnitsParam1 + s.CounterShorterRangeUnitsParam2 * fight);
    }

    /// <summary>The estimate of a fight against a lone enemy.</summary>
    public static NFloat CounterLane(
        List<Creep> enemyCreeps, NFloat distFromWizard, NFloat wizardXCoordinate, BrainMechanicsSettings aiSettings)
    {
        // The duel estimate makes sense for exactly one enemy; an empty lane and a crowd both give
        // zero.
        if (enemyCreeps.Count != 1)
            return NFloat.Zero;
        // The inner Abs is the enemy's distance from the wizard, the outer one its gap to the new
        // unit. With the enemy at x 14, the wizard at 2 and the new unit 5 away from him, the gap
        // is 12 - 5 = 7.
        var gap = MathNFloat.Abs(MathNFloat.Abs(enemyCreeps[0].Position.x - wizardXCoordinate) - distFromWizard);
        return OnevsOne(UnitTypeLookup.Settings(UnitType.GoblinMarksman)!, enemyCreeps[0], gap, aiSettings);
    }
}

public static class SpawnUnitHellFiendUtility
{
    /// <summary>
    /// Replaces the mana value of the weakest unit when a skeleton is in the lane, before
    /// ManaRoiFactor divides it.
    /// </summary>
    private static readonly NFloat WorthOfSkeletons = 0.1f;

    public static NFloat CalculateScore(List<Creep> myCreeps, List<Creep> enemyCreeps, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitHellFiend!;
        // Turned round so that 1 stands for a lane with enemies in it.
        var occupied = NFloat.One - EmptyLaneFactor(enemyCreeps);
        var weakest = ManaCostOfWeakestUnitFactor(enemyCreeps, aiSettings);
        var tank = EnemyTankCreepFactor(enemyCreeps, aiSettings);
        var clash = BattleOnLaneFactor(myCreeps, enemyCreeps);
        return s.GeneralParam * (s.EmptyLaneParam1 + s.EmptyLaneParam2 * occupied)
            * (s.ManaOfWeakestUnitParam1 + s.ManaOfWeakestUnitParam2 * weakest) * (s.EnemyTankParam1 + s.EnemyTankParam2 * tank)
            * (s.AlreadyClashedUnitsParam1 + s.AlreadyClashedUnitsParam2 * clash);
    }

    /// <summary>The card of the enemy with the least maximum health; any skeleton makes it next to nothing.</summary>
    public static NFloat ManaCostOfWeakestUnitFactor(List<Creep> enemyCreeps, BrainMechanicsSettings aiSettings)
    {
        // Power stays zero when no enemy has a parent spell, so an empty lane gives zero as well.
        NFloat lowest = NFloat.MaxValue, power = NFloat.Zero;
        for (var i = 0; i < enemyCreeps.Count; i++)
        {
            var creep = enemyCreeps[i];
            // Units without a parent spell are passed over, and on equal maximum health the
            // earlier one stays. With maximum health 300 at power 5 and 120 at power 2, the second
            // is taken.
            if (creep.ParentSpell == null || creep.MaxHealth >= lowest)
                continue;
            power = UtilThink.CreepPowerLevel(creep);
            lowest = creep.MaxHealth;
        }
        // This must follow the loop, since it overrides the result. It also catches skeletons that
        // the loop passed over for want of a parent spell.
        if (enemyCreeps.Exists(static creep => creep.Type == UnitType.SkeletonSwordsman))
            power = WorthOfSkeletons;
        return MathNFloat.Min(NFloat.One, power / aiSettings.SpawnUnitHellFiend!.ManaRoiFactor);
    }
}

public static class SpawnUnitTreantUtility
{
    /// <summary>
    /// The attack of a group's first unit at which the swarm factor reaches 1.
    /// </summary>
    private const int HighDamage = 60;

    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, List<CreepGroup> enemyCreepGroups, NFloat distFromWizard,
        BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitTreant!;
        var ranged = NFloat.One - EnemyHighDamageCreepFactor(Ranged(enemyCreeps), aiSettings);
        var swarm = CounterLowDamageSwarmOfCreepsFactor(enemyCreepGroups);
        // Turned round: a place at the wizard gives 1, one at half the field's width or beyond
        // gives 0.
        var prolong = NFloat.One - ProlongLaneFactor(distFromWizard);
        return s.GeneralParam * (s.CounterLowDamageSwarmOfCreepsParam1 + s.CounterLowDamageSwarmOfCreepsParam2 * swarm)
            * (s.ProlongLaneParam1 + s.ProlongLaneParam2 * prolong)
            * (s.RangedUnitsDamageParam1 + s.RangedUnitsDamageParam2 * ranged);
    }

    /// <summary>By the weakest group of two or more. A group deals what its first unit deals.</summary>
    public static NFloat CounterLowDamageSwarmOfCreepsFactor(List<CreepGroup> enemyCreepGroups)
    {
        var weakest = NFloat.MaxValue;
        // Tells an absent swarm from a strong one. Without it, the untouched NFloat.MaxValue would
        // be capped to 1 instead of giving zero.
        var found = false;
        for (var i = 0; i < enemyCreepGroups.Count; i++)
        {
            if (enemyCreepGroups[i].Creeps.Count < 2)
                continue;
            weakest = MathNFloat.Min(enemyCreepGroups[i].Creeps[0].AttackDamage, weakest);
            found = true;
        }
        // A weakest group with attack 15 gives 15 / 60 = 0.25, and one with 90 is capped at 1.
        return found ? MathNFloat.Min(NFloat.One, weakest / HighDamage) : NFloat.Zero;
    }

    /// <summary>
    /// With a half width of 8, a distance of 2 gives 0.25. The cap holds it at 1 further out.
    /// </summary>
    public static NFloat ProlongLaneFactor(NFloat maxDistFromWizard) =>
        MathNFloat.Min(NFloat.One, maxDistFromWizard / CurrentBattle.Controller.Grid.HalfWidth);
}

public static class SpawnEngineWraithUtility
{
    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, NFloat wizardXCoordinate, CardInfo card,
        BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitWraith!;
        var clash = BattleOnLaneFactor(myCreeps, enemyCreeps);
        // The one factor here that looks at the splash of the first blow; the others describe the
        // lane as a whole.
        var roi = ManaRoiFactor(enemyCreeps, distFromWizard, wizardXCoordinate, card, aiSettings);
        var ranged = NFloat.One - EnemyRangedLowDamageCreepFactor(enemyCreeps, aiSettings);
        return s.GeneralParam * (s.ClashingUnitsParam1 + s.ClashingUnitsParam2 * clash)
            * (s.ExchangeParam1 + s.ExchangeParam2 * roi)
            * (s.EnemyRangedUnitsDamageParam1 + s.EnemyRangedUnitsDamageParam2 * ranged);
    }

    /// <summary>The mana of the units that the first blow would kill around the nearest enemy.</summary>
    public static NFloat ManaRoiFactor(
        List<Creep> enemyCreeps, NFloat distFromWizard, NFloat wizardXCoordinate, CardInfo card,
        BrainMechanicsSettings aiSettings)
    {
        // Null means that the lane has no enemies, so there is nothing to strike.
        if (Nearest(enemyCreeps, wizardXCoordinate) is not { } nearest)
            return NFloat.Zero;
        // The radius comes from the Wraith's attack settings, which must exist for this unit type.
        NFloat radius = UnitTypeLookup.Settings(UnitType.Wraith)!.AttackSettings!.SplashDamageRadius;
        var hit = UtilThink.FindAllCreepsInRadius(enemyCreeps, radius, nearest);
        var value = NFloat.Zero;
        for (var i = 0; i < hit.Count; i++)
        {
            // The mana is read from the parent spell, so a unit without one adds nothing even if
            // it would die.
            if (hit[i].CurrentHealth < card.PrimaryAbsoluteDamage && hit[i].ParentSpell is { } spell)
                value += spell.Settings!.ManaCost;
        }

        // Kills worth 6 mana with a ManaRoiFactor of 8 give 0.75.
        return MathNFloat.Min(NFloat.One, value / aiSettings.SpawnUnitWraith!.ManaRoiFactor);
    }

    /// <summary>
    /// Goes by distance along x alone and returns null for an empty list. On a tie the unit that
    /// comes first in the list wins.
    /// </summary>
    private static Creep? Nearest(List<Creep> creeps, NFloat x)
    {
        Creep? nearest = null;
        var best = NFloat.MaxValue;
        for (var i = 0; i < creeps.Count; i++)
        {
            var distance = MathNFloat.Abs(creeps[i].Position.x - x);
            if (distance >= best)
                continue;
            best = distance;
            nearest = creeps[i];
        }
        return nearest;
    }
}
