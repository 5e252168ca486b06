using System.IO;
using System.Linq;

namespace Gloamcraft.Battle.Tests;

public sealed class BattleEndTests : IDisposable
{
    private readonly TestMechanics mechanics = new();
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("dumps");

    public BattleEndTests()
    {
        SettingsProvider.UseOnThisThread(mechanics);
        mechanics.General.OvertimeStartTressholdSeconds = 1;
        mechanics.General.OvertimeDamageDealPeriod = 1;
    }

    public void Dispose()
    {
        SettingsProvider.UseOnThisThread(null);
        folder.Delete(true);
    }

    private void Stages(params (long Start, float Share)[] stages) =>
        mechanics.General.OvertimeStages = [.. stages.Select(s =>
            new GeneralBattleSettings.OvertimeStage { StageStartTime = s.Start, DamagePercentage = s.Share })];

    [Fact]
    public void Overtime_damages_both_wizards_and_the_right_player_wins_a_draw()
    {
        Stages((0, 0.1f), (1, 0.5f));
        var simulator = TestBattle.WithWizards();
        var left = simulator.Controller.LeftPlayerWizardCreep!;
        var right = simulator.Controller.RightPlayerWizardCreep!;
        var started = 0;
        simulator.Controller.Subscribe(OvertimeModel.OvertimeStarted, () => started++);
        simulator.Run(20);
        Assert.Equal((100, 0), ((int)(float)left.CurrentHealth, started));
        simulator.Run(1);
        Assert.Equal((90, 90, 1), (Health(left), Health(right), started));
        simulator.Run(20);
        Assert.Equal(90, Health(left));
        simulator.Run(1);
        Assert.Equal((40, 1), (Health(left), started));
        simulator.Run(21);
        Assert.Equal((true, CreepOwner.RightPlayer), (simulator.BattleHasEnded, simulator.Controller.Winner));
    }

    private static int Health(Creep creep) => (int)MathF.Round((float)creep.CurrentHealth);

    [Fact]
    public void Overtime_works_with_late_or_missing_stages()
    {
        Stages((30, 0.1f), (60, 0.5f));
        var simulator = TestBattle.WithWizards();
        simulator.Run(21);
        Assert.Equal(90, Health(simulator.Controller.LeftPlayerWizardCreep!));
        Stages();
        simulator.Run(100);
        Assert.Equal(90, Health(simulator.Controller.LeftPlayerWizardCreep!));
    }

    private sealed class FailingEvents : IBattleEvents
    {
        public readonly List<string> Seen = new();

        void IBattleEvents.UnitDied(BattleTracker battle, Creep creep) => throw new InvalidOperationException();

        void IBattleEvents.DamageWizard(BattleTracker battle, BaseBattleObject? source, Creep target, NFloat damage) =>
            Seen.Add($"{battle.GetUserId(target)} lost {damage}");
    }

    [Fact]
    public void Failing_event_listener_does_not_affect_the_battle()
    {
        using var log = new LogCapture();
        var events = new FailingEvents();
        var plain = TestBattle.WithWizards();
        var simulator = new BattleSimulator(plain.BattleData, services: new BattleServices { Events = events });
        simulator.BattleData.Settings.MapSettings!.InstantiateLanes(simulator);
        simulator.BattleData.Settings.MapSettings.InstantiateCastles(simulator);
        using var current = CurrentBattle.Enter(simulator);
        var unit = simulator.Place(UnitType.Melee, CreepOwner.LeftPlayer, 0);
        unit.TakeDamageRaw(null, 1000, null);
        simulator.Controller.RightPlayerWizardCreep!.TakeDamageRaw(null, 30, null);
        simulator.Run(40);
        Assert.Same(unit, Assert.Single(simulator.Controller.BattleTracker.DeadStuff));
        Assert.Equal(Tick.TickDuration * 40, unit.TimeSinceDeath);
        Assert.Equal("2 lost 30", events.Seen[0]);
        Assert.Equal(30, simulator.Controller.BattleTracker.GetDamageDealt(CreepOwner.LeftPlayer));
    }

    private sealed class Host(BattleSimulator simulator, string folder) : IBattleStateHost
    {
        public readonly List<string> Hashes = new();
        public readonly List<string> Dumps = new();
        public BattleSimulator Simulator => simulator;
        public bool IsOutOfSync { get; set; }
        public string CurrentUser => "me";
        public string AppVersion => "1.2";
        public string PersistentDataFolder => folder;

        public void SendHash(Protocol.SaveTickHashRequest request) =>
            Hashes.Add(request.tickTime + ":" + Convert.ToHexString(request.hashCode!));

        public void UploadDump(string battleId, string? leftUserName, string? rightUserName, string tick, string data)
        {
            Dumps.Add(tick + data);
            throw new InvalidOperationException();
        }
    }

    [Fact]
    public void Equal_battles_have_equal_hashes_and_a_divergence_is_dumped_once()
    {
        using var log = new LogCapture();
        Host Run(NFloat x)
        {
            var simulator = TestBattle.WithWizards();
            simulator.Place(UnitType.Melee, CreepOwner.LeftPlayer, x);
            simulator.Place(UnitType.Ranged, CreepOwner.RightPlayer, 3);
            var host = new Host(simulator, folder.FullName);
            var state = new BattleLogicSerialization(host);
            for (var i = 0; i < 5; i++)
            {
                simulator.Run(BattleLogicSerialization.NuberOfTicksToSkipWhenCheckingForOutOfSync);
                host.IsOutOfSync = i > 1;
                state.Tick();
            }
            return host;
        }

        var one = Run(-3);
        var same = Run(-3);
        var other = Run(-2);
        Assert.Equal(one.Hashes, same.Hashes);
        Assert.NotEqual(one.Hashes, other.Hashes);
        Assert.StartsWith("20:", one.Hashes[0]);
        var dump = Assert.Single(one.Dumps);
        Assert.StartsWith("00060", dump);
        Assert.EndsWith("\n\r Settings Hash: " + BattleSettingsHashCode.Instance.Code + "\n\r App Version: 1.2", dump);
    }
}
