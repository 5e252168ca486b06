using System.Linq;

namespace Gloamcraft.Battle.Tests;

/// <summary>Tests cards that jump between units or move units: which units they affect, when, and how they end.</summary>
public class JumpingSpellsTests() : StandingUnitsTests(health: 100)
{
    private const SpellType Card = SpellType.Lightning;

    private T OnOwnUnit<T>(T record, float duration) where T : SpellSettings
    {
        record.targets = SettingsTargets.YourOwn;
        return OnOne(record, duration);
    }

    private T OnOne<T>(T record, float duration) where T : SpellSettings
    {
        record.isSingleTargetSpell = true;
        return mechanics.Add(Card, record, duration);
    }

    [Fact]
    public void Feast_of_souls_strengthens_its_target_when_units_nearby_die()
    {
        Creep target = mechanics.Left(0), friend = mechanics.Left(-2), enemy = mechanics.Right(1.5f), far = mechanics.Right(4);
        OnOwnUnit(new FeastOfSoulsSpellSettings
        {
            affectedTargets = Both,
            spellRadius = 2,
            attackIncrease = 3,
            healthIncrease = 10,
            NormalSpeed = 2,
            TangentSpeed = 1,
            durationSettings = new() { hasDuration = true, totalDuration = 9, prepareCreepsDuration = 2 },
        }, 0);
        var feast = (FeastOfSoulsSpell)mechanics.Cast(Card, 0);
        mechanics.Simulator.Run(5);
        friend.Kill(null);
        enemy.Kill(null);
        far.Kill(null);
        mechanics.Simulator.Run(40);
        mechanics.Left(1).Kill(null);
        mechanics.Simulator.Run(40);
        Assert.Equal(((NFloat)6, (NFloat)20), (feast.AttackIncrease, feast.HealthIncrease));
        Assert.Equal(((NFloat)11, (NFloat)120), (target.AttackDamage, target.MaxHealth));
    }

    [Theory]
    [InlineData(2, false, "10 10 0 0")]
    [InlineData(3, false, "10 10 10 0")]
    [InlineData(4, false, "10 10 10 0")]
    [InlineData(4, true, "10 10 10 10")]
    public void Chain_lightning_jumps_as_often_as_its_record_says(int jumps, bool lastComesNearer, string expected)
    {
        Creep[] row = [mechanics.Right(0.2f), mechanics.Right(1), mechanics.Right(1.9f), mechanics.Right(2.9f)];
        OnOne(new ChainLightningSpellSettings
        {
            JumpCount = jumps,
            JumpRadius = 1,
            primaryDamage = Damage(10),
            stunDuration = 1,
            durationSettings = new()
            {
                hasDuration = true,
                totalDuration = 3,
                usesTickTimer = true,
                tickTimerPeriod = 0.1f,
                firstTickOffset = 0,
            },
        }, 0);
        var lightning = mechanics.Cast(Card, 0);
        mechanics.Simulator.Run();
        Assert.Equal([10, 0, 0, 0], Lost(row));
        if (lastComesNearer)
            row[3].Position.x = 2.5f;
        mechanics.Simulator.Run(10);
        Assert.Equal(expected, string.Join(' ', Lost(row)));
        Assert.False(lightning.IsActive);
        Assert.Equal(row.Last(creep => creep.CurrentHealthPercent < NFloat.One), row.Single(creep => creep.IsStunned));
    }

    [Theory]
    [InlineData(0, "20 20 20 20 0")]
    [InlineData(1, "20 0 0 0 0")]
    [InlineData(3, "20 20 20 0 0")]
    public void Fire_chain_burns_each_unit_of_a_lane_once_up_to_its_limit(int victims, string expected)
    {
        Creep[] row =
            [mechanics.Right(0), mechanics.Right(2), mechanics.Right(3), mechanics.Right(-5), mechanics.Right(0, lane: 1)];
        OnOne(new FireChainSpellSettings
        {
            maxNumberOfVictims = victims,
            outOfBodyDuration = 2,
            primaryDamage = Damage(20, SpellTiming.Instant),
            projectileSpeed = 10,
            durationSettings = new() { hasDuration = true, totalDuration = 0.5f, postEffectDuration = 2 },
        }, 0);
        mechanics.Cast(Card, 0);
        mechanics.Simulator.Run(120);
        Assert.Equal(expected, string.Join(' ', Lost(row)));
        Assert.Empty(mechanics.Battle.AllSpells);
    }

