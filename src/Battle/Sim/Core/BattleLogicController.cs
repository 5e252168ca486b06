namespace Gloamcraft.Battle;

/// <summary>
/// Holds all objects of one battle and runs the steps of each tick. The lists are in the order of registration, which decides
/// every tie.
/// </summary>
[ShouldBeSerialized]
public sealed partial class BattleLogicController : TemporaryListProvider
{
    [Streamed] internal List<BaseBattleObject> allBattleObjects = new(64);
    [Streamed] internal List<Creep> allCreeps = new(16);
    [Streamed] internal List<Spell> allSpells = new();
    [Streamed] private WizardCreep? leftPlayerWizardCreep;
    [Streamed] private Creep? leftPlayerUpTower;
    [Streamed] private Creep? leftPlayerBottomTower;
    [Streamed] private Creep? rightPlayerUpTower;
    [Streamed] private Creep? rightPlayerBottomTower;
    [Streamed] private WizardCreep? rightPlayerWizardCreep;
    internal readonly List<PhysicalBattleObject> obstacles = new();
    [Streamed] internal List<SpellCastData> allCastSpells = new();
    internal readonly List<Lane> allLanes = new(3);
    public readonly GameGrid Grid;
    public readonly BattleTracker BattleTracker;
    public readonly IViewScheduler ViewScheduler;
    public readonly BattleSimulator Simulator;
    public readonly IdGenerators IDGenerators = new();
    public readonly PositionHistory PositionHistory = new();
    public readonly OvertimeModel OvertimeModel;
    public CreepOwner Winner { get; set; }
    public readonly List<WinningCondition> WinningConditions;

    /// <summary>True when the battle is displayed. Data that only views need is not collected otherwise.</summary>
    public bool IsShown { get; private init; }

    public List<BaseBattleObject> AllBattleObjects => allBattleObjects;
    public List<Creep> AllCreeps => allCreeps;
    public List<Spell> AllSpells => allSpells;
    public List<PhysicalBattleObject> Obstacles => obstacles;
    public List<Lane> AllLanes => allLanes;
    public WizardCreep? LeftPlayerWizardCreep => leftPlayerWizardCreep;
    public WizardCreep? RightPlayerWizardCreep => rightPlayerWizardCreep;
}
