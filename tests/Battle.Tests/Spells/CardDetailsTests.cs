using System.Linq;

namespace Gloamcraft.Battle.Tests;

/// <summary>Tests details of single cards that the test of all cards does not cover: order, amounts and limits.</summary>
public class CardDetailsTests : StandingUnitsTests
{
    [Fact]
    public void Plague_moves_to_other_units_up_to_its_limit()
    {
        mechanics.Add(SpellType.Necromancy_08_Plague, new PlagueSpellSettings
        {
            isSingleTargetSpell = true,
            primaryDamage = Damage(40, SpellTiming.Overtime),
            outOfBodyDuration = 3,
            maxNumberOfVictims = 2,
            projectileSpeed = 10,
        }, 20);
        Creep first = mechanics.Right(0), second = mechanics.Right(2), third = mechanics.Right(3),
            elsewhere = mechanics.Right(0, lane: 1);
        var plague = (PlagueSpell)mechanics.Cast(SpellType.Necromancy_08_Plague, 0);
        mechanics.Simulator.Run(12);
        Assert.False(first.IsActive);
        Assert.True(plague.IsOutOfBody);
        mechanics.Simulator.Run(30);
        Assert.Equal((false, true, true, false), (second.IsActive, third.IsActive, elsewhere.IsActive, plague.IsActive));
    }

    public static TheoryData<SpellType> Rays =>
        new(SpellType.Necromancy_18_NecroticGrasp, SpellType.Divine_11_HolySpear, SpellType.Generic_07_Shockwave);

    [Theory]
    [MemberData(nameof(Rays))]
    public void Ray_hits_each_enemy_on_its_way_once_and_ends(SpellType type)
    {
        SpellSettings record = type switch
        {
            SpellType.Necromancy_18_NecroticGrasp => new NecroticGraspSpellSettings(),
            SpellType.Divine_11_HolySpear => new HolySpearSpellSettings { fanOutMaxDistance = 1 },
            _ => new ShockwaveSpellSettings { fanOutStunDuration = 1 },
        };
        record.primaryDamage = Damage(7);
        record.projectileSpeed = 15;
        mechanics.Add(type, record, 9);
        Creep near = mechanics.Right(-8), far = mechanics.Right(5), own = mechanics.Left(0),
            elsewhere = mechanics.Right(0, lane: 1);
        var ray = mechanics.Cast(type, -3);
        mechanics.Simulator.Run(60);
        Assert.Equal([7, 7, 0, 0], Lost(near, far, own, elsewhere));
        Assert.Equal(type == SpellType.Divine_11_HolySpear, far.Position.x > 5.5f);
        Assert.False(ray.IsActive);
        Assert.DoesNotContain(mechanics.Battle.AllBattleObjects, one => one is Projectile);
    }

    [Fact]
    public void Necrotic_grasp_gives_mana_if_it_kills()
    {
        mechanics.Add(
            SpellType.Necromancy_18_NecroticGrasp,
            new NecroticGraspSpellSettings { primaryDamage = Damage(99), projectileSpeed = 30 }, 9);
        var player = mechanics.Simulator.LeftPlayer!;
        mechanics.Right(-5);
        mechanics.Cast(SpellType.Necromancy_18_NecroticGrasp, -3);
        mechanics.Simulator.Run(10);
        Assert.Equal(1, player.Mana);
    }

    [Theory]
    [InlineData(false, 90, 250, 0.5f, 1, 170)]
    [InlineData(true, 90, 250, 0.5f, 1, 45)]
    public void Justice_returns_a_share_of_the_damage_that_its_carrier_took(
        bool onlyPhysical, int blow, int spellDamage, float share, float radius, int expected)
    {
        mechanics.Units[UnitType.Melee].maxHealth = 1000;
        mechanics.Add(SpellType.Divine_21_Justice, new JusticeSpellSettings
        {
            isSingleTargetSpell = true,
            targets = SettingsTargets.YourOwn,
            primaryDamage = Damage(0, share: share),
            spellRadius = radius,
            OnlyPhysicalDamage = onlyPhysical,
        }, 1);
        Creep carrier = mechanics.Left(0), near = mechanics.Right(1), far = mechanics.Right(2);
        var orb = mechanics.Cast(SpellType.Divine_21_Justice, 0);
        mechanics.Simulator.Run();
        carrier.TakeDamage(near, blow, null);
        carrier.TakeDamage(orb, spellDamage, null);
        mechanics.Simulator.Run(25);
        Assert.Equal([blow + spellDamage, expected, 0], Lost(carrier, near, far));
    }

