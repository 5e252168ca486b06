/*
 * Each test registers the record of one card, casts it in a battle whose units stand still, and
 * reads health, attack, owner or buffs after a number of ticks. The base class gives the standard
 * units 100 health, so an expected 90 means 10 damage, while SpellMechanics holds the records and
 * the battle. A record has to be registered before its type is cast, and Put does both. A second
 * is 20 ticks, so the numbers given to Run can be compared with the durations in the records.
 */
using System.Linq;

namespace Gloamcraft.Battle.Tests;

/// <summary>Tests how much damage or healing single cards cause, to whom, and which units they create.</summary>
public class SpellAmountTests() : StandingUnitsTests(health: 100)
{
    /// <summary>
    /// Serves as the key under which a test registers its card. The spell comes from the record
    /// stored under it, so it does not matter which type is named here.
    /// </summary>
    private const SpellType Card = SpellType.Lightning;

    /// <summary>
    /// Rounds to whole numbers, so small remainders of the fixed-point arithmetic cannot make a
    /// comparison fail, and keeps the order of the arguments.
    /// </summary>
    private static int[] Health(params Creep[] creeps) => [.. creeps.Select(creep => MathNFloat.RoundToInt(creep.CurrentHealth))];

    /// <summary>
    /// Casts on lane 0 directly after registering, and replaces a record that was stored under the
    /// same type. The duration counts only if the record brings no durationSettings of its own, and
    /// 0 gives a spell without a time limit.
    /// </summary>
    private Spell Put(
        SpellType type, SpellSettings record, NFloat x, float duration = 5, CreepOwner owner = CreepOwner.LeftPlayer)
    {
        mechanics.Add(type, record, duration);
        return mechanics.Cast(type, x, owner: owner);
    }

    /// <summary>
    /// The clone belongs to the caster, the left player, whichever side owns the original. It
    /// stands one unit beside it: from x = 2 it goes to 1 on lane 0 and to 3 on lane 1. Its health
    /// is a share of the original's current health, so 80 with a HealthPercent of 0.5 gives 40.
    /// </summary>
    [Theory]
    [InlineData(0, -1, 80, CreepOwner.RightPlayer)]
    [InlineData(1, 1, 80, CreepOwner.RightPlayer)]
    [InlineData(0, -1, 80, CreepOwner.LeftPlayer)]
    public void Clone_appears_beside_its_original_with_the_same_buffs(int lane, int offset, int health, CreepOwner side)
    {
        var original = mechanics.Simulator.Place(UnitType.Melee, side, 2, lane);
        original.CurrentHealth = health;
        // The clone carries this effect itself, so the record must be registered before a clone
        // appears.
        mechanics.Add(SpellType.Illusion_07_Clone_Effect, new CloneEffectSpellSettings { targets = Both }, 9);
        mechanics.Add(
            SpellType.Divine_13_BlessedWeapons,
            new BlessedWeaponsSpellSettings
            {
                targets = Both,
                isBuffSpell = true,
                isSingleTargetSpell = true,
                attackIncrease = 4,
            }, 9);
        mechanics.Add(SpellType.Druid_06_Entangle, new EntangleSpellSettings { targets = Both, isBuffSpell = true }, 9);
        mechanics.Cast(SpellType.Divine_13_BlessedWeapons, 2, lane);
        // The right player casts this one, and the clone is expected without it whichever side
        // owns the original.
        mechanics.Cast(SpellType.Druid_06_Entangle, 2, lane, CreepOwner.RightPlayer);
        // Lets both spells take hold of the original before it is cloned.
        mechanics.Simulator.Run(2);
        mechanics.Add(Card, new CloneSpellSettings { targets = Both, isSingleTargetSpell = true, HealthPercent = 0.5f }, 1);
        var clone = ((CloneSpell)mechanics.Cast(Card, 2, lane));
        mechanics.Simulator.Run(2);
        var made = clone.ClonedCreep!;
        Assert.Equal((CreepOwner.LeftPlayer, (NFloat)(2 + offset), original.Lane), (made.Owner, made.Position.x, made.Lane));
        Assert.Equal([health / 2], Health(made));
        // The order counts as well: the clone's own effect comes first, then the copied blessing.
        Assert.Equal(
            [SpellType.Illusion_07_Clone_Effect, SpellType.Divine_13_BlessedWeapons],
            made.ActiveSpells.Select(spell => spell.SpellType));
        mechanics.Simulator.Run();
        // The melee attack of 5 plus the attackIncrease of 4, which shows that the copied blessing
        // works on the clone and is not merely listed.
        Assert.Equal((NFloat)9, made.AttackDamage);
    }

