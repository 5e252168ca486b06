using System.Linq;

namespace Gloamcraft.Battle.Tests;

/// <summary>Tests the order in which a tick calls its objects. Clients with another order would get different results.</summary>
public class PipelineTests
{
    private readonly BattleSimulator simulator = TestBattle.WithWizards();
    private readonly List<string> log = new();

    private BattleLogicController Battle => simulator.Controller;

    private Probe Add(string name, Action<Probe>? onAct = null)
    {
        var probe = new Probe(name, log, onAct);
        probe.Initialize(Battle);
        return probe;
    }

    private ProbeCreep AddCreep(string name, NFloat x, Action<ProbeCreep>? onAct = null)
    {
        var creep = new ProbeCreep(name, log, onAct) { MaxHealth = 10 };
        Battle.InitializeCreep(creep, CreepOwner.LeftPlayer, new NVector2(x, Battle.MiddleLane), null);
        return creep;
    }

    [Fact]
    public void Object_created_in_a_tick_acts_in_it_after_the_others()
    {
        Add("a", a =>
        {
            if (a.TimeSinceInitialization == 0)
                Add("c");
        });
        Add("b");
        simulator.Run();
        Assert.Equal(["a", "b", "c"], log);
    }

    [Fact]
    public void Object_deactivated_in_a_tick_still_acts_in_it_and_is_removed_afterwards()
    {
        Probe last = null!;
        Add("a", _ => last.Deactivate());
        last = Add("b");
        simulator.Run(2);
        Assert.Equal(["a", "b", "a"], log);
        Assert.DoesNotContain(last, Battle.AllBattleObjects);
    }

    [Fact]
    public void Error_of_one_object_does_not_affect_others()
    {
        Add("a", _ => throw new InvalidOperationException("planted"));
        Add("b");
        simulator.Run(2);
        Assert.Equal(["a", "b", "a", "b"], log);
        Assert.Equal((2, 100), (simulator.NumberOfTicksDone, simulator.CurrentGameTimeMilliseconds));
    }

    [Fact]
    public void Creeps_are_reset_think_act_and_settle_in_this_order()
    {
        AddCreep("a", -1);
        AddCreep("b", 1);
        simulator.Run();
        Assert.Equal(["reset a", "reset b", "think a", "think b", "a", "b", "late a", "late b"], log);
    }

    [Fact]
    public void Creep_without_health_dies_in_the_same_tick_after_all_others_have_acted()
    {
        var a = AddCreep("a", 0, creep => creep.CurrentHealthPercent = 0);
        AddCreep("b", 1);
        Battle.Subscribe(Creep.Died, args =>
            log.Add($"died {((Creep.CreepEventArg)args).Creep} listed {Battle.AllCreeps.Contains(a)}"));
        simulator.Run();
        Assert.Equal(["a", "b", "died a listed False", "late b"], log.Skip(4));
        Assert.DoesNotContain(a, Battle.MiddleLane!.CreepsLeft);
    }

    [Fact]
    public void Delayed_death_happens_in_the_first_tick_without_the_delay()
    {
        var creep = AddCreep("a", 0, a => a.delayDeath = a.TimeSinceInitialization == 0);
        creep.CurrentHealthPercent = 0;
        simulator.Run();
        Assert.True(creep.IsActive);
        simulator.Run();
        Assert.False(creep.IsActive);
    }

    [Fact]
    public void Creep_behind_a_wizard_is_moved_back_to_the_wizard()
    {
        var behind = AddCreep("a", 50);
        var between = AddCreep("b", 3);
        simulator.Run();
        Assert.Equal(((NFloat)10, (NFloat)3), (behind.Position.x, between.Position.x));
    }

    [Fact]
    public void Returned_list_of_creeps_is_cleared_in_the_next_tick()
    {
        AddCreep("a", 0);
        var list = Battle.FindAllCreeps(CreepOwnersMask.AllMinions);
        Assert.Single(list);
        simulator.Run();
        Assert.Empty(list);
    }

    [Theory, InlineData(0.1f, 2), InlineData(0f, 0)]
    public void A_timer_counts_whole_ticks(float seconds, int ticksBefore)
    {
        var fired = false;
        Battle.Invoke(seconds, () => fired = true);
        simulator.Run(ticksBefore);
        Assert.False(fired);
        simulator.Run();
        Assert.True(fired);
        Assert.DoesNotContain(Battle.AllBattleObjects, o => o is SimulationTimer);
    }