    [Fact]
    public void Second_ignite_adds_a_second_stack()
    {
        foreach (var (type, record) in new (SpellType, SpellSettings)[]
                 {
                     (SpellType.Chaos_00_Ignite, new IgniteSpellSettings()),
                     (SpellType.Chaos_00_Ignite_TwoStacks, new IgniteTwoStacksSpellSettings()),
                 })
        {
            record.isBuffSpell = record.isSingleTargetSpell = true;
            record.targets = Both;
            mechanics.Add(type, record, 2);
        }
        var burning = mechanics.Right(0);
        var source = mechanics.Cast(SpellType.Chaos_00_Ignite, 0);
        string Flames() => string.Join(' ', burning.ActiveSpells.Where(spell => spell.IsActive).Select(spell => spell.SpellType));
        mechanics.Simulator.Run();
        Assert.Equal("Chaos_00_Ignite", Flames());
        Assert.Same(source, IgniteSpell.Ignite(source, burning));
        mechanics.Simulator.Run();
        Assert.Equal("Chaos_00_Ignite Chaos_00_Ignite_TwoStacks", Flames());
        source.Owner = CreepOwner.RightPlayer;
        Assert.NotNull(IgniteSpell.Ignite(source, burning));
        mechanics.Simulator.Run();
        Assert.Equal(2, burning.ActiveSpells.Count);
    }

    [Fact]
    public void Hotspot_damage_follows_its_wave_factors_and_then_the_last_one()
    {
        mechanics.Units[UnitType.Melee].maxHealth = 1000;
        var record = mechanics.Add(SpellType.Chaos_01_Hotspot, new HotspotSpellSettings
        {
            damagePerWaveFactor = [1, 1.5f, 2],
            primaryDamage = Damage(10, SpellTiming.OnTicks),
            durationSettings = new()
            {
                hasDuration = true,
                totalDuration = 2,
                usesTickTimer = true,
                tickTimerPeriod = 0.5f,
                firstTickOffset = 0.25f,
            },
            localizationPlaceholders = [SpellLocalizationPlaceholder.SpellSpecific],
        }, 2);
        var creep = mechanics.Right(0);
        mechanics.Cast(SpellType.Chaos_01_Hotspot, 0);
        mechanics.Simulator.Run(50);
        Assert.Equal([65f], Lost(creep));
        Assert.Equal("10, 15, 20", record.GetLocalizedDescriptionUncached("{0}"));
    }

    [Fact]
    public void Heroism_counts_the_units_nearby_at_the_cast()
    {
        mechanics.Add(SpellType.Divine_16_Heroism, new HeroismSpellSettings
        {
            isSingleTargetSpell = true,
            isBuffSpell = true,
            targets = SettingsTargets.YourOwn,
            affectedTargets = SettingsTargets.YourOwn,
            attackIncrease = 2,
            healthIncrease = 10,
            spellRadius = 2,
        }, 2);
        var hero = mechanics.Left(0);
        mechanics.Left(1);
        mechanics.Left(-1.5f);
        mechanics.Left(3);
        mechanics.Right(1);
        mechanics.Cast(SpellType.Divine_16_Heroism, 0);
        mechanics.Simulator.Run(2);
        Assert.Equal(((NFloat)13, (NFloat)60), (hero.AttackDamage, hero.MaxHealth));
        mechanics.Simulator.Run(45);
        Assert.Equal(((NFloat)5, (NFloat)20), (hero.AttackDamage, hero.MaxHealth));
    }

