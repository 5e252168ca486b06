namespace Gloamcraft.Battle;

/// <summary>
/// Searches for battle objects. Results follow the order of registration, so the first of several equally near objects wins.
/// A query without a list from the caller returns a temporary list that is valid until the next tick.
/// </summary>
public sealed partial class BattleLogicController
{
    public List<Creep> FindAllCreeps(CreepOwnersMask mask, Predicate<Creep>? filter = null, List<Creep>? list = null)
    {
        list ??= GetTempList<Creep>();
        for (var i = 0; i < allCreeps.Count; i++)
        {
            if (Matches(allCreeps[i], mask, filter))
                list.Add(allCreeps[i]);
        }

        return list;
    }

    /// <summary>Units in the lane of the position, and wizards, within the radius along the x axis.</summary>
    public List<Creep> FindCreepsInLane(
        NVector2 position, NFloat radius, CreepOwnersMask mask, List<Creep>? list = null, Predicate<Creep>? filter = null)
    {
        list ??= GetTempList<Creep>();
        for (var i = 0; i < allCreeps.Count; i++)
        {
            var creep = allCreeps[i];
            if (Matches(creep, mask, filter) && StandsIn(creep, position.Lane)
                && MathNFloat.Abs(creep.Position.x - position.x) <= radius)
            {
                list.Add(creep);
            }
        }
        return list;
    }

    /// <summary>Units in the lane, and wizards.</summary>
    public List<Creep> FindCreepsInLane(
        CreepOwnersMask mask, Lane? lane, Predicate<Creep>? filter = null, List<Creep>? list = null)
    {
        list ??= GetTempList<Creep>();
        for (var i = 0; i < allCreeps.Count; i++)
        {
            if (Matches(allCreeps[i], mask, filter) && StandsIn(allCreeps[i], lane))
                list.Add(allCreeps[i]);
        }

        return list;
    }

    /// <summary>Considers units of any owner that are closer than the radius.</summary>
    public Creep? FindNearestCreep(
        NVector2 position, NFloat radius, Predicate<Creep>? filter = null, ICollection<Creep>? blackList = null)
    {
        Creep? nearest = null;
        var best = radius.Squared;
        for (var i = 0; i < allCreeps.Count; i++)
        {
            var creep = allCreeps[i];
            if (filter != null && !filter(creep) || blackList != null && blackList.Contains(creep))
                continue;
            TakeNearer(creep, NVector2.SqrDistance(creep.Position, position), ref nearest, ref best);
        }
        return nearest;
    }

    /// <summary>Considers only units that are closer than the radius.</summary>
    public Creep? FindNearestCreepForSide(
        CreepOwnersMask mask, NVector2 position, NFloat radius, ICollection<Creep>? blackList = null,
        Predicate<Creep>? filter = null) =>
        FindNearestWithin(radius.Squared, mask, position, blackList, filter);

    /// <summary>Considers all units in the lane of the position.</summary>
    public Creep? FindNearestCreepForSide(
        CreepOwnersMask mask, NVector2 position, ICollection<Creep>? blackList = null, Predicate<Creep>? filter = null) =>
        FindNearestWithin(NFloat.MaxValue, mask, position, blackList, filter);

    private Creep? FindNearestWithin(
        NFloat best, CreepOwnersMask mask, NVector2 position, ICollection<Creep>? blackList, Predicate<Creep>? filter)
    {
        Creep? nearest = null;
        for (var i = 0; i < allCreeps.Count; i++)
        {
            var creep = allCreeps[i];
            if (!creep.IsActive || !Matches(creep, mask, filter) || blackList != null && blackList.Contains(creep))
                continue;
            TakeNearer(creep, NVector2.SqrDistance(creep.Position, position), ref nearest, ref best);
        }
        return nearest;
    }

    /// <summary>Considers only units of this owner and compares x coordinates. Wizards belong to every lane.</summary>
    public Creep? FindNearestCreepInLane(CreepOwner owner, Lane? lane, NVector2 position)
    {
        Creep? nearest = null;
        var best = NFloat.MaxValue;
        for (var i = 0; i < allCreeps.Count; i++)
        {
            var creep = allCreeps[i];
            if (creep.Owner != owner)
                continue;
            if (creep is not WizardCreep && creep.Lane?.Position != lane?.Position)
                continue;
            TakeNearer(creep, MathNFloat.Abs(creep.Position.x - position.x), ref nearest, ref best);
        }
        return nearest;
    }