    /// <summary>
    /// The control lasts 1 second, or 20 ticks, and the clone is made after 2 of them, while the
    /// original still counts as the left player's. Once the control has run out, both units must
    /// belong to the right player, so the clone follows the original's change of owner.
    /// </summary>
    [Fact]
    public void Clone_of_a_mind_controlled_unit_changes_sides_when_the_control_ends()
    {
        mechanics.Add(SpellType.Illusion_07_Clone_Effect, new CloneEffectSpellSettings { targets = Both }, 9);
        var original = mechanics.Right(2);
        Put(SpellType.Illusion_03_MindControl, new MindControlSpellSettings { targets = Both, isSingleTargetSpell = true }, 2, 1);
        mechanics.Simulator.Run(2);
        var clone =
            (CloneSpell)Put(Card, new CloneSpellSettings { targets = Both, isSingleTargetSpell = true, HealthPercent = 1 }, 2);
        mechanics.Simulator.Run(2);
        Assert.Equal((CreepOwner.LeftPlayer, CreepOwner.LeftPlayer), (original.Owner, clone.ClonedCreep!.Owner));
        mechanics.Simulator.Run(30);
        Assert.Equal((CreepOwner.RightPlayer, CreepOwner.RightPlayer), (original.Owner, clone.ClonedCreep.Owner));
    }

    /// <summary>
    /// Without skeletons the cast is refused and the test ends there. Three skeletons raise the
    /// health from 100 to 160 and the attack from 10 to 13, which is 20 health and 1 attack for
    /// each.
    /// </summary>
    [Theory]
    [InlineData(0, 100, 10)]
    [InlineData(3, 160, 13)]
    public void Abomination_grows_with_the_number_of_skeletons_that_it_consumes(int bones, int health, int attack)
    {
        // These two records are made after the base constructor has changed the standard ones, so
        // they keep the values given here instead of getting 100 health.
        mechanics.Add(UnitType.SkeletonSwordsman, new() { maxHealth = 1, AttackSettings = new() });
        mechanics.Add(UnitType.Abomination, new() { maxHealth = 100, AttackSettings = new() { attackDamage = 10 } });
        var record = new AbominationSpellSettings { targets = 0 };
        for (var i = 0; i < bones; i++)
            mechanics.Left(0.1f * i, UnitType.SkeletonSwordsman);
        var spell = Put(Card, record, 0, 1);
        if (bones == 0)
        {
            Assert.Equal("error_message_no_graves_or_skeletons", spell.GetFailMessage());
            return;
        }
        // The spell lasts 20 ticks, but the new unit comes later. After 35 ticks the skeletons are
        // already gone and nothing has replaced them; the unit must appear within the next 10.
        mechanics.Simulator.Run(35);
        Assert.Null(spell.SpawnedCreep);
        Assert.DoesNotContain(mechanics.Battle.AllCreeps, creep => creep.Type == UnitType.SkeletonSwordsman);
        mechanics.Simulator.Run(10);
        Assert.Equal(
            (health, attack),
            (MathNFloat.RoundToInt(spell.SpawnedCreep!.MaxHealth), MathNFloat.RoundToInt(spell.SpawnedCreep.AttackDamage)));
    }

    /// <summary>
    /// The three units of the same kind stand far apart and on two lanes, so neither distance nor
    /// lane limits the blessing. The others differ in type or in owner, and their attack has to
    /// stay below 6.
    /// </summary>
    [Fact]
    public void Blessed_weapons_affect_all_own_units_of_one_type_once()
    {
        Creep[] kind = [mechanics.Left(0), mechanics.Left(5), mechanics.Left(0, lane: 1)];
        Creep[] others = [mechanics.Left(1, UnitType.Ranged), mechanics.Right(2)];
        Put(Card, new BlessedWeaponsSpellSettings
        {
            targets = SettingsTargets.YourOwn,
            isBuffSpell = true,
            isSingleTargetSpell = true,
            attackIncrease = 4,
        }, 0);
        mechanics.Simulator.Run(3);
        Assert.All(kind, creep => Assert.Equal((NFloat)9, creep.AttackDamage));
        Assert.All(others, creep => Assert.True(creep.AttackDamage < 6));
        // One spell for each of the three units. The unit that was aimed at must not receive a
        // second one when the blessing spreads.
        Assert.Equal(3, mechanics.Battle.AllSpells.Count);
    }

