/*
 * These tests cover rules that many spells share: when damage falls, how a target is chosen, how
 * stuns, shields and control end, and why a cast is refused. Each one registers a record in
 * SpellMechanics, casts it under the same key and lets the simulator run 20 ticks for each second.
 * Units do not walk but keep their other standard values, so a melee unit starts with 20 health
 * and the expected numbers count from there. The stun and the ripple are started directly, without
 * a card.
 */
using System.Linq;

namespace Gloamcraft.Battle.Tests;

public class SpellEffectTests : IDisposable
{
    private const SpellType Card = SpellType.Lightning;

    /// <summary>
    /// Made anew for each test, because xUnit creates an instance of the class per test. Its
    /// constructor also makes it the mechanics of the current thread.
    /// </summary>
    private readonly SpellMechanics mechanics = new();

    public SpellEffectTests()
    {
        foreach (var unit in mechanics.Units.Values)
            unit.walkSpeed = 0;
    }

    /// <summary>
    /// Takes the mechanics off the thread again, so that the next test on it does not find the
    /// records of this one.
    /// </summary>
    public void Dispose() => mechanics.Dispose();

    private static SettingsDamage Damage(float amount, SpellTiming timing, DamageOrHeal kind = DamageOrHeal.Damage) =>
        new() { absoluteDamage = amount, Timing = timing, damageOrHeal = kind };

    /// <summary>
    /// Instant and OnSpellEnded strike once, 20 - 10 = 10. OnTicks strikes at least twice and uses
    /// up all the health. Custom leaves the damage to the spell's own code, and this spell deals
    /// none, so the unit keeps 20.
    /// </summary>
    [Theory]
    [InlineData(SpellTiming.Instant, 10)]
    [InlineData(SpellTiming.OnSpellEnded, 10)]
    [InlineData(SpellTiming.Custom, 20)]
    [InlineData(SpellTiming.OnTicks, 0)]
    public void Damage_happens_at_the_time_that_the_record_says(SpellTiming timing, int healthLeft)
    {
        var creep = mechanics.Right(0);
        var record = mechanics.Add(Card, new LavaRiftSpellSettings { primaryDamage = Damage(10, timing) }, 2);
        // Can only be set after Add, which creates the durationSettings.
        record.durationSettings!.usesTickTimer = true;
        mechanics.Cast(Card, 0);
        // The spell lasts 40 ticks, so its end and the damage that belongs to it fall within the
        // run.
        mechanics.Simulator.Run(45);
        // Several strikes can push the health below zero, which counts as 0 here.
        Assert.Equal((NFloat)healthLeft, MathNFloat.Max(NFloat.Zero, creep.CurrentHealth));
    }

    [Fact]
    public void Damage_over_time_is_given_per_second()
    {
        var creep = mechanics.Right(0);
        mechanics.Add(Card, new LavaRiftSpellSettings { primaryDamage = Damage(5, SpellTiming.Overtime) }, 1);
        mechanics.Cast(Card, 0);
        mechanics.Simulator.Run(30);
        // 5 damage per second for 1 second leaves 15. The range allows for rounding, since a tick
        // of 0.05 seconds has no exact fixed-point value.
        Assert.InRange((float)creep.CurrentHealth, 14.99f, 15.02f);
    }

    /// <summary>
    /// The ranged unit stands exactly where the card is cast, yet the melee unit beside it is
    /// struck because its maximum is higher. The unit on the other lane has the same maximum and is
    /// not considered. In the result, 1 stands for unharmed.
    /// </summary>
    [Fact]
    public void Creep_with_the_highest_maximum_health_of_the_lane_is_chosen()
    {
        var small = mechanics.Right(0, UnitType.Ranged);
        var great = mechanics.Right(0.5f);
        var elsewhere = mechanics.Right(0, lane: 1);
        mechanics.Add(
            Card,
            new LightningSpellSettings
            {
                extraTargetSettings = ExtraTargetSettings.MaxHealth,
                primaryDamage = Damage(9, SpellTiming.Instant),
            }, 1.5f);
        mechanics.Cast(Card, 0);
        mechanics.Simulator.Run();
        Assert.Equal([1, 0, 1], new[] { small, great, elsewhere }.Select(c => c.CurrentHealthPercent == NFloat.One ? 1 : 0));
    }

    /// <summary>
    /// The second stun starts at tick 15 and returns the same spell instead of adding another. The
    /// first alone would be over by tick 20, but the unit is still stunned at tick 30. At tick 40
    /// the added second has run out too.
    /// </summary>
    [Fact]
    public void Stun_begins_at_once_and_another_one_prolongs_it()
    {
        var creep = mechanics.Right(0);
        var stun = StunSpell.StunCreep(creep, 1, null)!;
        Assert.True(creep.IsStunned);
        mechanics.Simulator.Run(15);
        Assert.Same(stun, StunSpell.StunCreep(creep, 1, null));
        mechanics.Simulator.Run(15);
        Assert.True(creep.IsStunned);
        mechanics.Simulator.Run(10);
        Assert.False(creep.IsStunned);
    }

    /// <summary>
    /// TakeDamage returns the damage that got through, so 0 means blocked. The shield would last 9
    /// seconds, so it is the first hit that uses it up.
    /// </summary>
    [Fact]
    public void Absorb_shield_blocks_one_hit()
    {
        var creep = mechanics.Left(0);
        mechanics.Add(Card, new AbsorbShieldSpellSettings { targets = SettingsTargets.YourOwn, isBuffSpell = true }, 9);
        mechanics.Cast(Card, 0);
        mechanics.Simulator.Run();
        Assert.Equal(NFloat.Zero, creep.TakeDamage(null, 5, null));
        mechanics.Simulator.Run(2);
        Assert.Equal((NFloat)5, creep.TakeDamage(null, 5, null));
    }

