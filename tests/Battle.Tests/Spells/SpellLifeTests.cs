/*
 * These tests fix the order and the exact tick of the events in a spell's life. Cast registers a
 * RecordingSpellSettings, whose spell writes each event to its Log with the number of updates it
 * has had so far, and the tests compare that log after running the simulator. A second is 20
 * ticks. Some tests look at the units or projectiles of the spell instead of the log.
 */
namespace Gloamcraft.Battle.Tests;

public class SpellLifeTests : IDisposable
{
    private const SpellType Card = SpellType.Chaos_01_Hotspot;

    private readonly SpellMechanics mechanics = new();

    public void Dispose() => mechanics.Dispose();

    /// <summary>
    /// The duration is put into the record before Add sees it, so the 0 passed to Add has no
    /// effect. A record of another kind than RecordingSpellSettings would fail at the conversion of
    /// the result.
    /// </summary>
    private RecordingSpell Cast(SpellDurationSettings duration, SpellSettings? record = null)
    {
        record ??= new RecordingSpellSettings();
        record.durationSettings = duration;
        mechanics.Add(Card, record, 0);
        return (RecordingSpell)mechanics.Cast(Card, 0);
    }

    /// <summary>
    /// The number before each event is the update in which it happens. One second is 20 updates, so
    /// the time is over in the 21st and the spell ends one later; an effect of 0.2 seconds
    /// afterwards moves the end from 12 to 16. A timer period shorter than an update still gives
    /// one event per update. Without any settings nothing happens and the spell goes on.
    /// </summary>
    public static TheoryData<SpellDurationSettings, int, string> Lives => new()
    {
        { new() { hasDuration = true, totalDuration = 1 }, 60, "21over 22end" },
        { new() { hasDuration = true, totalDuration = 0.5f, postEffectDuration = 0.2f }, 60, "11over 16end" },
        { new() { prepareCreepsDuration = 0.5f }, 60, "11prepared" },
        { new() { usesTickTimer = true, firstTickOffset = 0, tickTimerPeriod = 1 }, 60, "1tick 21tick 41tick" },
        { new() { usesTickTimer = true, firstTickOffset = 0, tickTimerPeriod = 0.01f }, 3, "1tick 2tick 3tick" },
        { new(), 60, "" },
    };

    [Theory]
    [MemberData(nameof(Lives))]
    public void Spell_events_happen_in_the_expected_ticks(SpellDurationSettings duration, int ticks, string expected)
    {
        var spell = Cast(duration);
        mechanics.Simulator.Run(ticks);
        Assert.Equal(expected, string.Join(' ', spell.Log));
    }

    /// <summary>
    /// A precast time of 1 second holds back the first 21 ticks. The target is logged with 0
    /// because it is found in the same tick, but before the first act is counted.
    /// </summary>
    [Fact]
    public void First_act_and_targets_wait_for_the_precast_time()
    {
        mechanics.Right(0.1f);
        var spell = Cast(new(), new RecordingSpellSettings { precastDuration = 1 });
        mechanics.Simulator.Run(21);
        Assert.Equal(0, spell.Acts);
        mechanics.Simulator.Run();
        Assert.Equal(1, spell.Acts);
        Assert.Equal(["0in"], spell.Log);
    }

    [Fact]
    public void Entering_and_leaving_targets_are_reported()
    {
        var creep = mechanics.Right(5);
        // Makes the spell look for its targets again in each tick; the test moves the unit in and
        // out while it runs.
        var spell = Cast(new(), new RecordingSpellSettings { invalidateOnEveryTick = true });
        mechanics.Simulator.Run();
        creep.Position.x = 0;
        mechanics.Simulator.Run();
        creep.Position.x = 5;
        mechanics.Simulator.Run();
        // Targets are updated before the act is counted, so what happens in the second tick is
        // logged with 1 and in the third with 2.
        Assert.Equal(["1in", "2out"], spell.Log);
    }

    [Fact]
    public void Progress_of_a_spell_without_duration_is_complete()
    {
        var spell = Cast(new() { hasDuration = true, totalDuration = 0 });
        // With a duration of 0 no share of it can be calculated, so the progress has to be 1 from
        // the start.
        Assert.Equal(NFloat.One, spell.InterpolatedProgress(0.5f));
    }

    /// <summary>
    /// Delayed death holds as soon as the cast returns, while the stun shows only after the second
    /// tick. The duration of 0.1 seconds is 2 ticks, so after 7 both the spell and the stun must be
    /// gone.
    /// </summary>
    [Fact]
    public void Stun_begins_in_the_tick_after_the_cast_and_delayed_death_at_once()
    {
        var creep = mechanics.Right(0);
        var spell = Cast(
            new() { hasDuration = true, totalDuration = 0.1f },
            new RecordingSpellSettings { stunCreeps = true, delayDeath = true });
        Assert.True(creep.delayDeath);
        Assert.False(creep.IsStunned);
        mechanics.Simulator.Run();
        Assert.False(creep.IsStunned);
        mechanics.Simulator.Run();
        Assert.True(creep.IsStunned);
        mechanics.Simulator.Run(5);
        Assert.False(spell.IsActive);
        Assert.False(creep.IsStunned);
    }

    /// <summary>
    /// The expected states follow the order of creation, so all three projectiles must exist before
    /// the spell ends.
    /// </summary>
    [Fact]
    public void Second_of_three_projectiles_stays_active_when_its_spell_ends()
    {
        var spell = Cast(new());
        var projectiles = new Spell.SpellProjectile[3];
        for (var i = 0; i < 3; i++)
            projectiles[i] = spell.CreateProjectile(mechanics.At(0), mechanics.At(8), null);
        spell.Deactivate();
        Assert.Equal([false, true, false], Array.ConvertAll(projectiles, p => p.IsActive));
    }

    /// <summary>
    /// The unit at 3 is hit in passing and does not stop the projectile, which is meant for the one
    /// at 6. When it has ended, the spell must no longer list it.
    /// </summary>
    [Fact]
    public void Projectile_hits_units_on_its_way_once_and_ends_at_its_target()
    {
        var passed = mechanics.Right(3);
        var target = mechanics.Right(6);
        var spell = Cast(new());
        var projectile = spell.CreateProjectile(mechanics.At(0), target, null);
        mechanics.Simulator.Run(40);
        Assert.True(projectile.IsAlreadyHit(passed));
        Assert.False(projectile.IsActive);
        Assert.Empty(spell.MyProjectiles!);
    }
}