    [Fact]
    public void Crystallize_ends_with_the_first_damage()
    {
        var creep = mechanics.Right(0);
        // A duration of 0 means no time limit, so the crystal cannot simply run out during the
        // test and its end must come from the damage.
        var crystal = Put(
            SpellType.Illusion_02_Crystallize_Effect,
            new CrystallizeEffectSpellSettings { isSingleTargetSpell = true, stunCreeps = true }, 0);
        mechanics.Simulator.Run(2);
        // A hit of 0 does not count as damage and leaves both the stun and the spell in place. The
        // hit of 1 ends the spell within the call, without another tick.
        creep.TakeDamage(null, 0, null);
        Assert.True(creep.IsStunned && crystal.IsActive);
        creep.TakeDamage(null, 1, null);
        Assert.False(crystal.IsActive);
    }

    /// <summary>
    /// The two sides are treated differently: an own unit needs a spell that can be removed, while
    /// an enemy without any spell is a valid target and gets stunned.
    /// </summary>
    [Fact]
    public void Cleanse_needs_a_spell_to_remove_from_an_own_unit()
    {
        var own = mechanics.Left(0);
        var enemy = mechanics.Right(3);
        var record =
            new CleanseSpellSettings { targets = Both, isSingleTargetSpell = true, dispellEnemyBuffs = true, stunDuration = 1 };
        Assert.Equal("error_message_cleanse_no_spells", Put(Card, record, 0, 0.1f).GetFailMessage());
        var curse =
            Put(SpellType.Druid_06_Entangle, new EntangleSpellSettings { isBuffSpell = true }, 0, owner: CreepOwner.RightPlayer);
        mechanics.Simulator.Run(2);
        // The record is still registered from the refused attempt, so the same card can be cast
        // again without Put.
        mechanics.Cast(Card, 0);
        mechanics.Cast(Card, 3);
        mechanics.Simulator.Run(5);
        // The curse would last 5 seconds, or 100 ticks, and only 7 have passed, so the cleansing
        // must have ended it.
        Assert.False(curse.IsActive);
        Assert.Equal((false, true), (own.IsStunned, enemy.IsStunned));
    }

    /// <summary>
    /// The cast aims at the unit at 0, whose 30 health becomes the measure for friend and foe
    /// nearby: 80 falls to 30 and 10 rises to 30. The change is only lent, and each unit gets its
    /// earlier health back at the end.
    /// </summary>
    [Fact]
    public void Equality_gives_units_nearby_the_targets_health_until_it_ends()
    {
        Creep measure = mechanics.Left(0), healthy = mechanics.Right(0.5f), poor = mechanics.Left(0.2f);
        measure.CurrentHealth = 30;
        healthy.CurrentHealth = 80;
        poor.CurrentHealth = 10;
        Put(Card, new EqualitySpellSettings
        {
            targets = SettingsTargets.YourOwn,
            affectedTargets = Both,
            isSingleTargetSpell = true,
        }, 0, 1.5f);
        // The spell lasts 1.5 seconds, or 30 ticks, so 25 ticks are still within it and 40 more
        // are well past its end.
        mechanics.Simulator.Run(25);
        Assert.Equal([30, 30, 30], Health(measure, healthy, poor));
        mechanics.Simulator.Run(40);
        Assert.Equal([30, 80, 10], Health(measure, healthy, poor));
    }

    /// <summary>
    /// Five missiles of 10 damage make 50 in all, even though the first unit disappears halfway, so
    /// missiles must find another target. If no unit is left, the barrage still has to end, with no
    /// damage done.
    /// </summary>
    [Theory]
    [InlineData(false, 50)]
    [InlineData(true, 0)]
    public void Arcane_barrage_fires_all_its_missiles_while_there_is_a_target(bool everybodyDies, int expected)
    {
        mechanics.Units[UnitType.Melee].maxHealth = 1000;
        Creep[] row = [mechanics.Right(0), mechanics.Right(0.5f), mechanics.Right(-0.5f)];
        // These durationSettings replace the duration that Put would set, so the barrage has no
        // time limit and must end by itself.
        var barrage = Put(Card, new ArcaneBarrageSpellSettings
        {
            NumberOfMissiles = 5,
            spellRadius = 1,
            primaryDamage = Damage(10),
            projectileSpeed = 10,
            durationSettings = new() { usesTickTimer = true, firstTickOffset = 0, tickTimerPeriod = 0.2f },
        }, 0);
        // Stops while missiles are in the air. The expected 0 of the second case also requires
        // that none has landed by now.
        mechanics.Simulator.Run(15);
        Assert.True(barrage.HasActiveProjectile);
        row[0].Deactivate();
        if (everybodyDies)
            Array.ForEach(row, creep => creep.Deactivate());
        mechanics.Simulator.Run(60);
        Assert.False(barrage.IsActive);
        Assert.Equal(expected, row.Sum(creep => MathNFloat.RoundToInt(creep.MaxHealth - creep.CurrentHealth)));
    }