    [Fact]
    public void Mana_addict_grows_with_each_card_played_in_its_first_seconds()
    {
        mechanics.Add(SpellType.Illusion_17_ManaAddict, new ManaAddictSpellSettings
        {
            isSingleTargetSpell = true,
            targets = SettingsTargets.YourOwn,
            attackIncrease = 2,
            buffingTimeCap = 0.5f,
        }, 5);
        CardInfo own = new(new LavaRiftSpellSettings(), mechanics.Simulator.LeftPlayer),
            other = new(new LavaRiftSpellSettings(), mechanics.Simulator.RightPlayer);
        var addict = mechanics.Left(0);
        mechanics.Cast(SpellType.Illusion_17_ManaAddict, 0).Parent = own;
        foreach (var (card, gained) in new[]
        {
            (own, 2), (other, 2), (new CardInfo(new LavaRiftSpellSettings(), mechanics.Simulator.LeftPlayer), 4),
        })
        {
            mechanics.Battle.SignalActiveSpellsCardPayed(card);
            mechanics.Simulator.Run(2);
            Assert.Equal((NFloat)(5 + gained), addict.AttackDamage);
        }
        mechanics.Simulator.Run(10);
        mechanics.Battle.SignalActiveSpellsCardPayed(new CardInfo(new LavaRiftSpellSettings(), mechanics.Simulator.LeftPlayer));
        mechanics.Simulator.Run();
        Assert.Equal((NFloat)9, addict.AttackDamage);
    }

    [Theory]
    [InlineData(0, 3)]
    [InlineData(8, 10)]
    public void Repelled_unit_is_pushed_back_but_stays_on_the_field(int from, int expected)
    {
        mechanics.Add(SpellType.Divine_03_Repel, new RepelSpellSettings
        {
            isSingleTargetSpell = true,
            Distance = 3,
            fanOutStunDuration = 1,
            projectileSpeed = 5,
        }, 5);
        var thrown = mechanics.Right(from);
        var spell = mechanics.Cast(SpellType.Divine_03_Repel, from);
        mechanics.Simulator.Run(16);
        Assert.Equal((false, true), (spell.IsActive, thrown.IsStunned));
        Assert.InRange((float)thrown.Position.x, expected - 0.3f, expected);
    }

    [Fact]
    public void Power_overwhelming_kills_its_target_in_the_end()
    {
        mechanics.Add(SpellType.Chaos_15_PowerOverwhelming, new PowerOverwhelmingSpellSettings
        {
            isSingleTargetSpell = true,
            targets = SettingsTargets.YourOwn,
            attackIncrease = 3,
            healthIncrease = 10,
            durationSettings = new()
            {
                hasDuration = true,
                totalDuration = 1,
                usesTickTimer = true,
                tickTimerPeriod = 0.25f,
                firstTickOffset = 0.25f,
            },
        }, 1);
        var creep = mechanics.Left(0);
        mechanics.Cast(SpellType.Chaos_15_PowerOverwhelming, 0);
        mechanics.Simulator.Run(12);
        Assert.Equal(((NFloat)11, (NFloat)40), (creep.AttackDamage, creep.MaxHealth));
        Assert.InRange((float)creep.TargetScale, 1.329f, 1.331f);
        mechanics.Simulator.Run(12);
        Assert.False(creep.IsActive);
    }

    [Fact]
    public void Sacrifice_kills_its_target_and_damages_enemies_nearby()
    {
        mechanics.Add(SpellType.Necromancy_05_Sacrifice, new SacrificeSpellSettings
        {
            isSingleTargetSpell = true,
            targets = SettingsTargets.YourOwn,
            primaryDamage = Damage(0, share: 0.5f),
            spellRadius = 2,
        }, 0.5f);
        Creep target = mechanics.Left(0), near = mechanics.Right(1), far = mechanics.Right(3), friend = mechanics.Left(-1);
        mechanics.Cast(SpellType.Necromancy_05_Sacrifice, 0);
        mechanics.Simulator.Run(15);
        Assert.False(target.IsActive);
        Assert.Equal([10, 0, 0], Lost(near, far, friend));
    }

    [Fact]
    public void Ravenous_flock_damages_enemies_nearby_and_heals_its_target()
    {
        mechanics.Add(SpellType.Necromancy_14_RavenousFlock, new RavenousFlockSpellSettings
        {
            isSingleTargetSpell = true,
            targets = SettingsTargets.YourOwn,
            primaryDamage = Damage(3, SpellTiming.Instant),
            spellRadius = 2,
        }, 1);
        Creep fed = mechanics.Left(0), one = mechanics.Right(1), other = mechanics.Right(-1), far = mechanics.Right(4);
        fed.CurrentHealth = 10;
        mechanics.Cast(SpellType.Necromancy_14_RavenousFlock, 0);
        mechanics.Simulator.Run();
        Assert.Equal([4, 3, 3, 0], Lost(fed, one, other, far));
    }

