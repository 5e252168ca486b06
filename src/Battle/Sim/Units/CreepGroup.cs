namespace Gloamcraft.Battle;

/// <summary>Units of one type that came from the same parent and stand in one lane; the views spread them out.</summary>
public sealed class CreepGroup
{
    [ThreadStatic] private static Stack<CreepGroup>? pool;

    public UnitType UnitType;
    public BaseBattleObject? Parent;
    public NVector2 Position;
    public long InstanceId;
    public float Height;
    public readonly List<Creep> Creeps = new();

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
        group.Height = creep.Controller?.Simulator.Surroundings.TemplateFacts.LaneSortingFactor(creep) ?? group.Height;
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
}