    /// <summary>
    /// Only the target takes the 30 damage, and only the unit 0.8 away burns; the target itself is
    /// not ignited and the unit 2 away is out of reach.
    /// </summary>
    [Fact]
    public void Fireball_damages_its_target_and_ignites_units_nearby()
    {
        // The record names no damage, so the burning unit keeps 100 health and the two effects can
        // be told apart.
        mechanics.Add(SpellType.Chaos_00_Ignite, new IgniteSpellSettings { isSingleTargetSpell = true, isBuffSpell = true }, 2);
        Creep target = mechanics.Right(0), near = mechanics.Right(0.8f), far = mechanics.Right(2);
        var ball = Put(
            Card, new FireballSpellSettings { isSingleTargetSpell = true, primaryDamage = Damage(30), projectileSpeed = 20 }, 0);
        mechanics.Simulator.Run(14);
        Assert.False(ball.IsActive);
        Assert.Equal([70, 100, 100], Health(target, near, far));
        Assert.Equal(
            [false, true, false],
            new[] { target, near, far }.Select(creep => creep.HasActiveSpell(SpellType.Chaos_00_Ignite, null)));
    }

    /// <summary>
    /// The damage of 10 is dealt once and then once more for each spell. The plain unit loses 10,
    /// and the one with two spells loses 30. It makes no difference which player cast those spells,
    /// and the caster's own unit is spared although targets is Both.
    /// </summary>
    [Fact]
    public void Consume_magic_damages_once_more_for_each_spell_on_its_target()
    {
        Creep plain = mechanics.Right(0), blessed = mechanics.Right(0.5f), own = mechanics.Left(0);
        var buff = new InvisibilitySpellSettings { targets = Both, isBuffSpell = true, isSingleTargetSpell = true };
        Put(SpellType.Illusion_11_Invisibility, buff, 0.5f, owner: CreepOwner.RightPlayer);
        Put(SpellType.Divine_19_MagicShield,
            new MagicShieldSpellSettings { isBuffSpell = true, isSingleTargetSpell = true }, 0.5f);
        mechanics.Simulator.Run(2);
        Put(Card, new ConsumeMagicSpellSettings { targets = Both, primaryDamage = Damage(10, SpellTiming.Instant) }, 0);
        mechanics.Simulator.Run();
        Assert.Equal([90, 70, 100], Health(plain, blessed, own));
    }

    /// <summary>
    /// The delay depends on the lane, not just on the duration, which is 1 second in both cases. At
    /// x = -4 the damage comes after more than 60 ticks on lane 0, but within the first two on lane
    /// 1.
    /// </summary>
    [Theory]
    [InlineData(-4, 0, 60)]
    [InlineData(-4, 1, 0)]
    public void Earth_spikes_do_damage_when_their_trail_arrives(int x, int lane, int ticks)
    {
        var creep = mechanics.Right(x, lane: lane);
        mechanics.Add(Card, new EarthSpikesSpellSettings { primaryDamage = Damage(10, SpellTiming.OnSpellEnded) }, 1);
        mechanics.Cast(Card, x, lane);
        Assert.Equal([100], Health(creep));
        mechanics.Simulator.Run(ticks);
        Assert.Equal([100], Health(creep));
        // The hit has to fall into these two ticks, which pins the arrival from both sides.
        mechanics.Simulator.Run(2);
        Assert.Equal([90], Health(creep));
    }

