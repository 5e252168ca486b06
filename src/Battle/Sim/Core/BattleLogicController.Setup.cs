namespace Gloamcraft.Battle;

public sealed partial class BattleLogicController
{
    [Shell]
    public BattleLogicController(BattleSimulator simulator, IViewScheduler? viewScheduler)
    {
        Simulator = simulator;
        ViewScheduler = viewScheduler ?? new IViewScheduler();
        var map = simulator.BattleData.Settings.MapSettings!;
        Grid = new GameGrid(this, map.Width, map.Height);
        BattleTracker = new BattleTracker(this);
        WinningConditions = simulator.BattleData.Settings.GenerateWinningConditions(simulator);
        OvertimeModel = new OvertimeModel(this);
    }

    public override IEventDispatcher? ParentEventDispatcher => Simulator;

    [Shell]
    public void Tick(NFloat dT)
    {
    }

    /// <summary>Lists a new object. Spells, effects, cards and players stay out and act elsewhere.</summary>
    [Shell]
    public void BookkeepObject(BaseBattleObject battleObject)
    {
    }

    [Shell]
    public void BookkeepCreep(Creep creep)
    {
    }

    [Shell]
    public void BookkeepTower(Creep tower)
    {
    }

    [Shell]
    public void BookkeepWizard(WizardCreep wizard)
    {
    }

    /// <summary>Puts a new creep on the field.</summary>
    [Shell]
    public void InitializeCreep(Creep creep, CreepOwner owner, NVector2 position, BaseBattleObject? parent)
    {
    }

    /// <summary>Makes a unit and puts it on the field.</summary>
    [Shell]
    public Creep? SpawnCreep(UnitType type, CreepOwner owner, NVector2 position, LevelInfo? level = null, BaseBattleObject? parent = null) =>
        null;

    [Shell]
    public WizardCreep? AddWizard(CreepOwner owner, NVector2 position, PlayerInitializationData player) => null;
}
