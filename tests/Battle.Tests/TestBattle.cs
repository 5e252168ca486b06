namespace Gloamcraft.Battle.Tests;

/// <summary>Creates battles on a field of 20 by 10 with lanes at -2, 0 and 2.</summary>
internal static class TestBattle
{
    public static BattleSimulator WithoutPlayers(string id = "abc", IViewScheduler? view = null) => Create(id, null, null, view);

    public static BattleSimulator WithWizards(string id = "abc", IViewScheduler? view = null)
    {
        var simulator = Create(id, Player(1), Player(2), view);
        simulator.BattleData.Settings.MapSettings!.InstantiateCastles(simulator);
        return simulator;
    }

    public static void Run(this BattleSimulator simulator, int ticks = 1)
    {
        for (var i = 0; i < ticks; i++)
            simulator.Tick(EmptyTick(simulator.NumberOfTicksDone * Tick.DiscreteTickSize));
    }

    public static Tick EmptyTick(long time = 0) => new(time, true, CreepOwner.UndefinedCreepOwner, null, null, null, false, null);

    public static Creep Place(this BattleSimulator simulator, UnitType type, CreepOwner owner, NFloat x, int lane = 0) =>
        simulator.Controller.SpawnCreep(type, owner, new NVector2(x, simulator.Controller.AllLanes[lane + 1]))!;

    private static BattleSimulator Create(
        string id, PlayerInitializationData? left, PlayerInitializationData? right, IViewScheduler? view)
    {
        var settings = new BattleMechanicsSettings { MapSettings = new SingleMapLayoutSettings { Width = 20, Height = 10 } };
        settings.ManaSettings.Add(new ManaSettings { ManaCap = 2, ManaPerSecond = 1, ManaCapLifetime = 10 });
        var simulator = new BattleSimulator(
            new BattleInitializationData(id, BattleType.Multiplayer, left, right, settings, null, 0, false), viewScheduler: view);
        settings.MapSettings.InstantiateLanes(simulator);
        return simulator;
    }

    private static PlayerInitializationData Player(long userId) => new()
    {
        PlayerType = WizardPlayerType.Test,
        Wizard = new BattleWizardInfo { WizardType = WizardType.Paladin },
        UserInfo = new BattleUserInfo { UserId = userId, Level = 1 },
    };
}
