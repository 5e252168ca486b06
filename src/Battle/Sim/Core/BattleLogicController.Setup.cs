/*
 * Builds the controller of a battle and fills its lists. SpawnCreep and AddWizard create a unit
 * and pass it to InitializeCreep, which initialises it and then announces it. The Bookkeep methods
 * receive objects during initialisation and do not look for duplicates, so an object must register
 * only once.
 */
namespace Gloamcraft.Battle;

/// <summary>Registration of battle objects. Every object registers here when it is initialised.</summary>
public sealed partial class BattleLogicController
{
    public BattleLogicController(BattleSimulator simulator, IViewScheduler? viewScheduler)
    {
        Simulator = simulator;
        // ViewScheduler is never null. IsShown remembers whether a real one was given.
        ViewScheduler = viewScheduler ?? new IViewScheduler();
        IsShown = viewScheduler != null;
        var settings = simulator.BattleData.Settings;
        // The grid, the tracker and the overtime model receive this controller while it is still
        // being built, so anything their constructors read from it must be assigned before them.
        Grid = new GameGrid(this, settings.MapSettings!.Width, settings.MapSettings.Height);
        BattleTracker = new BattleTracker(this);
        WinningConditions = settings.GenerateWinningConditions(simulator);
        OvertimeModel = new OvertimeModel(this);
    }

    public override IEventDispatcher? ParentEventDispatcher => Simulator;

    /// <summary>
    /// Adds a new object to the lists. Spells, effects, cards and players are not listed here, because they are updated
    /// elsewhere.
    /// </summary>
    public void BookkeepObject(BaseBattleObject battleObject)
    {
        if (battleObject is SpellSettingsObject or WizardPlayer)
            return;
        // The place in this list fixes the order in which objects act in a tick.
        allBattleObjects.Add(battleObject);
        if (battleObject is PhysicalBattleObject body and IObstacle)
            obstacles.Add(body);
        if (battleObject is ViewableBattleObject viewable)
            ShowNewObject(viewable);
    }

    public void BookkeepCreep(Creep creep) => allCreeps.Add(creep);

    public void BookkeepWizard(WizardCreep wizard)
    {
        // A wizard of any other owner is not stored, and a second wizard of the same side replaces
        // the first.
        if (wizard.Owner == CreepOwner.LeftPlayer)
            leftPlayerWizardCreep = wizard;
        else if (wizard.Owner == CreepOwner.RightPlayer)
            rightPlayerWizardCreep = wizard;
    }

    public void BookkeepTower(Creep tower)
    {
        // A tower at exactly y = 0 counts as the bottom one.
        var up = tower.Position.y > NFloat.Zero;
        if (tower.Owner == CreepOwner.LeftPlayer)
        {
            if (up)
                leftPlayerUpTower = tower;
            else
                leftPlayerBottomTower = tower;
        }
        else if (tower.Owner == CreepOwner.RightPlayer)
        {
            if (up)
                rightPlayerUpTower = tower;
            else
                rightPlayerBottomTower = tower;
        }
    }

    /// <summary>Adds a new unit to the field. Its initialisation hooks run before its parent is set.</summary>
    public void InitializeCreep(Creep creep, CreepOwner owner, NVector2 position, BaseBattleObject? parent)
    {
        // Owner and position must be set before Initialize, because registration reads them to
        // choose the side of a wizard and the slot of a tower.
        creep.Owner = owner;
        creep.Position = position;
        creep.Initialize(this);
        creep.Parent = parent;
        creep.Dispatch(Creep.OnSpawned);
        BattleTracker.TrackCreepSpawned(creep);
    }

    /// <summary>Creates a unit and adds it to the field.</summary>
    public Creep? SpawnCreep(
        UnitType type, CreepOwner owner, NVector2 position, LevelInfo? level = null, BaseBattleObject? parent = null)
    {
        var creep = UnitsFactory.Instance.CreateUnit(type, level ?? LevelInfo.NoUpgrades);
        // When the factory returns null, nothing is registered and the caller gets null.
        if (creep != null)
            InitializeCreep(creep, owner, position, parent);
        return creep;
    }

    public WizardCreep AddWizard(CreepOwner owner, NVector2 position, PlayerInitializationData player)
    {
        var data = Simulator.BattleData;
        var wizard = new WizardCreep(player.WizardType, player.UserInfo?.Level ?? 1, data.BattlegroundName);
        // The overrides come before InitializeCreep, so initialisation and OnSpawned already see
        // them. Health needs the setting, while damage applies whenever the player data has a
        // value.
        if (data.Settings.OverrideCastleHp)
            wizard.MaxHealth = player.WizardHealth;
        if (player.WizardDamage is { } damage)
            wizard.AttackDamage = damage;
        InitializeCreep(wizard, owner, position, null);
        return wizard;
    }
}
