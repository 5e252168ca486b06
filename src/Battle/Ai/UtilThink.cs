namespace Gloamcraft.Battle;

/// <summary>Questions about units: which are nearby, and what they are worth.</summary>
public static partial class UtilThink
{
    /// <summary>The units closer than the radius, in the order of the list. Units in other lanes are never included.</summary>
    public static List<Creep> FindAllCreepsInRadius(List<Creep> enemyCreeps, NFloat radius, Creep startingCreep) =>
        FindAllCreepsInRadius(enemyCreeps, radius, startingCreep.Position);

    public static List<Creep> FindAllCreepsInRadius(List<Creep> enemyCreeps, NFloat radius, NVector2 startingPositions) =>
        enemyCreeps.FindAll(creep => NVector2.Distance(creep.Position, startingPositions) < radius);

    /// <summary>The units closer than the radius, in any lane.</summary>
    public static List<Creep> FindAllCreepsInRadiusOfArrows(List<Creep> enemyCreeps, NFloat radius, NVector2 startingPosition) =>
        enemyCreeps.FindAll(creep => MathNFloat.Abs(creep.Position.x - startingPosition.x) < radius);

    /// <summary>The position of a group is that of its first unit.</summary>
    public static List<CreepGroup> FindAllCreepGroupsInRadius(
        List<CreepGroup> enemyCreepGroups, NFloat radius, Creep startingCreep) =>
        enemyCreepGroups.FindAll(group => NVector2.Distance(group.Creeps[0].Position, startingCreep.Position) < radius);

    public static NFloat FindMinDistance(List<Creep> enemyCreeps, NVector2 startingPositions)
    {
        var nearest = NFloat.MaxValue;
        for (var i = 0; i < enemyCreeps.Count; i++)
            nearest = MathNFloat.Min(NVector2.Distance(enemyCreeps[i].Position, startingPositions), nearest);
        return nearest;
    }

    /// <summary>
    /// The mana cost of the card that summoned the unit. A skeleton always counts as 1, towers and wizards as 0.
    /// </summary>
    public static NFloat CreepPowerLevel(Creep creep) => creep.Type == UnitType.SkeletonSwordsman ? 1
        : creep.ParentSpell is { } spell ? spell.Settings!.ManaCost : 0;

    public static NFloat CreepGroupPowerLevel(CreepGroup creepGroup) => CreepPowerLevel(creepGroup.Creeps[0]);

    public static NFloat CreepGroupsPowerLevel(List<CreepGroup> groups)
    {
        var sum = NFloat.Zero;
        for (var i = 0; i < groups.Count; i++)
            sum += CreepGroupPowerLevel(groups[i]);
        return sum;
    }

    /// <summary>The combined health and weighted attack damage of the units, without skeletons.</summary>
    public static NFloat HealthDamageFactor(List<Creep> creeps, NFloat damageToHealthFactor)
    {
        var sum = NFloat.Zero;
        for (var i = 0; i < creeps.Count; i++)
        {
            if (creeps[i].Type != UnitType.SkeletonSwordsman)
                sum += creeps[i].AttackDamage * damageToHealthFactor + creeps[i].CurrentHealth;
        }
        return sum;
    }

    public static NFloat GetTotalDamage(List<Creep> creeps)
    {
        var sum = NFloat.Zero;
        for (var i = 0; i < creeps.Count; i++)
            sum += creeps[i].AttackDamage;
        return sum;
    }

    public static NFloat CreepMissingHealth(Creep creep) => creep.MaxHealth - creep.CurrentHealth;

    public static NFloat CreepMissingHealthFraction(Creep creep) => NFloat.One - creep.CurrentHealth / creep.MaxHealth;

    public static NFloat CreepGroupMissingHealthFraction(CreepGroup creepGroup)
    {
        NFloat current = NFloat.Zero, max = NFloat.Zero;
        for (var i = 0; i < creepGroup.Creeps.Count; i++)
        {
            current += creepGroup.Creeps[i].CurrentHealth;
            max += creepGroup.Creeps[i].MaxHealth;
        }
        return NFloat.One - current / max;
    }
}
