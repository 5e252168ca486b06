/*
 * Keeps the creeps of one lane, split by side, and sorts each side into groups. ClearCreepLists
 * empties everything, then AddCreepToLaneList takes the creeps one at a time, and queries read the
 * result until the next clearing. Queries visit the left side before the right, each in the order
 * of adding.
 */
namespace Gloamcraft.Battle;

/// <summary>One of the three lanes of the field, with the creeps that were in it at the end of the last tick.</summary>
public sealed class Lane(BattleLogicController controller, NFloat position)
{
    public readonly BattleLogicController Controller = controller;
    public readonly List<Creep> CreepsLeft = new();
    public readonly List<Creep> CreepsRight = new();
    public readonly List<CreepGroup> CreepGroupsLeft = new();
    public readonly List<CreepGroup> CreepGroupsRight = new();
    public readonly NFloat Position = position;

    /// <summary>
    /// Returns the lane's own list, so changes by a caller change the lane. Null marks an owner
    /// that is neither player, which AddCreepToLaneList relies on.
    /// </summary>
    public List<Creep>? GetCreeps(CreepOwner owner) => owner switch
    {
        CreepOwner.RightPlayer => CreepsRight,
        CreepOwner.LeftPlayer => CreepsLeft,
        _ => null,
    };

    public List<CreepGroup>? GetCreepGroups(CreepOwner owner) => owner switch
    {
        CreepOwner.RightPlayer => CreepGroupsRight,
        CreepOwner.LeftPlayer => CreepGroupsLeft,
        _ => null,
    };

    /// <summary>
    /// Unlike GetCreeps this never returns null: an owner other than LeftPlayer gets the right
    /// list.
    /// </summary>
    public List<Creep> GetAllCreeps(CreepOwner owner) => owner == CreepOwner.LeftPlayer ? CreepsLeft : CreepsRight;

    /// <summary>
    /// Appends to the given list without clearing it and returns the same list.
    /// </summary>
    public List<Creep> GetAllCreeps(List<Creep> listToUse, CreepOwnersMask mask, Predicate<Creep>? filter = null)
    {
        AddMatching(CreepsLeft, listToUse, mask, filter);
        AddMatching(CreepsRight, listToUse, mask, filter);
        return listToUse;
    }

    /// <summary>Finds only creeps in the lane of the position.</summary>
    public List<Creep> FindCreeps(
        NVector2 position, NFloat radius, CreepOwnersMask mask, List<Creep> listToUse, Predicate<Creep>? filter,
        NFloat sizeFactor)
    {
        AddWithinReach(CreepsLeft, position, radius, mask, listToUse, filter, sizeFactor);
        AddWithinReach(CreepsRight, position, radius, mask, listToUse, filter, sizeFactor);
        return listToUse;
    }

    public void ClearCreepLists()
    {
        CreepsLeft.Clear();
        CreepsRight.Clear();
        // Groups are released as well as removed, so a reference to one must not be kept past this
        // call.
        ReleaseAll(CreepGroupsLeft);
        ReleaseAll(CreepGroupsRight);
    }

    /// <summary>Ignores wizards, inactive creeps and creeps that belong to neither player.</summary>
    public void AddCreepToLaneList(Creep? creep)
    {
        if (creep == null || !creep.IsActive || creep is WizardCreep)
            return;
        var creeps = GetCreeps(creep.Owner);
        if (creeps == null)
            return;
        // There is no check for duplicates: a creep added twice between two clearings is listed
        // twice.
        creeps.Add(creep);
        AddToGroup(GetCreepGroups(creep.Owner)!, creep);
    }

    /// <summary>
    /// The creep joins the first group that accepts it, so the grouping can depend on the order in
    /// which creeps are added. If none accepts it, it starts a new group.
    /// </summary>
    private static void AddToGroup(List<CreepGroup> groups, Creep creep)
    {
        for (var i = 0; i < groups.Count; i++)
        {
            if (!groups[i].CanAdd(creep))
                continue;
            groups[i].Creeps.Add(creep);
            return;
        }
        groups.Add(CreepGroup.CreateFor(creep)!);
    }

    private static void ReleaseAll(List<CreepGroup> groups)
    {
        for (var i = 0; i < groups.Count; i++)
            groups[i].Release();
        groups.Clear();
    }

    private static void AddMatching(List<Creep> creeps, List<Creep> target, CreepOwnersMask mask, Predicate<Creep>? filter)
    {
        for (var i = 0; i < creeps.Count; i++)
        {
            if (mask.IsSet(creeps[i]) && (filter == null || filter(creeps[i])))
                target.Add(creeps[i]);
        }
    }

    private static void AddWithinReach(
        List<Creep> creeps, NVector2 position, NFloat radius, CreepOwnersMask mask, List<Creep> target,
        Predicate<Creep>? filter, NFloat sizeFactor)
    {
        for (var i = 0; i < creeps.Count; i++)
        {
            var creep = creeps[i];
            // The filter runs only for creeps that pass the mask.
            if (!mask.IsSet(creep) || filter != null && !filter(creep))
                continue;
            // The size extends the reach, so a large creep is found from further away. With radius
            // 2, size 1 and factor 0.5 the reach is 2.5, and a squared distance up to 6.25
            // matches. A factor of 0 tests the creep's centre only.
            var reach = radius + creep.PhysicalSize * sizeFactor;
            if (NVector2.SqrDistance(creep.Position, position) <= reach * reach)
                target.Add(creep);
        }
    }
}