    /// <summary>
    /// Distance is measured from the caster's wizard. With a radius of 4 the left wizard reaches
    /// the units at -9 and -6 but not the one at -5, and the right wizard reaches only the one at
    /// 6. A radius of 0 hits nobody.
    /// </summary>
    [Theory]
    [InlineData(CreepOwner.LeftPlayer, 4, "90 90 100 100")]
    [InlineData(CreepOwner.RightPlayer, 4, "100 100 100 90")]
    [InlineData(CreepOwner.LeftPlayer, 0, "100 100 100 100")]
    public void Arrows_hit_enemies_near_the_casters_wizard_on_all_lanes(CreepOwner side, float radius, string expected)
    {
        var enemy = CreepOwnerUtil.GetOpposite(side);
        Creep[] row = [.. new[] { (-9, 1), (-6, 0), (-5, 0), (6, -1) }.Select(at =>
            mechanics.Simulator.Place(UnitType.Melee, enemy, at.Item1, at.Item2))];
        var own = mechanics.Simulator.Place(UnitType.Melee, side, side == CreepOwner.LeftPlayer ? -8 : 8);
        // The cast at x = 3 is a decoy: the enemy at 6 is within 4 of it and still stays unharmed
        // when the left player casts.
        Put(Card, new ArrowsSpellSettings { spellRadius = radius, primaryDamage = Damage(10) }, 3, owner: side);
        mechanics.Simulator.Run();
        Assert.Equal((expected, 100), (string.Join(' ', Health(row)), Health(own)[0]));
    }

    /// <summary>
    /// The units die while the spell is running, and it brings them back when its second is over.
    /// The enemy stays dead although targets is Both.
    /// </summary>
    [Fact]
    public void Mass_resurrection_returns_own_units_where_they_died()
    {
        Creep[] fallen = [mechanics.Left(0), mechanics.Left(1, UnitType.Ranged), mechanics.Right(1)];
        var spell = (MassResurrectionSpell)Put(
            Card, new MassResurrectionSpellSettings { targets = Both, spellRadius = 3, healthPercent = 0.5f }, 0, 1);
        mechanics.Simulator.Run(2);
        // The ranged unit dies first although it was placed second, so the expected list shows
        // that units return in the order of their deaths.
        fallen[1].Kill(null);
        mechanics.Simulator.Run(2);
        fallen[0].Kill(null);
        fallen[2].Kill(null);
        mechanics.Simulator.Run(25);
        Assert.Equal(
            [(UnitType.Ranged, (NFloat)1), (UnitType.Melee, (NFloat)0)],
            spell.SpawnedCreeps!.Select(creep => (creep.Type, creep.Position.x)));
        Assert.Equal([50, 50], Health([.. spell.SpawnedCreeps!]));
    }

    [Fact]
    public void Mana_drain_gives_mana_for_each_unit()
    {
        var player = mechanics.Simulator.LeftPlayer!;
        // Leaves room above the expected 6, so the limit cannot hide a gain that is too large.
        player.ManaTimer.MaxMana = 12;
        for (var i = 0; i < 3; i++)
            mechanics.Right(i * 0.2f);
        Put(Card, new ManaDrainSpellSettings
        {
            ManaPerSecond = 2,
            durationSettings = new() { hasDuration = true, totalDuration = 0.5f, usesTickTimer = true, firstTickOffset = 0.2f },
        }, 0);
        mechanics.Simulator.Run(10);
        // Three units times 2 mana. The spell lasts 10 ticks, and the mana must be granted just
        // once in that time.
        Assert.Equal(6, player.Mana);
    }

    /// <summary>
    /// The two units change places after 2 of the 10 ticks. Only the one that stands in the area at
    /// the end is charged, so targets must not be fixed at the cast.
    /// </summary>
    [Fact]
    public void Mass_charge_affects_units_that_are_in_its_area_at_its_end()
    {
        Creep gone = mechanics.Left(0), come = mechanics.Left(-5);
        mechanics.Right(5);
        // The mass spell hands out this one, so it needs a record. Its 3 seconds outlast the test,
        // so it is still active when it is looked for.
        mechanics.Add(
            SpellType.Divine_08_Charge,
            new ChargeSpellSettings { targets = SettingsTargets.YourOwn, isSingleTargetSpell = true }, 3);
        Put(Card, new MassChargeSpellSettings { targets = SettingsTargets.YourOwn }, 0, 0.5f);
        mechanics.Simulator.Run(2);
        gone.Position.x = -5;
        come.Position.x = 0;
        mechanics.Simulator.Run(12);
        Assert.Equal(
            (false, true),
            (gone.HasActiveSpell(SpellType.Divine_08_Charge, null), come.HasActiveSpell(SpellType.Divine_08_Charge, null)));
    }
}