    [Fact]
    public void Dragons_breath_weakens_with_each_target_and_still_flies_to_dead_ones()
    {
        Creep[] row = [mechanics.Right(0), mechanics.Right(1), mechanics.Right(3), mechanics.Right(4)];
        OnOne(new DragonsBreathSpellSettings
        {
            maxTargetCount = 3,
            multiplier = 0.5f,
            primaryDamage = Damage(40),
            projectileSpeed = 10,
        }, 0);
        var breath = (DragonsBreathSpell)mechanics.Cast(Card, 0);
        mechanics.Simulator.Run(5);
        Assert.InRange((float)breath.CurrentProgress, 0.2f, 0.3f);
        row[0].Kill(null);
        mechanics.Simulator.Run(40);
        Assert.Equal([100, 20, 10, 0], Lost(row));
        Assert.False(breath.IsActive);
    }

    [Theory]
    [InlineData(null, 2, 0)]
    [InlineData(1.5f, 1.5f, 30)]
    [InlineData(2.5f, 2, 30)]
    [InlineData(5f, 2, 0)]
    public void Jump_ends_at_the_nearest_enemy_or_at_its_maximum_distance(float? enemy, float landing, int lost)
    {
        var jumper = mechanics.Left(0);
        var struck = enemy is { } x ? mechanics.Right(x) : mechanics.Right(9, lane: 1);
        OnOwnUnit(
            new JumpSpellSettings
            {
                LiftTime = 0.2f,
                FlySpeed = 4,
                MaxFlyDistance = 2,
                primaryDamage = Damage(30),
                stunDuration = 1,
            }, 3);
        var jump = mechanics.Cast(Card, 0);
        mechanics.Simulator.Run(15);
        Assert.Equal(((NFloat)landing, false), (jumper.Position.x, jump.IsActive));
        Assert.Equal([lost], Lost(struck));
        Assert.Equal(lost > 0, struck.IsStunned);
    }

    [Theory]
    [InlineData(0.3f)]
    [InlineData(0.5f)]
    public void Killing_spree_hits_as_many_enemies_as_its_record_says_once_each(float size)
    {
        var melee = mechanics.Units[UnitType.Melee];
        melee.sizeRadius = size;
        Creep[] row = [mechanics.Right(2), mechanics.Right(3.7f), mechanics.Right(5.2f)];
        melee.AttackSettings!.StrategyType = AttackStrategyType.Melee;
        var killer = mechanics.Left(0);
        OnOwnUnit(new KillingSpreeSpellSettings { MaxTargets = 2, spellRadius = 3, primaryDamage = Damage(0, share: 3) }, 9);
        var spree = mechanics.Cast(Card, 0);
        for (var i = 0; i < 200 && spree.IsActive; i++)
            mechanics.Simulator.Run();
        Assert.Equal([15, 15, 0], Lost(row));
        Assert.InRange((float)killer.Position.x, 2.5f, 4f);
    }

    [Fact]
    public void Killing_spree_needs_an_enemy_nearby()
    {
        mechanics.Left(0);
        mechanics.Right(4);
        OnOwnUnit(new KillingSpreeSpellSettings { spellRadius = 3 }, 9);
        Assert.Equal("error_message_need_close_enemy", mechanics.Cast(Card, 0).GetFailMessage());
    }

