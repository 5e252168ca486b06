namespace Gloamcraft.Battle;

// These queries pass lanes to the nodes after them through a shared list. Some replace the contents of the list, some filter
// what an earlier query found, and some only test it.

/// <summary>
/// Finds the lanes where the enemy's units are worth at least twice the bot's own. A lane without any units counts too.
/// </summary>
public class GetLanesWhereOpponentHasSomethingAndYouNothing(List<Lane> targetLanes) : WizardBehaviour
{
    protected override Status Update()
    {
        var opposite = CreepOwnerUtil.GetOpposite(Side);
        targetLanes.Clear();
        foreach (var lane in Lanes)
        {
            var enemy = UtilThink.CreepGroupsPowerLevel(lane.GetCreepGroups(opposite)!);
            var own = UtilThink.CreepGroupsPowerLevel(lane.GetCreepGroups(Side)!);
            if (enemy >= own * 2)
                targetLanes.Add(lane);
        }
        return Answer(targetLanes.Count > 0);
    }
}

public class GetLanesWhereThereIsASpecificFriendlyCreep(List<Lane> targetLanes, UnitType unitType, float healthPercent)
    : WizardBehaviour
{
    private readonly NFloat healthPercent = healthPercent;

    protected override Status Update()
    {
        targetLanes.Clear();
        foreach (var lane in Lanes)
        {
            if (OwnCreeps(lane).Exists(creep => creep.Type == unitType && creep.CurrentHealthPercent >= healthPercent))
                targetLanes.Add(lane);
        }

        return Answer(targetLanes.Count > 0);
    }
}

/// <summary>
/// Keeps the lane in which the enemy has invested the most mana. Only groups that still have enough health count.
/// </summary>
public class GetLaneWithHighestOpponentManaInvestment(List<Lane> targetLanes, NFloat minimumManaInvestment, float healthFactor)
    : WizardBehaviour
{
    private readonly NFloat healthFactor = healthFactor;

    protected override Status Update()
    {
        var best = NFloat.Zero;
        Lane? chosen = null;
        foreach (var lane in targetLanes)
        {
            var investment = Investment(lane);
            if (investment <= best || investment <= minimumManaInvestment)
                continue;
            chosen = lane;
            best = investment;
        }
        targetLanes.Clear();
        if (chosen != null)
            targetLanes.Add(chosen);
        return Answer(chosen != null);
    }

    private NFloat Investment(Lane lane)
    {
        var sum = NFloat.Zero;
        foreach (var group in lane.GetCreepGroups(CreepOwnerUtil.GetOpposite(Side))!)
        {
            var first = group.Creeps[0];
            if (first.Type != UnitType.SkeletonSwordsman && first.CurrentHealthPercent > healthFactor)
                sum += UtilThink.CreepGroupPowerLevel(group);
        }
        return sum;
    }
}

/// <summary>Finds the first lane with such a friendly unit. A lane before it with too few enemies ends the search.</summary>
public class MoreThanXEnemyCreepsInALaneWhereSpecificFriendlyCreepIs(
    int numberOfEnemyCreeps, UnitType friendlyCreep, List<Lane> targetLane)
    : WizardBehaviour
{
    protected override Status Update() =>
        FindCrowdedLane(targetLane, friendlyCreep, lane => EnemyCreeps(lane).Count >= numberOfEnemyCreeps);
}

/// <summary>
/// Like <see cref="MoreThanXEnemyCreepsInALaneWhereSpecificFriendlyCreepIs"/>, but counts only one type of enemy.
/// </summary>
public class MoreThanXSpecificEnemyCreepsInALaneWhereSpecificFriendlyCreepIs(
    int numberOfEnemyCreeps, UnitType friendlyCreep, UnitType specificEnemyCreep, List<Lane> targetLane) : WizardBehaviour
{
    protected override Status Update() => FindCrowdedLane(
        targetLane, friendlyCreep,
        lane => EnemyCreeps(lane).FindAll(creep => creep.Type == specificEnemyCreep).Count >= numberOfEnemyCreeps);
}

/// <summary>Succeeds when an enemy is within the attack range of the first such unit in a lane.</summary>
public class EnemyCreepsInRangeWhereSpecificFriendlyCreepIs(UnitType friendlyCreep, List<Lane> targetLane) : WizardBehaviour
{
    protected override Status Update() => Answer(targetLane.Exists(lane =>
        OwnCreeps(lane).Find(creep => creep.Type == friendlyCreep) is { } own
        && EnemyCreeps(lane).Exists(enemy => NVector2.Distance(own.Position, enemy.Position) < own.AttackRange)));
}

/// <summary>Finds the first lane where enemies are close to the bot's wizard and no friendly unit opposes them.</summary>
public class EnemyUnitsAloneAndCloseToCastleChecker(List<Lane> targetLanes) : WizardBehaviour
{
    protected override Status Update()
    {
        targetLanes.Clear();
        var found = Lanes.Find(lane =>
            OwnCreeps(lane).Count == 0 && MetaDeckCommon.GetCreepsCloseToCastle(EnemyCreeps(lane), Side, 8).Count > 0);
        if (found != null)
            targetLanes.Add(found);
        return Answer(found != null);
    }
}

/// <summary>
/// Succeeds when one of the given lanes has enemies close to the bot's wizard. The distance is somewhat shorter than in the
/// other checker, and friendly units are ignored.
/// </summary>
public class EnemyUnitsAloneAndCloseToCastleOnSpecificLanes(List<Lane> targetLanes) : WizardBehaviour
{
    protected override Status Update() =>
        Answer(targetLanes.Exists(lane => MetaDeckCommon.GetCreepsCloseToCastle(EnemyCreeps(lane), Side, 9).Count > 0));
}

/// <summary>Keeps the first lane where such a unit is close to the enemy wizard.</summary>
public class CheckIfSpecificFriendlyCreepIsCloseToEnemyCastle(UnitType specificCreep, List<Lane> targetLanes) : WizardBehaviour
{
    protected override Status Update()
    {
        var found =
            targetLanes.Find(lane => Has(MetaDeckCommon.GetCreepsCloseToCastle(OwnCreeps(lane), EnemySide, 10), specificCreep));
        targetLanes.Clear();
        if (found != null)
            targetLanes.Add(found);
        return Answer(found != null);
    }
}

/// <summary>Keeps the lanes where such a unit is close to an enemy.</summary>
public class CheckIfSpecificFriendlyCreepIsCloseToEnemyCreeps(UnitType specificCreep, List<Lane> targetLanes) : WizardBehaviour
{
    protected override Status Update()
    {
        targetLanes.RemoveAll(lane => !OwnCreeps(lane).Exists(
            creep => creep.Type == specificCreep && AreCreepsCloseToSpecificCreep(creep, EnemyCreeps(lane))));
        return Answer(targetLanes.Count > 0);
    }

    public static bool AreCreepsCloseToSpecificCreep(Creep creep, List<Creep> enemyCreeps)
    {
        var contact = CurrentBattle.Controller.Grid.Width / 10;
        return enemyCreeps.Exists(enemy => MathNFloat.Abs(enemy.Position.x - creep.Position.x) <= contact);
    }
}
