using System.Diagnostics;
using Gloamcraft.Battle;

/// <summary>Measures the time and the allocations of a tick with 40 units that fight forever.</summary>
internal static class BattleTickBenchmark
{
    private const int Ticks = 20_000;

    public static void Run()
    {
        SettingsProvider.DefaultProvider = new Mechanics();
        var simulator = CreateBattle();
        Measure(simulator);
        Measure(simulator);
    }

    private static void Measure(BattleSimulator simulator)
    {
        var tick = new Tick(0, true, default, null, null, null, false, null);
        for (var i = 0; i < Ticks; i++)
            simulator.Tick(tick);
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        var started = Stopwatch.GetTimestamp();
        for (var i = 0; i < Ticks; i++)
            simulator.Tick(tick);
        var time = Stopwatch.GetElapsedTime(started);
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        Console.WriteLine(
            $"{simulator.Controller.AllCreeps.Count - 2} units: {time.TotalMicroseconds / Ticks:0.0} microseconds "
            + $"and {allocated / Ticks} bytes a tick");
    }

    private static BattleSimulator CreateBattle()
    {
        var settings = new BattleMechanicsSettings { MapSettings = new SingleMapLayoutSettings { Width = 20, Height = 10 } };
        settings.ManaSettings.Add(new ManaSettings { ManaCap = 2, ManaPerSecond = 1, ManaCapLifetime = 1e6f });
        var simulator = new BattleSimulator(new BattleInitializationData("abc", default, null, null, settings, null, 0, false));
        settings.MapSettings.InstantiateLanes(simulator);
        var battle = simulator.Controller;
        var wizard = new PlayerInitializationData();
        battle.AddWizard(CreepOwner.LeftPlayer, new NVector2(-10, battle.MiddleLane), wizard);
        battle.AddWizard(CreepOwner.RightPlayer, new NVector2(10, battle.MiddleLane), wizard);
        for (var i = 0; i < 40; i++)
        {
            var owner = i % 2 == 0 ? CreepOwner.LeftPlayer : CreepOwner.RightPlayer;
            battle.SpawnCreep(UnitType.Melee, owner, new NVector2(i % 2 == 0 ? -i / 5f : i / 5f, battle.AllLanes[i % 3]));
        }
        return simulator;
    }

    private sealed class Mechanics : SettingsProvider
    {
        private readonly CreepMechanicsSettings unit = new()
        {
            maxHealth = 1e6f,
            walkSpeed = 1,
            sizeRadius = 0.3f,
            AttackSettings = new AttackStrategySettings { attackDamage = 0.01f },
        };

        private readonly GeneralBattleSettings general = new()
        {
            MeleeAttackRange = 1,
            AttackSpeed = 1,
            Upswing = 0.5f,
            SpeedMultiplier = 1,
            OvertimeStartTressholdSeconds = 1e8f,
        };

        public override T? GetSettings<T>(string path) where T : class => null;

        public override CreepMechanicsSettings GetUnitSetting(UnitType type) => unit;

        public override GeneralBattleSettings GeneralBattleSettings => general;
    }
}
