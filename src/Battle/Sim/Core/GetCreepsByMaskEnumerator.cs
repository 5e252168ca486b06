/*
 * Filters a creep list without allocating a new sequence for each query. Fetch takes an object
 * from the pool of the current thread, or creates one, and a foreach then drives MoveNext on that
 * same object. Reaching the end resets it and pushes it back, so the caller must not keep it or
 * call MoveNext again after false, which would push it twice. A loop that is left early does not
 * return it to the pool.
 */
using System.Collections;

namespace Gloamcraft.Battle;

/// <summary>
/// Enumerates the active creeps of some owners, optionally in one lane. Wizards belong to every lane. The object is its own
/// enumerator: it can be enumerated once and then returns to its pool.
/// </summary>
public sealed class GetCreepsByMaskEnumerator : IEnumerable<Creep>, IEnumerator<Creep>
{
    [ThreadStatic] private static Stack<GetCreepsByMaskEnumerator>? pool;
    private static readonly List<Creep> Nobody = new();

    private int i;
    private CreepOwnersMask mask;
    private List<Creep> allCreeps;
    private Creep? current;
    private Lane? lane;
    private bool considerLane;

    public static GetCreepsByMaskEnumerator Fetch(List<Creep> allCreeps, CreepOwnersMask mask, Lane? lane)
    {
        var sequence = pool is { Count: > 0 } ? pool.Pop() : new GetCreepsByMaskEnumerator();
        sequence.allCreeps = allCreeps;
        sequence.mask = mask;
        sequence.lane = lane;
        sequence.considerLane = lane != null;
        return sequence;
    }

    public static void Clear() => pool?.Clear();

    public GetCreepsByMaskEnumerator GetEnumerator() => this;

    IEnumerator<Creep> IEnumerable<Creep>.GetEnumerator() => this;

    IEnumerator IEnumerable.GetEnumerator() => this;

    public Creep Current => current!;

    object IEnumerator.Current => current!;

    public bool MoveNext()
    {
        // Reads the caller's list by index and not a copy, so creeps appended during the loop are
        // visited too.
        while (i < allCreeps.Count)
        {
            var creep = allCreeps[i++];
            if (!mask.IsSet(creep) || !creep.IsActive)
                continue;
            if (considerLane && creep.Lane != lane && creep is not WizardCreep)
                continue;
            current = creep;
            return true;
        }
        i = 0;
        current = null;
        lane = null;
        // The shared empty list replaces the battle's list, so that a pooled object does not keep
        // it alive.
        allCreeps = Nobody;
        (pool ??= new Stack<GetCreepsByMaskEnumerator>()).Push(this);
        return false;
    }

    public void Reset()
    {
    }

    public void Dispose()
    {
    }
}
