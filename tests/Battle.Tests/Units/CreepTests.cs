using System.Linq;

namespace Gloamcraft.Battle.Tests;

public class CreepTests : IDisposable
{
    private static readonly UnitType Tank = (UnitType)900, Slow = (UnitType)901, Healing = (UnitType)902, Rotting = (UnitType)903;

    private readonly TestMechanics mechanics = new();
    private readonly BattleSimulator simulator;

    public CreepTests()
    {
        mechanics.Add(Tank, Still(128));
        mechanics.Add(Slow, Still(20));
        mechanics.Add(Healing, Still(100)).MagicHeal = 10;
        mechanics.Add(Rotting, Still(100)).CreepStats.Add(new()
        {
            Key = LevelUpDiffKey.DecayPercentage,
            Value = 0.125f,
            Type = CreepMechanicsSettings.CreepStatType.Percent,
        });
        SettingsProvider.UseOnThisThread(mechanics);
        simulator = TestBattle.WithWizards();
    }

    public void Dispose() => SettingsProvider.UseOnThisThread(null);

    private static CreepMechanicsSettings Still(float health) =>
        new() { maxHealth = health, sizeRadius = 0.25f, AttackSettings = new() { attackDamage = 5 } };

    private Creep Left(UnitType type, NFloat x, int lane = 0) => simulator.Place(type, CreepOwner.LeftPlayer, x, lane);

    private Creep Right(UnitType type, NFloat x, int lane = 0) => simulator.Place(type, CreepOwner.RightPlayer, x, lane);

    [Fact]
    public void Hit_returns_its_damage_and_health_changes_with_the_maximum()
    {
        var creep = Left(Tank, 0);
        creep.CurrentHealth = 32;
        Assert.Equal((NFloat)32, creep.TakeDamage(null, 64, null));
        Assert.Equal((NFloat)(-32), creep.CurrentHealth);

        creep.CurrentHealth = 96;
        creep.Heal(64, null);
        Assert.Equal((NFloat)128, creep.CurrentHealth);
        creep.CurrentHealth = 64;
        creep.ModifyMaxHealth(StatModifier.RelativeIncrease(1));
        Assert.Equal((NFloat)128, creep.CurrentHealth);
        Assert.Equal(NFloat.Zero, creep.TakeLifetimeDamage(0));
    }

    /// <summary>
    /// Leeching and linking spells use the negative health in all clients and recordings, so it must not change.
    /// </summary>
    [Fact]
    public void Damage_after_death_is_not_shown_as_healing_and_still_lowers_the_health()
    {
        var creep = TestBattle.WithWizards(view: new IViewScheduler()).Place(Tank, CreepOwner.LeftPlayer, 0);
        creep.CurrentHealth = -32;
        Assert.Equal((NFloat)(-32), creep.TakeDamage(null, 8, null));
        Assert.Equal((NFloat)(-40), creep.CurrentHealth);
        creep.Kill(null);
        Assert.Equal([NFloat.Zero, NFloat.Zero], creep.HealthChanges.Select(change => change.HealthChange));
    }

    [Fact]
    public void Physical_immunity_does_not_stop_other_damage()
    {
        var creep = Left(Tank, 0);
        creep.ApplyPhysicalDamageImmunity();
        Assert.Equal(NFloat.Zero, creep.TakeDamage(Right(Tank, 5), 10, null));
        Assert.Equal((NFloat)10, creep.TakeDamage(null, 10, null));
    }

    [Fact]
    public void Attack_hits_in_its_tick_11_and_the_next_attack_starts_in_tick_21()
    {
        var attacker = Left(Slow, 0);
        var target = Right(Tank, 0.9f);
        var hits = new List<long>();
        for (var tick = 1; tick <= 32; tick++)
        {
            var before = target.CurrentHealth;
            simulator.Run();
            if (target.CurrentHealth < before)
                hits.Add(tick);
            if (tick == 21)
                Assert.Equal(NFloat.Zero, attacker.AttackProgress);
        }
        Assert.Equal([11, 32], hits);
    }

    [Theory]
    [InlineData(0.9f, 0.85f, 0)] // hardly nearer: the last target again
    [InlineData(0.9f, 0.7f, 1)]
    public void Attacker_changes_its_target_only_for_a_clearly_nearer_one(float first, float second, int hit)
    {
        var attacker = Left(Slow, 0);
        Creep[] targets = [Right(Tank, first), Right(Tank, 5)];
        attacker.PerformBasicAttack();
        Assert.Equal((NFloat)123, targets[0].CurrentHealth);
        targets[1].Position.x = second;
        attacker.PerformBasicAttack();
        Assert.Equal(
            hit == 0 ? (118, 128) : (123, 123), ((int)(float)targets[0].CurrentHealth, (int)(float)targets[1].CurrentHealth));
    }

    [Fact]
    public void Units_behind_the_attacker_invisible_or_on_another_lane_are_no_targets()
    {
        var creep = Left(Slow, 0);
        Creep behind = Right(Tank, -0.5f), elsewhere = Right(Tank, 0.5f, 1), ahead = Right(Tank, 0.5f);
        Assert.Equal(
            (false, false, true),
            (creep.IsInAttackRange(behind), creep.IsInAttackRange(elsewhere), creep.IsInAttackRange(ahead)));
        Assert.False(creep.IsInAttackRange(null));
        Assert.Same(ahead, creep.FindTarget());
        ahead.ApplyInvisibility();
        Assert.Same(simulator.Controller.RightPlayerWizardCreep, creep.FindTarget());
    }

