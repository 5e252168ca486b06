namespace Gloamcraft.Battle;

public enum CreepActionType
{
    Idle = 0,
    Attack = 1,
    Move = 2,
    Spawn = 3,
    SpecialMove = 4,
    Charge = 5,
    ChargePrep = 6,
    ChargeAfter = 7,
    Stun = 8,
}

/// <summary>A change of health that the view has not displayed yet. Healing is positive.</summary>
public readonly record struct HealthChangeEvent(
    NFloat HealthChange, BaseBattleObject? HealthChangeSource, Projectile? Projectile);

/// <summary>The base of all creeps on the field: summoned units, wizards, towers and obstacles.</summary>
public abstract partial class Creep : UnitWithStats
{
    /// <summary>The animation that a spell triggers on a creep's view.</summary>
    public enum SpellAnimationType
    {
        None = 0,
        Charge = 1,
        Smash = 2,
        ForcedBack = 3,
        Inspired = 4,
        Illusion = 5,
        Freeze = 6,
    }

    /// <summary>All creep events share one object, so handlers must not keep a reference to it.</summary>
    public sealed class CreepEventArg() : EventArgs(null, true, true)
    {
        public Creep? Creep;
    }

    /// <summary>The distance by which another enemy must be nearer for a unit to change its target.</summary>
    public static readonly NFloat PositionRounding = 0.1f;

    public static readonly EventType Died = EventManager.CreateEventType("CreepDied");
    public static readonly EventType OnSpawned = EventManager.CreateEventType("CreepSpawned");
    [ThreadStatic] private static CreepEventArg? defaultCreepArgs;

    protected CreepMechanicsSettings? settings;
    protected string? projectileName;
    private CreepAction? currentAction;
    [Streamed] protected internal bool isStunned;
    [Streamed] protected internal bool isRooted;
    [Streamed] protected internal bool isInvisible;
    [Streamed] protected internal bool isInvisibleForMinions;

    /// <summary>The current health as a share of the maximum, so that it scales when the maximum changes.</summary>
    [Streamed] private NFloat currentHealthPercent = NFloat.One;

    [Streamed] public bool IsIllusion;
    [Streamed] public bool WasTransmuted;
    [Streamed] protected internal bool spellUntargetable;
    [Streamed] protected internal bool spellDamageImmune;
    [Streamed] protected internal bool physicalDamageImune;
    [Streamed] protected internal bool crowdControlImmune;
    [Streamed] protected internal bool cannotCharge;
    [Streamed] public NFloat SpawnTimeout;

    /// <summary>While this is set, the unit stays on the field without health.</summary>
    [Streamed] public bool delayDeath;

    [Streamed] public bool CanSeeInvisibleMinions;
    protected string? replacementProjectileName;
    public readonly CreepBrain Brain;
    private List<HealthChangeEvent>? healthChanges;
    private SpellAnimationType creepSpellAnimationActionType;
    [Streamed] public Spell? InterruptSpellSource;
    [Streamed] public NFloat MagicDamage;
    [Streamed] public NFloat MagicSelfHeal;
    public UnitType Type { get; private set; }
    private LevelInfo levelInfo;
    [Streamed] public bool IsWizardly;
    [Streamed] public bool IsBuilding;

    /// <summary>The share of an attack after which the hit lands.</summary>
    [Streamed] public NFloat UpswingPercent;

    private NFloat lastHealTime;
    [Streamed] public bool CanExecuteSpawnAction;
    protected Creep? lastAttackTarget;
    [Streamed] public NFloat AttackProgress;
    private NLazy<NFloat> lastAttackProgress;
    private NFloat lastDecayTime;

    protected Creep() => Brain = new CreepBrain(this);

    public LevelInfo LevelInfo => levelInfo;
    public int Level => levelInfo.Level;
    public CreepMechanicsSettings? Settings => settings;

    public void Dispatch(EventType type)
    {
        var args = defaultCreepArgs ??= new CreepEventArg();
        // A handler may raise another event, so the arguments are restored afterwards. Clearing them also avoids keeping a
        // finished battle in memory.
        var outerCreep = args.Creep;
        var outerTarget = args.CurrentTarget;
        args.Creep = this;
        try
        {
            controller?.Dispatch(type, args);
        }
        finally
        {
            args.Creep = outerCreep;
            args.CurrentTarget = outerTarget;
        }
    }
}

/// <summary>A creep with its own type of settings.</summary>
public abstract partial class Creep<T> : Creep where T : CreepMechanicsSettings
{
    public new T? Settings => (T?)base.Settings;
}