    [Fact]
    public void Mind_control_ends_with_its_spell()
    {
        var creep = mechanics.Right(0);
        mechanics.Add(Card, new MindControlSpellSettings { isSingleTargetSpell = true }, 0.5f);
        mechanics.Cast(Card, 0);
        mechanics.Simulator.Run();
        Assert.Equal(CreepOwner.LeftPlayer, creep.Owner);
        mechanics.Simulator.Run(20);
        Assert.Equal(CreepOwner.RightPlayer, creep.Owner);
    }

    /// <summary>
    /// WhatIsWrongWith judges a unit without casting, and null means that nothing is wrong. A
    /// refused cast still returns a spell, which is not ReadyToTick and carries the message.
    /// </summary>
    [Fact]
    public void Refused_cast_reports_the_first_reason()
    {
        var record = mechanics.Add(
            Card, new FreezeSpellSettings { targets = SettingsTargets.Enemy, isBuffSpell = true, stunCreeps = true }, 4);
        var enemy = mechanics.Right(0);
        string? Verdict(Creep creep) => record.WhatIsWrongWith(creep, CreepOwner.LeftPlayer, null);

        Assert.Equal("error_message_cannot_cast_on_enemy_wizard", Verdict(mechanics.Battle.RightPlayerWizardCreep!));
        Assert.Equal("error_message_cannot_cast_on_your_own_unit", Verdict(mechanics.Left(0)));
        Assert.Null(Verdict(enemy));
        Assert.True(mechanics.Cast(Card, 0).ReadyToTick);
        mechanics.Simulator.Run(2);
        Assert.Equal("error_message_already_have_spell", Verdict(enemy));
        var refused = mechanics.Cast(Card, 0);
        Assert.False(refused.ReadyToTick);
        Assert.Equal("error_message_already_have_spell", refused.GetFailMessage());
        Assert.Equal("error_message_no_targets_in_radius", mechanics.Cast(Card, 5).GetFailMessage());
        enemy.Deactivate();
        Assert.Equal("error_message_cannot_cast_unit_died", Verdict(enemy));
    }

    /// <summary>
    /// The increase is 100 without earlier casts, 50 after two and 25 after five. In the cases that
    /// really cast, the maximum afterwards equals the raised health: 50 + 100 gives 150 for both.
    /// </summary>
    [Theory]
    [InlineData(0, 100, 200, 200)]
    [InlineData(0, 50, 150, 150)]
    [InlineData(2, 100, 150, 150)]
    [InlineData(5, 100, 125, 125)]
    public void Fortify_raises_the_wizards_maximum_health_by_less_each_time(
        int earlier, int health, int expectedHealth, int expectedMaximum)
    {
        var record = mechanics.Add(
            Card, new FortifySpellSettings { CastleHealthIncrease = 100, SpellCastReductor = NFloat.Half, targets = 0 }, 0);
        Assert.Equal((NFloat)(expectedHealth - health), ((FortifySpell)record.CreateSpell()!).GetHealthIncrementValue(earlier));
        // Earlier casts exist only as a number here, so these cases check the calculation and cast
        // nothing.
        if (earlier > 0)
            return;
        var wizard = mechanics.Battle.LeftPlayerWizardCreep!;
        wizard.CurrentHealth = health;
        var spell = mechanics.Cast(Card, 0);
        mechanics.Simulator.Run();
        // A spell without a duration has to end itself, and this one does so in its first tick.
        Assert.False(spell.IsActive);
        Assert.Equal(((NFloat)expectedHealth, (NFloat)expectedMaximum), (wizard.CurrentHealth, wizard.MaxHealth));
    }

    /// <summary>
    /// 10 ticks at a speed of 2 make a distance of 1, from 2 to 3, despite rootTarget. The range
    /// allows for fixed-point rounding.
    /// </summary>
    [Fact]
    public void Tornado_also_pushes_back_rooted_units()
    {
        var creep = mechanics.Right(2);
        mechanics.Add(Card, new TornadoSpellSettings { Speed = 2, rootTarget = true }, 1);
        mechanics.Cast(Card, 2);
        mechanics.Simulator.Run(10);
        Assert.InRange((float)creep.Position.x, 2.99f, 3f);
    }

    /// <summary>
    /// At a speed of 10 the wave covers 0.5 per tick. After 4 ticks it has passed the unit at 1 but
    /// not the one at 3, and the later ticks must not report the first unit again. The other lane
    /// is left out.
    /// </summary>
    [Fact]
    public void Ripple_reaches_distant_units_later_and_each_unit_once()
    {
        Creep near = mechanics.Right(1), far = mechanics.Right(3), aside = mechanics.Right(0, lane: 1);
        var order = new List<Creep>();
        var caster = mechanics.Left(0);
        RippleSpell.StartRipple(
            caster, mechanics.At(0), new RippleSettings { Speed = 10, Range = 4 }, c => c.Owner != caster.Owner, order.Add);
        mechanics.Simulator.Run(4);
        Assert.Equal([near], order);
        mechanics.Simulator.Run(20);
        Assert.Equal([near, far], order);
        Assert.DoesNotContain(aside, order);
    }
}
