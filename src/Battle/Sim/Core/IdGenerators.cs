namespace Gloamcraft.Battle;

public sealed class InstanceIdGenerator(long firstId)
{
    private long nextId = firstId;

    public long Generate() => unchecked(nextId++);

    public void EnsureBiggerNextId(long id)
    {
        if (id >= nextId)
            nextId = unchecked(id + 1);
    }
}

/// <summary>Separate id generators for each kind of battle object. The ids are the same on every peer.</summary>
public sealed class IdGenerators
{
    public readonly InstanceIdGenerator CreepIds = new(1);
    public readonly InstanceIdGenerator SpellIds = new(100000);
    public readonly InstanceIdGenerator DefaultIds = new(200000);
    public readonly InstanceIdGenerator ProjectileIds = new(300000);
    public readonly InstanceIdGenerator PreCastIds = new(400000);
    public readonly InstanceIdGenerator CardIds = new(500000);
}