    [Fact]
    public void Projectile_starts_after_one_tick_and_hits_the_first_enemy_on_its_way()
    {
        var archer = Left(UnitType.Ranged, 0);
        Creep far = Right(Tank, 3), near = Right(Tank, 1.2f), otherLane = Right(Tank, 1, 1);
        using (CurrentBattle.Enter(simulator))
            archer.PerformBasicAttack();
        var shot = simulator.Controller.AllBattleObjects.OfType<MinionProjectile>().Single();
        Assert.Equal(300000, shot.InstanceId);
        simulator.Run();
        Assert.Equal(NFloat.Zero, shot.TotalDistanceTraveled);
        simulator.Run(3);
        Assert.False(shot.IsActive);
        Assert.Equal(
            (124, 128, 128),
            ((int)near.CurrentHealth.Round(), (int)far.CurrentHealth.Round(), (int)otherLane.CurrentHealth.Round()));
    }

    [Theory, InlineData(0f, 0f, 0), InlineData(1f, 1.049f, 9), InlineData(2f, 2.001f, 10), InlineData(3f, 3.2f, 1)]
    public void Push_moves_a_creep_by_a_limited_distance(float maxDistance, float moved, int steps)
    {
        var creep = Left(Tank, 1);
        var push = FanOut.FanOutCreep(creep, NVector2At(0), 0, maxDistance, false, null)!;
        var taken = 0;
        while (push.IsActive)
        {
            var before = creep.Position.x;
            push.Act(Tick.TickDuration);
            if (creep.Position.x != before)
                taken++;
        }
        Assert.Equal(steps, taken);
        Assert.Equal(1 + moved, (float)creep.Position.x, 0.01f);
        Assert.Null(FanOut.FanOutCreep(simulator.Controller.LeftPlayerWizardCreep, NVector2At(0), 0, 1, false, null));
    }

    [Fact]
    public void Scale_changes_gradually_in_21_ticks()
    {
        var creep = Left(Tank, 0);
        creep.TargetScale = 2;
        simulator.Run(19);
        Assert.True(creep.CurrentScale < 2 && creep.CurrentScale > 1.99f);
        simulator.Run(2);
        Assert.Equal((NFloat)2, creep.CurrentScale);
    }

    [Fact]
    public void Self_healing_and_decay_happen_once_per_period()
    {
        Creep healing = Left(Healing, -5, 1), rotting = Left(Rotting, -5, -1);
        healing.CurrentHealth = 50;
        simulator.Run(21);
        Assert.Equal((50, 100), ((int)healing.CurrentHealth.Round(), (int)rotting.CurrentHealth.Round()));
        simulator.Run();
        Assert.Equal((60, 87), ((int)healing.CurrentHealth.Round(), (int)rotting.CurrentHealth.Round()));
    }

    [Fact]
    public void Transmuted_unit_keeps_its_percentage_of_health()
    {
        var creep = Left(Tank, 2);
        creep.CurrentHealthPercent = 0.5f;
        Assert.Null(creep.Transmute(Tank, null));
        var successor = creep.Transmute(Slow, null)!;
        Assert.Equal((false, (NFloat)10, (NFloat)2), (creep.IsActive, successor.CurrentHealth, successor.Position.x));
        Assert.Same(creep, successor.Parent);
    }

    [Fact]
    public void Units_that_a_necromancer_has_turned_into_skeletons_return_when_it_dies()
    {
        mechanics.Add(UnitType.SkeletonSwordsman, Still(10));
        mechanics.Add(UnitType.Necromancer, Still(10));
        Creep enemy = Right(Tank, 2), skeleton = Right(UnitType.SkeletonSwordsman, 4);
        var necromancer = Left(UnitType.Necromancer, 0);
        necromancer.CanExecuteSpawnAction = true;
        necromancer.ExecuteSpawnAction();
        Assert.Equal((false, true), (enemy.IsActive, skeleton.IsActive));
        necromancer.Kill(null);
        simulator.Run();
        Assert.Equal([UnitType.SkeletonSwordsman, Tank], Units().Select(c => c.Type).Order());
    }

    [Fact]
    public void Catapult_attacks_only_the_wizard_and_a_wounded_highlander_does_less_damage()
    {
        mechanics.Add(UnitType.Catapult, Still(10));
        mechanics.Add(UnitType.Highlander, Still(100)).CreepStats
            .Add(new() { Key = LevelUpDiffKey.MaxAttackDecrease, Value = 0.5f });
        var catapult = Left(UnitType.Catapult, 0);
        Assert.False(catapult.IsValidAttackTarget(Right(Tank, 0.5f)));
        Assert.Same(simulator.Controller.RightPlayerWizardCreep, catapult.FindTarget());

        var highlander = Left(UnitType.Highlander, 0, 1);
        highlander.CurrentHealthPercent = 0.5f;
        highlander.ResetModifiers();
        Assert.Equal((NFloat)3.75f, highlander.AttackDamage);
    }

    private IEnumerable<Creep> Units() =>
        simulator.Controller.AllCreeps.Where(c => c is not WizardCreep && c.Type != UnitType.Necromancer);

    private NVector2 NVector2At(NFloat x) => new(x, simulator.Controller.MiddleLane);
}
