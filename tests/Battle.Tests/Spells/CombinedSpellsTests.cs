using System.Linq;

namespace Gloamcraft.Battle.Tests;

/// <summary>Tests cards whose effects apply to the same units.</summary>
public class CombinedSpellsTests : StandingUnitsTests
{
    [Theory]
    [InlineData(0.5f, 8, 0)]
    [InlineData(1, 8, 0)]
    [InlineData(0.5f, -8, 0)]
    [InlineData(1, -8, 0)]
    [InlineData(1, 8, 1)]
    public void Mutually_linked_creeps_share_damage_without_endless_recursion(float ratio, int hit, int pulseTicks)
    {
        mechanics.Add(SpellType.Necromancy_20_Link, new LinkSpellSettings
        {
            isSingleTargetSpell = true,
            targets = Both,
            affectedTargets = Both,
            spellRadius = 4,
            damageToLinkedCreepRatio = ratio,
            LinkPulseDuration = pulseTicks * 0.05f,
            ThresholdDamageForAnimation = pulseTicks > 0 ? 0 : 100,
        }, 1);
        Creep first = mechanics.Left(0), second = mechanics.Left(2);
        first.CurrentHealth = second.CurrentHealth = 10;
        mechanics.Cast(SpellType.Necromancy_20_Link, 0);
        mechanics.Cast(SpellType.Necromancy_20_Link, 2);
        mechanics.Simulator.Run(2);
        first.TakeDamage(null, hit, null);
        mechanics.Simulator.Run(30);
        // Rounding never makes a healing hit zero: each time it is passed on, at least the smallest possible amount remains.
        Assert.InRange((float)(first.CurrentHealth + second.CurrentHealth), 20 - hit - 0.01f, 20 - hit + 0.01f);
    }

    [Fact]
    public void Polymorph_halves_the_health_of_a_summoned_unit_until_it_ends()
    {
        mechanics.Add(SpellType.Necromancy_06_CurseOfUndeath, new FreezeSpellSettings { spawnSkeletonOnCreepDied = true }, 1);
        mechanics.Add(UnitType.SkeletonSwordsman, new()
        {
            maxHealth = 8,
            sizeRadius = 0.3f,
            AttackSettings = new() { StrategyType = AttackStrategyType.DontAttack },
        });
        mechanics.Add(SpellType.Illusion_01_Polymorph, new PolymorphSpellSettings
        {
            isSingleTargetSpell = true,
            isBuffSpell = true,
            MaxHealthDecrease = 0.5f,
            targets = Both,
        }, 0.5f);
        var cursed = mechanics.Right(0);
        var curse = mechanics.Cast(SpellType.Necromancy_06_CurseOfUndeath, 0);
        mechanics.Simulator.Run();
        cursed.Kill(null);
        mechanics.Simulator.Run();
        var skeleton = curse.SpawnedCreep!;
        Assert.Equal(UnitType.SkeletonSwordsman, skeleton.Type);
        mechanics.Cast(SpellType.Illusion_01_Polymorph, 0);
        mechanics.Simulator.Run(2);
        Assert.Equal((NFloat)4, skeleton.CurrentHealth);
        skeleton.TakeDamage(null, 1, null);
        mechanics.Simulator.Run(20);
        Assert.Equal((NFloat)6, skeleton.CurrentHealth);
    }

    [Fact]
    public void Possession_takes_clones_too_and_moves_on_when_they_die()
    {
        Possession(6);
        mechanics.Add(SpellType.Illusion_07_Clone_Effect, new CloneEffectSpellSettings { targets = Both }, 9);
        mechanics.Add(SpellType.Illusion_07_Clone, new CloneSpellSettings
        {
            HealthPercent = 0.5f,
            isSingleTargetSpell = true,
            targets = SettingsTargets.YourOwn,
        }, 1);
        var original = mechanics.Right(5);
        var clones = mechanics.Cast(SpellType.Illusion_07_Clone, 5, owner: CreepOwner.RightPlayer);
        mechanics.Simulator.Run(2);
        var clone = clones.SpawnedCreep!;
        var body = mechanics.Left(1);
        mechanics.Cast(SpellType.Necromancy_17_Possession, 1);
        mechanics.Simulator.Run(50);
        Assert.False(body.IsActive);
        Assert.Equal((CreepOwner.LeftPlayer, CreepOwner.RightPlayer), (clone.Owner, original.Owner));
        clone.Kill(null);
        mechanics.Simulator.Run(40);
        Assert.Equal(CreepOwner.LeftPlayer, original.Owner);
        mechanics.Simulator.Run(60);
        Assert.Equal((true, CreepOwner.RightPlayer), (original.IsActive, original.Owner));
        Assert.Empty(mechanics.Battle.AllSpells.OfType<PossessionSpell>());
    }