    [Fact]
    public void Looping_timer_carries_over_the_remaining_time()
    {
        var fired = new List<long>();
        Battle.Invoke(0.075f, () => fired.Add(simulator.NumberOfTicksDone), loop: true);
        simulator.Run(6);
        Assert.Equal([1, 3, 4], fired);
    }

    [Fact]
    public void Random_timer_chooses_its_next_period_also_after_an_error()
    {
        var calls = 0;
        var timer = new StochasticBattleTimer(1, 2, 0, () =>
        {
            calls++;
            throw new InvalidOperationException("planted");
        }, 42);
        Assert.Throws<InvalidOperationException>(() => timer.Tick(Tick.TickDuration));
        var next = new SimpleRandom(42).Range((NFloat)1, (NFloat)2);
        Assert.Equal(next - Tick.TickDuration, timer.TimeUntilNextProc);
        timer.Tick(Tick.TickDuration);
        Assert.Equal(1, calls);
    }

    [Fact]
    public void Object_ids_come_from_the_range_of_their_kind()
    {
        var fresh = TestBattle.WithoutPlayers().Controller;
        var probe = new Probe("a", log, null);
        probe.Initialize(fresh);
        probe.Initialize(fresh);
        Assert.Equal((200000L, 200001L), (probe.InstanceId, fresh.IDGenerators.DefaultIds.Generate()));
    }

    [Fact]
    public void Battle_state_changes_from_initialised_to_started_and_ended()
    {
        Assert.Equal(BattleState.BattleInitialized, simulator.State);
        simulator.Run();
        Assert.Equal(BattleState.BattleStarted, simulator.State);
        simulator.DeclareWinner(CreepOwner.LeftPlayer);
        Assert.True(simulator.BattleHasEnded);
        Assert.Equal((650, 51), (simulator.CurrentTickDelayedBy(0.6f) - 1, simulator.CurrentTickDelayedBy(NFloat.Epsilon)));
    }

    private sealed class Probe(string name, List<string> log, Action<Probe>? onAct) : BaseBattleObject
    {
        protected override void OnAct(NFloat dT)
        {
            log.Add(name);
            onAct?.Invoke(this);
        }
    }

    private sealed class ProbeCreep(string label, List<string> log, Action<ProbeCreep>? onAct) : Creep
    {
        public override void ResetModifiers() => Note("reset");

        public override void PrepareForAction() => Note("think");

        public override void LateUpdate(NFloat dT) => Note("late");

        protected override void OnAct(NFloat dT)
        {
            log.Add(label);
            onAct?.Invoke(this);
        }

        protected override void InitBrain()
        {
        }

        public override string ToString() => label;

        private void Note(string what) => log.Add(what + " " + label);
    }
}

/// <summary>Errors in views and listeners must not change the battle, because other clients don't have the same ones.</summary>
public class OutsideErrorTests
{
    [Fact]
    public void Errors_of_views_and_listeners_do_not_affect_the_simulation()
    {
        var settings = new BattleMechanicsSettings { MapSettings = new SingleMapLayoutSettings { Width = 20, Height = 10 } };
        var simulator = new BattleSimulator(
            new BattleInitializationData("abc", BattleType.Multiplayer, null, null, settings, null, 0, false), new Broken(), null,
            new BrokenViews());
        settings.MapSettings.InstantiateLanes(simulator);
        var creep = simulator.Place(UnitType.Melee, CreepOwner.LeftPlayer, 0);
        simulator.Run();
        creep.Kill(null);
        simulator.DeclareWinner(CreepOwner.RightPlayer);
        simulator.Run();
        Assert.Equal((2, false, true), (simulator.NumberOfTicksDone, creep.IsActive, simulator.BattleHasEnded));
        Assert.Empty(simulator.Controller.AllBattleObjects);
    }

    private sealed class Broken : BattleStateListener
    {
        public void BattleInitialized()
        {
        }

        public void BattleStarted() => throw new InvalidOperationException("planted");

        public void BattleEnded(CreepOwner winner) => throw new InvalidOperationException("planted");
    }

    private sealed class BrokenViews : IViewScheduler
    {
        public override void NewObjectCreated(ViewableBattleObject view) => throw new InvalidOperationException("planted");

        public override void ObjectDeactivated(ViewableBattleObject view) => throw new InvalidOperationException("planted");

        public override void OnViewEvent(ViewEvent viewEvent) => throw new InvalidOperationException("planted");
    }
}