    [Fact]
    public void Prayer_blesses_one_unit_after_the_other()
    {
        mechanics.Add(
            SpellType.Divine_20_PrayerEffectPray, new PrayerEffectPraySpellSettings { targets = Both, isBuffSpell = true }, 5);
        mechanics.Add(SpellType.Divine_20_Prayer, new PrayerSpellSettings
        {
            targets = SettingsTargets.YourOwn,
            spellRadius = 2,
            durationSettings = new()
            {
                hasDuration = true,
                totalDuration = 9,
                usesTickTimer = true,
                tickTimerPeriod = 0.1f,
                firstTickOffset = 0.5f,
                prepareCreepsDuration = 0.5f,
            },
        }, 9);
        Creep[] praying = [mechanics.Left(0), mechanics.Left(1), mechanics.Left(-1)];
        var prayer = mechanics.Cast(SpellType.Divine_20_Prayer, 0);
        mechanics.Simulator.Run(5);
        Assert.All(praying, creep => Assert.True(creep.IsStunned));
        var blessed = new List<int>();
        for (var i = 0; i < 5; i++)
        {
            mechanics.Simulator.Run(2);
            blessed.Add(praying.Count(creep => creep.HasActiveSpell(SpellType.Divine_20_PrayerEffectPray, null)));
        }
        Assert.Equal([0, 0, 1, 2, 3], blessed);
        mechanics.Simulator.Run(4);
        Assert.False(prayer.IsActive);
    }

    [Fact]
    public void Sanguine_pool_heals_attacking_units_also_shortly_after_they_leave_it()
    {
        mechanics.Add(SpellType.Necromancy_21_SanguinePool_Effect, new SanguinePoolEffectSpellSettings
        {
            isSingleTargetSpell = true,
            targets = SettingsTargets.YourOwn,
            isBuffSpell = true,
            HealDelay = 0.05f,
        }, 9);
        mechanics.Add(SpellType.Necromancy_21_SanguinePool, new SanguinePoolSpellSettings
        {
            targets = SettingsTargets.YourOwn,
            invalidateOnEveryTick = true,
            LifeStealPercent = 0.5f,
            AttackSpeedIncreasePercent = 1,
            LingerDuration = 1,
        }, 9);
        Creep drinker = mechanics.Left(0), target = mechanics.Right(0);
        drinker.CurrentHealth = 5;
        mechanics.Cast(SpellType.Necromancy_21_SanguinePool, 0);
        mechanics.Simulator.Run(2);
        Assert.Equal((NFloat)2, drinker.AttackSpeed);
        drinker.ApplyBasicAttack(target, 4, null);
        mechanics.Simulator.Run(3);
        Assert.Equal([13f], Lost(drinker));
        drinker.Position.x = 8;
        mechanics.Simulator.Run();
        drinker.ApplyBasicAttack(target, 4, null);
        mechanics.Simulator.Run(3);
        Assert.Equal((NFloat.One, 11f), (drinker.AttackSpeed, Lost(drinker)[0]));
        mechanics.Simulator.Run(20);
        drinker.ApplyBasicAttack(target, 4, null);
        mechanics.Simulator.Run(3);
        Assert.Equal([11f], Lost(drinker));
    }

    [Fact]
    public void Nightmare_keeps_units_nearby_until_it_ends()
    {
        mechanics.Units[UnitType.Melee].walkSpeed = 2;
        mechanics.Add(SpellType.Illusion_04_Nightmare, new NightmareSpellSettings { spellRadius = 2 }, 5);
        var creep = mechanics.Right(1);
        mechanics.Cast(SpellType.Illusion_04_Nightmare, 0);
        mechanics.Simulator.Run(90);
        Assert.InRange((float)creep.Position.x, -2.01f, 2.01f);
        mechanics.Simulator.Run(60);
        Assert.True(creep.Position.x < -2.5f);
    }
}
