namespace Gloamcraft.Battle;

/// <summary>The effect of a card in the battle: its targets, damage, statuses, projectiles and summoned creeps.</summary>
[ShouldBeSerialized]
public partial class Spell : BaseSpell
{
    [Streamed] protected List<Creep> targets = new();

    /// <summary>The cast position after it was limited to the valid area.</summary>
    [Streamed] public NVector2 CastPosition;

    protected NFloat lastTime;
    public long CastTimeMillis;
    protected List<Creep>? spawnedCreeps;
    protected List<SpellProjectile>? myProjectiles;

    public Creep? SingleTarget => targets.Count == 0 ? null : targets[0];
    public bool InvalidateTargetsEveryTick => Settings!.InvalidateOnEveryTick;
    public bool HasActiveProjectile => myProjectiles is { Count: > 0 };
    public SpellProjectile? Projectile => HasActiveProjectile ? myProjectiles![0] : null;
    public List<SpellProjectile>? MyProjectiles => myProjectiles;
    public bool HasSpawnedCreep => spawnedCreeps is { Count: > 0 };
    public Creep? SpawnedCreep => HasSpawnedCreep ? spawnedCreeps![0] : null;
    public List<Creep>? SpawnedCreeps => spawnedCreeps;

    public override long GenerateNextInstanceId() => controller!.IDGenerators.PreCastIds.Generate();
}

/// <summary>A spell with its own type of settings.</summary>
[ShouldBeSerialized]
public partial class Spell<T> : Spell where T : SpellSettings
{
    public new T Settings
    {
        get => (T)base.Settings!;
        set => base.Settings = value;
    }
}
