namespace Gloamcraft.Battle;

/// <summary>Units of one type with the same parent in one lane. The views spread them out.</summary>
public sealed class CreepGroup
{
    [ThreadStatic] private static Stack<CreepGroup>? pool;

    public UnitType UnitType;
    public BaseBattleObject? Parent;
    public NVector2 Position;
    public long InstanceId;
    public readonly List<Creep> Creeps = new();

    private float? height;
    private float lastHeight;

    /// <summary>
    /// The height by which views place units that enter. Groups are created anew in every tick and few of them need it, so it
    /// is computed only on demand. If the unit has no view, the last known height is used.
    /// </summary>
    public float Height => height ??= lastHeight = LookUpHeight() ?? lastHeight;

    public static CreepGroup? CreateFor(Creep? creep)
    {
        if (creep == null)
            return null;
        var group = pool is { Count: > 0 } ? pool.Pop() : new CreepGroup();
        group.Creeps.Add(creep);
        group.UnitType = creep.Type;
        group.Parent = creep.Parent;
        group.Position = creep.Position;
        group.InstanceId = creep.InstanceId;
        group.height = null;
        return group;
    }

    public bool CanAdd(Creep? creep) =>
        creep != null && creep.Type == UnitType && creep.Parent != null && creep.Parent == Parent;

    public void Release()
    {
        Creeps.Clear();
        UnitType = UnitType.Undefined;
        Parent = null;
        Position = default;
        (pool ??= new Stack<CreepGroup>()).Push(this);
    }

    private float? LookUpHeight() =>
        Creeps.Count > 0 ? Creeps[0].Controller?.Simulator.HostServices.TemplateFacts.LaneSortingFactor(Creeps[0]) : null;
}
