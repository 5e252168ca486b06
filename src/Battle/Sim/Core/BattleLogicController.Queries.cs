namespace Gloamcraft.Battle;

/// <summary>Searches, in the order of registration: the earliest of equally near candidates wins.</summary>
public sealed partial class BattleLogicController
{
    /// <summary>A query without a list of the caller's fills one that is valid until the next tick.</summary>
    [Shell]
    public List<Creep> FindAllCreeps(CreepOwnersMask mask, Predicate<Creep>? filter = null, List<Creep>? list = null) => list ?? new();

    /// <summary>Creeps of the position's lane, and wizards, within the radius along x.</summary>
    [Shell]
    public List<Creep> FindCreepsInLane(
        NVector2 position, NFloat radius, CreepOwnersMask mask, List<Creep>? list = null, Predicate<Creep>? filter = null) => list ?? new();

    [Shell]
    public List<Creep> FindCreepsInLane(
        CreepOwnersMask mask, Lane? lane, Predicate<Creep>? filter = null, List<Creep>? list = null) => list ?? new();

    [Shell]
    public Creep? FindNearestCreep(
        NVector2 position, NFloat radius, Predicate<Creep>? filter = null, ICollection<Creep>? blackList = null) => null;

    [Shell]
    public Creep? FindNearestCreepForSide(
        CreepOwnersMask mask, NVector2 position, NFloat radius, ICollection<Creep>? blackList = null, Predicate<Creep>? filter = null) => null;

    [Shell]
    public Creep? FindNearestCreepForSide(
        CreepOwnersMask mask, NVector2 position, ICollection<Creep>? blackList = null, Predicate<Creep>? filter = null) => null;

    [Shell]
    public Creep? FindNearestCreepInLane(CreepOwner owner, Lane? lane, NVector2 position) => null;

    [Shell]
    public Creep? FindNearestOpponent(Creep creep, bool skipAgroRange) => null;

    [Shell]
    public List<Creep> FindCreepsInLine(
        NVector2 start, NVector2 direction, NFloat width, CreepOwnersMask mask, List<Creep>? list = null,
        Predicate<Creep>? filter = null) => list ?? new();

    [Shell]
    public List<Creep> FindCreepsInChain(
        NVector2 start, CreepOwnersMask mask, int jumps, List<Creep>? list, NFloat radius, Predicate<Creep>? filter = null) => list ?? new();

    [Shell]
    public List<Creep> FindCreepsInRect(
        NRect rect, CreepOwnersMask mask, Predicate<Creep>? filter = null, List<Creep>? list = null) => list ?? new();

    /// <summary>Objects of one kind within the radius, inclusive. Always a new list.</summary>
    [Shell]
    public List<T> FindAllInRadius<T>(NVector2 position, NFloat radius, CreepOwnersMask mask, Predicate<T>? filter = null)
        where T : PositionBattleObject => new();

    public WizardCreep? GetWizard(CreepOwner owner) =>
        owner == CreepOwner.LeftPlayer ? leftPlayerWizardCreep : rightPlayerWizardCreep;

    public Creep? GetUpperTower(CreepOwner owner) =>
        owner == CreepOwner.LeftPlayer ? leftPlayerUpTower : rightPlayerUpTower;

    public Creep? GetBottomTower(CreepOwner owner) =>
        owner == CreepOwner.LeftPlayer ? leftPlayerBottomTower : rightPlayerBottomTower;

    /// <summary>Never towers.</summary>
    [Shell]
    public GetCreepsByMaskEnumerator AllCreepsForPlayer(CreepOwner owner, bool includeWizards) =>
        GetAllCreepsFor(CreepOwnerUtil.ToMask(owner, includeWizards));

    public GetCreepsByMaskEnumerator GetAllCreepsFor(CreepOwnersMask mask, Lane? lane = null) =>
        GetCreepsByMaskEnumerator.Fetch(allCreeps, mask, lane);

    /// <summary>Spells, effects, cards and players are never found.</summary>
    public BaseBattleObject? FindUnitById(long instanceId)
    {
        for (var i = 0; i < allBattleObjects.Count; i++)
            if (allBattleObjects[i].InstanceId == instanceId) return allBattleObjects[i];
        return null;
    }
}