    [Fact]
    public void Possession_also_starts_if_its_own_unit_dies_early()
    {
        Possession(4);
        Creep body = mechanics.Left(0), target = mechanics.Right(4);
        var spell = mechanics.Cast(SpellType.Necromancy_17_Possession, 0);
        mechanics.Simulator.Run(2);
        body.Kill(null);
        mechanics.Simulator.Run(40);
        Assert.Equal(CreepOwner.LeftPlayer, target.Owner);
        mechanics.Simulator.Run(50);
        Assert.Equal((false, true, CreepOwner.RightPlayer), (spell.IsActive, target.IsActive, target.Owner));
    }

    [Fact]
    public void Possession_needs_an_enemy_in_the_same_lane()
    {
        Possession(6);
        var body = mechanics.Left(1);
        mechanics.Right(1, lane: 1);
        var refused = mechanics.Cast(SpellType.Necromancy_17_Possession, 1);
        Assert.Equal("error_message_need_close_enemy", refused.GetFailMessage());
        mechanics.Simulator.Run(20);
        Assert.True(body.IsActive);
    }

    [Fact]
    public void Undeath_protects_from_attacks_but_not_spells_and_prayer_from_all_damage()
    {
        mechanics.Add(
            SpellType.Necromancy_19_Undeath, new UndeathSpellSettings { targets = Both, isBuffSpell = true, spellRadius = 0 }, 5);
        mechanics.Add(
            SpellType.Divine_20_PrayerEffectPray,
            new PrayerEffectPraySpellSettings { targets = Both, isBuffSpell = true, spellRadius = 0 }, 5);
        Creep undying = mechanics.Left(0), blessed = mechanics.Left(3), attacker = mechanics.Right(1);
        var spell = mechanics.Cast(SpellType.Necromancy_19_Undeath, 0);
        mechanics.Cast(SpellType.Divine_20_PrayerEffectPray, 3);
        mechanics.Simulator.Run();
        undying.TakeDamage(attacker, 99, null);
        blessed.TakeDamage(spell, 99, null);
        Assert.Equal((NFloat.One, NFloat.One), (MathNFloat.Round(undying.CurrentHealth), blessed.CurrentHealthPercent));
        undying.TakeDamage(spell, 99, null);
        blessed.Kill(spell);
        mechanics.Simulator.Run();
        Assert.False(undying.IsActive || blessed.IsActive);
    }

    [Fact]
    public void Charge_ends_at_a_dome_in_its_way()
    {
        mechanics.Units[UnitType.Melee].walkSpeed = 1;
        mechanics.Add(SpellType.Illusion_05_UnstableDome, new UnstableDomeSpellSettings { spellRadius = 0.5f }, 5);
        mechanics.Add(
            SpellType.Divine_08_Charge,
            new ChargeSpellSettings { isSingleTargetSpell = true, targets = SettingsTargets.YourOwn }, 5);
        Creep runner = mechanics.Left(-2), enemy = mechanics.Right(4, UnitType.Ranged);
        mechanics.Cast(SpellType.Illusion_05_UnstableDome, 1, owner: CreepOwner.RightPlayer);
        mechanics.Simulator.Run();
        var charge = mechanics.Cast(SpellType.Divine_08_Charge, -2);
        for (var i = 0; i < 60 && charge.IsActive; i++)
            mechanics.Simulator.Run();
        Assert.InRange((float)runner.Position.x, -1, 1);
    }

    [Fact]
    public void Unit_that_changes_sides_keeps_its_buffs_and_curses()
    {
        const SpellType Blessing = SpellType.Divine_13_BlessedWeapons, Curse = SpellType.Necromancy_06_CurseOfUndeath;
        mechanics.Add(Blessing, new FreezeSpellSettings { targets = Both, isSingleTargetSpell = true, isBuffSpell = true }, 9);
        mechanics.Add(Curse, new FreezeSpellSettings { targets = Both, isSingleTargetSpell = true }, 9);
        mechanics.Add(
            SpellType.Illusion_03_MindControl, new MindControlSpellSettings { targets = Both, isSingleTargetSpell = true }, 1);
        var unit = mechanics.Right(2);
        var blessing = mechanics.Cast(Blessing, 2, owner: CreepOwner.RightPlayer);
        var curse = mechanics.Cast(Curse, 2);
        mechanics.Simulator.Run(2);
        mechanics.Cast(SpellType.Illusion_03_MindControl, 2);
        mechanics.Simulator.Run(2);
        Assert.Equal(
            (CreepOwner.LeftPlayer, CreepOwner.LeftPlayer, CreepOwner.LeftPlayer), (unit.Owner, blessing.Owner, curse.Owner));
        mechanics.Simulator.Run(30);
        Assert.Equal(
            (CreepOwner.RightPlayer, CreepOwner.RightPlayer, CreepOwner.LeftPlayer), (unit.Owner, blessing.Owner, curse.Owner));
    }

    private void Possession(float duration) => mechanics.Add(SpellType.Necromancy_17_Possession, new PossessionSpellSettings
    {
        isSingleTargetSpell = true,
        targets = SettingsTargets.YourOwn,
        affectedTargets = SettingsTargets.Enemy,
        projectileSpeed = 10,
        durationSettings = new() { hasDuration = true, totalDuration = duration, prepareCreepsDuration = 0.25f },
    }, duration);
}
