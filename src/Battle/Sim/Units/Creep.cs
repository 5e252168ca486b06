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

/// <summary>A change of health that the unit's view has yet to show: positive for healing.</summary>
public readonly record struct HealthChangeEvent(
    NFloat HealthChange, BaseBattleObject? HealthChangeSource, Projectile? Projectile);

/// <summary>Every unit on the field: the minions of the cards, the wizards, the towers and the obstacles.</summary>
public abstract partial class Creep : UnitWithStats
{
    /// <summary>What a spell asks the view of a creep to play.</summary>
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

    /// <summary>One object serves all creep events: a handler must not keep it.</summary>
    public sealed class CreepEventArg() : EventArgs(null, true, true)
    {
        public Creep? Creep;
    }

    /// <summary>How much nearer an enemy must be to draw the blow away from the last one.</summary>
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

    /// <summary>Health as a share of the maximum, so that it follows a change of the maximum.</summary>
    [Streamed] private NFloat currentHealthPercent = NFloat.One;

    [Streamed] public bool IsIllusion;
    [Streamed] public bool WasTransmuted;
    [Streamed] protected internal bool spellUntargetable;
    [Streamed] protected internal bool spellDamageImmune;
    [Streamed] protected internal bool physicalDamageImune;
    [Streamed] protected internal bool crowdControlImmune;
    [Streamed] protected internal bool cannotCharge;
    [Streamed] public NFloat SpawnTimeout;

    /// <summary>While set, a unit without health stays on the field.</summary>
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

    /// <summary>The share of an attack at which the blow lands.</summary>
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
        // A handler may cause another event. Between events nothing holds on to a battle.
        var (outerCreep, outerTarget) = (args.Creep, args.CurrentTarget);
        args.Creep = this;
        try
        {
            controller?.Dispatch(type, args);
        }
        finally
        {
            (args.Creep, args.CurrentTarget) = (outerCreep, outerTarget);
        }
    }
}

/// <summary>A unit kind with a record type of its own.</summary>
public abstract partial class Creep<T> : Creep where T : CreepMechanicsSettings
{
    public new T? Settings => (T?)base.Settings;
}
