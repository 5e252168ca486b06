namespace Gloamcraft.Battle;

public partial class Spell
{
    /// <summary>Setting it reports the creeps that left and entered, once the spell is ready.</summary>
    [Shell]
    public List<Creep> Targets
    {
        get => targets;
        set => targets = value ?? new List<Creep>();
    }

    /// <summary>No target is active, and the record needs one.</summary>
    [Shell]
    public bool AllTargetsEliminated => false;

    /// <summary>Prepares a cast. Without a list the spell chooses its targets; a given list is filtered and kept.</summary>
    [Shell]
    public void Init(
        BattleLogicController battle, NVector2 castPosition, CreepOwner owner, List<Creep>? listToUseForTargets, bool firstPass)
    {
        CastPosition = castPosition;
        Owner = owner;
        Initialize(battle);
        if (listToUseForTargets != null) Targets = listToUseForTargets;
    }

    [Shell]
    public void InvalidateTargets()
    {
    }

    /// <summary>Puts the record's statuses on a target. They hold for one tick.</summary>
    [Shell]
    public void Modify(Creep creep)
    {
    }

    [Shell]
    public NFloat DealDamage(Creep creep, NFloat damage) => NFloat.Zero;

    [Shell]
    public NFloat DealPrimaryDamage(Creep creep) => NFloat.Zero;

    [Shell]
    public NFloat DealPrimaryDamage(List<Creep> creeps) => NFloat.Zero;

    [Shell]
    public void Heal(Creep creep)
    {
    }

    [Shell]
    public void Heal(List<Creep> creeps)
    {
    }

    /// <summary>Why the cast failed, as a text for the player.</summary>
    [Shell]
    public string? GetFailMessage() => null;

    [Shell]
    public Creep? SpawnCreep(UnitType unitType, NVector2 position) => null;

    [Shell]
    public Creep? SpawnCreep(UnitType unitType, NVector2 position, LevelInfo level) => null;

    [Shell]
    public SpellProjectile? CreateProjectile(NVector2 start, NVector2 target, object? data) => null;

    [Shell]
    public SpellProjectile? CreateProjectile(NVector2 start, Creep target, object? data) => null;

    [Shell]
    public SpellProjectile? CreateProjectile(Creep start, Creep target, object? data) => null;

    [Shell]
    public SpellProjectile? CreateProjectileFromWizard(object? data) => null;
}