    [Fact]
    public void Charge_ends_with_damage_to_all_enemies_nearby()
    {
        mechanics.Units[UnitType.Melee].walkSpeed = 1;
        Creep runner = mechanics.Left(0), hit = mechanics.Right(3, UnitType.Ranged),
            beside = mechanics.Right(3.5f, UnitType.Ranged);
        var elsewhere = mechanics.Right(3, UnitType.Ranged, 1);
        OnOwnUnit(
            new ChargeSpellSettings
            {
                WalkMultiplier = 4,
                spellRadius = 1,
                fanOutMaxDistance = 1,
                primaryDamage = Damage(0, share: 4),
            }, 5);
        var charge = mechanics.Cast(Card, 0);
        mechanics.Simulator.Run(5);
        Assert.Equal(CreepActionType.Charge, runner.CurrentActionType);
        mechanics.Simulator.Run(20);
        Assert.False(charge.IsActive);
        Assert.Equal([20, 20, 0], Lost(hit, beside, elsewhere));
        Assert.True(hit.Position.x > 3.2f);
    }

    [Theory]
    [InlineData(CreepOwner.LeftPlayer, 1, 3, false)]
    [InlineData(CreepOwner.RightPlayer, -1, -3, false)]
    [InlineData(CreepOwner.LeftPlayer, 0, 3, true)]
    public void Ghost_rush_moves_a_unit_through_enemies_and_damages_them(CreepOwner side, int lane, int end, bool diesBefore)
    {
        var ghost = mechanics.Simulator.Place(UnitType.Melee, side, 0, lane);
        var enemy = mechanics.Simulator.Place(UnitType.Melee, CreepOwnerUtil.GetOpposite(side), end * 0.5f, lane);
        OnOwnUnit(new GhostRushSpellSettings
        {
            travelDistance = 3,
            projectileRadius = 0.5f,
            primaryDamage = Damage(25),
            durationSettings = new() { hasDuration = true, totalDuration = 3, prepareCreepsDuration = 0.5f },
        }, 0);
        var rush = mechanics.Cast(Card, 0, lane, side);
        mechanics.Simulator.Run(5);
        if (diesBefore)
            ghost.Kill(null);
        mechanics.Simulator.Run(30);
        Assert.Equal(((NFloat)end, false), (ghost.Position.x, rush.IsActive));
        Assert.Equal([25], Lost(enemy));
    }

    [Fact]
    public void Fire_grip_pulls_enemies_close_and_throws_them_back()
    {
        Creep[] row = [mechanics.Right(1.5f), mechanics.Right(2), mechanics.Right(-1), mechanics.Right(4.5f)];
        var gripping = mechanics.Left(0);
        OnOwnUnit(new FireGripSpellSettings
        {
            spellRadius = 2.5f,
            offset = 0.5f,
            spreadAngle = 45,
            fanOutCreepsOnEnd = true,
            primaryDamage = Damage(30),
        }, 2);
        mechanics.Cast(Card, 0);
        mechanics.Simulator.Run(38);
        Assert.All(row.Take(2), creep => Assert.InRange((float)(creep.Position.x - gripping.Position.x), 0.55f, 0.7f));
        mechanics.Simulator.Run(20);
        Assert.Equal([30, 30, 0, 0], Lost(row));
        Assert.True(row[0].Position.x > 1);
    }

    [Theory]
    [InlineData(1, 0, 0)]
    [InlineData(-1, 0, 0)]
    [InlineData(0, -1, 0)]
    public void Make_way_moves_enemies_to_the_adjacent_lane(int castLane, int emptied, int into)
    {
        if (castLane != 0)
            emptied = castLane;
        Creep taken = mechanics.Right(0.5f, lane: emptied), aside = mechanics.Right(3, lane: emptied);
        mechanics.Add(Card, new MakeWaySpellSettings { Width = 3, EndYOffset = 0.2f }, 1);
        mechanics.Cast(Card, 0, castLane);
        mechanics.Simulator.Run(25);
        var lanes = mechanics.Battle.AllLanes;
        Assert.Equal((lanes[into + 1], lanes[emptied + 1]), (taken.Lane, aside.Lane));
        Assert.Empty(mechanics.Battle.AllSpells);
    }
}
