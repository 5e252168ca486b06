using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

public static partial class BattleCommands
{
    private const float CircleRadius = 2;
    private const int GraveSeconds = 30;
    private const int SpawnerSeconds = 8;

    [ExecutableCommand]
    public static long SpawnUnitAtPosition(UnitType unit, CreepOwner owner, float x, float y) => SpawnUnit(unit, owner, x, y);

    [ExecutableCommand]
    public static long SpawnUnit(UnitType unit, CreepOwner owner, float x, float y) =>
        Field.SpawnCreep(unit, owner, At(x, y), LevelInfo.NoUpgrades)?.InstanceId
            ?? throw new CommandException($"{unit} cannot be spawned.");

    [ExecutableCommand]
    public static long SpawnTestUnit(UnitType unit) => SpawnUnit(unit, CreepOwner.LeftPlayer, 0, 0);

    [ExecutableCommand]
    public static void SpawnUnitCircle(UnitType unit, CreepOwner owner, int number)
    {
        for (var i = 0; i < number; i++)
        {
            var (sine, cosine) = MathF.SinCos((float)i / number * MathF.Tau);
            SpawnUnit(unit, owner, CircleRadius * sine, CircleRadius * cosine);
        }
    }

    [ExecutableCommand]
    public static void CreateSpawner(UnitType unit, CreepOwner owner, float x, float y)
    {
        var field = Field;
        new Spawner(unit) { Owner = owner, Position = At(x, y), SpawnRate = SpawnerSeconds }.Initialize(field);
    }

    [ExecutableCommand]
    public static long SpawnWizard(WizardType wizard, CreepOwner owner, float x, float y)
    {
        var field = Field;
        var creep = new WizardCreep(wizard, userLevel: 1) { Owner = owner, Position = At(x, y), MaxHealth = 1000 };
        creep.Initialize(field);
        return creep.InstanceId;
    }

    [ExecutableCommand]
    public static long SpawnTestWizard(WizardType wizard) => SpawnWizard(wizard, CreepOwner.LeftPlayer, 0, 0);

    [ExecutableCommand]
    public static void MoveUnit(long unitId, float x, float y) => UnitOf(Started(Running), unitId).Position = At(x, y);

    [ExecutableCommand]
    public static string ListAllUnits() => Started(Master.Simulator).AllCreeps is [_, ..] creeps
        ? string.Concat(creeps.Select(creep => $"{creep.Type} {creep.Owner} {creep.InstanceId}\n"))
        : "No units on the battlefield";

    [ExecutableCommand]
    public static void KillUnit(long unitId) => Find(Field, unitId)?.Deactivate();

    [ExecutableCommand]
    public static void KillUnitAndSpawnGrave(long unitId)
    {
        if (Find(Field, unitId) is not { } unit)
            return;
        unit.Kill(unit);
        new Grave(unit, GraveSeconds, unit.Owner).Initialize(Field);
    }

    [ExecutableCommand]
    public static void KillMinions() => Deactivate(Field.AllCreeps.Where(creep => !creep.IsWizardly));

    [ExecutableCommand]
    public static void KillEverything() => Deactivate(Field.AllBattleObjects.Where(thing => thing is not WizardCreep));

    [ExecutableCommand]
    public static void KillAllSpells() => Deactivate(Running?.Controller.AllSpells ?? []);

    [ExecutableCommand]
    public static void ClearAllBattleObjects()
    {
        KillEverything();
        KillAllSpells();
    }

    [ExecutableCommand]
    public static void DisposeEverything()
    {
        KillEverything();
        foreach (var view in SceneObject.FindComponents<BattleObjectView>())
        {
            view.Dispose();
            Master.ViewController?.DisposeView(view);
        }
    }

    /// <summary>Makes the opponent lose.</summary>
    [ExecutableCommand]
    public static void Cheat()
    {
        if (Running is { OpponentPlayer: { } opponent } battle)
            battle.Controller.KillWizard(opponent.Owner);
    }

    [ExecutableCommand]
    public static void MillionHealthCastle(CreepOwner owner)
    {
        if (Field.GetWizard(owner) is { } wizard)
        {
            wizard.MaxHealth = 1e10f;
            wizard.CurrentHealthPercent = NFloat.One;
        }
    }

    [ExecutableCommand]
    public static void SetHealth(long unitId, float health) => UnitOf(Started(Running), unitId).CurrentHealth = health;

    [ExecutableCommand]
    public static void SetHealthToMax(long unitId)
    {
        var unit = UnitOf(Started(Running), unitId);
        unit.CurrentHealth = unit.MaxHealth;
    }

    [ExecutableCommand]
    public static float GetHealth(long unitId) =>
        Find(Master.Simulator?.Controller, unitId) is { } unit ? (float)unit.CurrentHealth : -1;

    [ExecutableCommand]
    public static float GetAttackDamage(long unitId) =>
        Find(Master.Simulator?.Controller, unitId) is { } unit ? (float)unit.AttackDamage : -1;

    private static NVector2 At(float x, float y) => new((NFloat)x, (NFloat)y);

    private static BattleLogicController Started(BattleSimulator? battle) =>
        battle?.Controller ?? throw new CommandException("Battle not started");

    private static Creep? Find(BattleLogicController? field, long id) => field?.AllCreeps.Find(creep => creep.InstanceId == id);

    private static Creep UnitOf(BattleLogicController field, long id) =>
        Find(field, id) ?? throw new CommandException("Unit not found");

    /// <summary>The list is copied first, because deactivating an object can create new ones.</summary>
    private static void Deactivate(IEnumerable<BaseBattleObject> things) => things.ToList().ForEach(thing => thing.Deactivate());
}