    /// <summary>The nearest unit that the given one may attack. <paramref name="skipAgroRange"/> has no effect.</summary>
    public Creep? FindNearestOpponent(Creep creep, bool skipAgroRange)
    {
        Creep? nearest = null;
        var best = NFloat.MaxValue;
        for (int i = 0, count = allCreeps.Count; i < count; i++)
        {
            var opponent = allCreeps[i];
            if (creep.IsValidAttackTarget(opponent))
                TakeNearer(opponent, NVector2.SqrDistanceUnsafe(opponent.Position, creep.Position), ref nearest, ref best);
        }
        return nearest;
    }

    /// <summary>Units ahead of the start whose body overlaps the line.</summary>
    public List<Creep> FindCreepsInLine(
        NVector2 start, NVector2 direction, NFloat width, CreepOwnersMask mask, List<Creep>? list = null,
        Predicate<Creep>? filter = null)
    {
        list ??= GetTempList<Creep>();
        for (var i = 0; i < allCreeps.Count; i++)
        {
            var creep = allCreeps[i];
            if (!Matches(creep, mask, filter))
                continue;
            if (new Stand(creep).IsInLine(start, direction, width))
                list.Add(creep);
        }
        return list;
    }

    /// <summary>
    /// Jumps from each unit to the nearest next one. If the list already contains units, the chain continues from the last of
    /// them.
    /// </summary>
    public List<Creep> FindCreepsInChain(
        NVector2 start, CreepOwnersMask mask, int jumps, List<Creep>? list, NFloat radius, Predicate<Creep>? filter = null)
    {
        list ??= GetTempList<Creep>();
        while (list.Count < jumps)
        {
            var next = FindNearestCreepForSide(mask, list.Count == 0 ? start : list[^1].Position, radius, list, filter);
            if (next == null)
                break;
            list.Add(next);
        }
        return list;
    }

    public List<Creep> FindCreepsInRect(
        NRect rect, CreepOwnersMask mask, Predicate<Creep>? filter = null, List<Creep>? list = null)
    {
        list ??= GetTempList<Creep>();
        for (var i = 0; i < allCreeps.Count; i++)
        {
            if (Matches(allCreeps[i], mask, filter) && new Stand(allCreeps[i]).IsInRect(rect))
                list.Add(allCreeps[i]);
        }
        return list;
    }

    /// <summary>Objects of one type within the radius (inclusive). Always returns a new list.</summary>
    public List<T> FindAllInRadius<T>(NVector2 position, NFloat radius, CreepOwnersMask mask, Predicate<T>? filter = null)
        where T : PositionBattleObject
    {
        var found = new List<T>();
        for (var i = 0; i < allBattleObjects.Count; i++)
        {
            if (allBattleObjects[i] is T candidate && mask.IsSet(candidate) && (filter == null || filter(candidate))
                && NVector2.SqrDistance(candidate.Position, position) <= radius.Squared)
            {
                found.Add(candidate);
            }
        }
        return found;
    }

    public WizardCreep? GetWizard(CreepOwner owner) =>
        owner == CreepOwner.LeftPlayer ? leftPlayerWizardCreep : rightPlayerWizardCreep;

    public Creep? GetUpperTower(CreepOwner owner) =>
        owner == CreepOwner.LeftPlayer ? leftPlayerUpTower : rightPlayerUpTower;

    public Creep? GetBottomTower(CreepOwner owner) =>
        owner == CreepOwner.LeftPlayer ? leftPlayerBottomTower : rightPlayerBottomTower;

    /// <summary>Towers are never included.</summary>
    public GetCreepsByMaskEnumerator AllCreepsForPlayer(CreepOwner owner, bool includeWizards) =>
        GetAllCreepsFor(CreepOwnerUtil.ToMask(owner, includeWizards));

    public GetCreepsByMaskEnumerator GetAllCreepsFor(CreepOwnersMask mask, Lane? lane = null) =>
        GetCreepsByMaskEnumerator.Fetch(allCreeps, mask, lane);

    /// <summary>Spells, effects, cards and players are never found.</summary>
    public BaseBattleObject? FindUnitById(long instanceId)
    {
        for (var i = 0; i < allBattleObjects.Count; i++)
        {
            if (allBattleObjects[i].InstanceId == instanceId)
                return allBattleObjects[i];
        }

        return null;
    }

    private static bool Matches(Creep creep, CreepOwnersMask mask, Predicate<Creep>? filter) =>
        mask.IsSet(creep) && (filter == null || filter(creep));

    private static bool StandsIn(Creep creep, Lane? lane) => creep is WizardCreep || creep.Lane == lane;

    private static void TakeNearer(Creep candidate, NFloat distance, ref Creep? nearest, ref NFloat best)
    {
        if (distance >= best)
            return;
        best = distance;
        nearest = candidate;
    }
}
