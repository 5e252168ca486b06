/*
 * Pins the scoring functions to exact raw values, where 65536 is 1. Units are placed with
 * mechanics, and their values come from settings shared per unit type, so a change made by a test
 * applies to each unit of that type. The brain holds the limits that some scores depend on; tests
 * set them before they calculate. Changing a rounding or a bound in a score changes these numbers.
 */
using System.Linq;

namespace Gloamcraft.Battle.Tests;

/// <summary>
/// Tests the scores behind a bot's decisions exactly, because all clients must compute the same. The field is 20 wide, with the
/// wizards at -10 and 10.
/// </summary>
public sealed class ScoringTests : IDisposable
{
    private readonly SpellMechanics mechanics = new();
    private readonly BrainMechanicsSettings brain = Brains.Complete();

    public ScoringTests()
    {
        foreach (var unit in mechanics.Units.Values)
            unit.walkSpeed = 0;
    }

    public void Dispose() => mechanics.Dispose();

    /// <summary>
    /// Melee units come first in the list, and both kinds are placed from x = 0 upwards.
    /// </summary>
    private List<Creep> Enemies(int melee, int ranged = 0) =>
    [
        .. Enumerable.Range(0, melee).Select(i => mechanics.Right(i)),
        .. Enumerable.Range(0, ranged).Select(i => mechanics.Right(i, UnitType.Ranged)),
    ];

    [Fact]
    public void Scoring_factors_have_exact_bounds_and_rounding()
    {
        // Each has 20 health and 5 damage.
        var three = Enemies(3);
        // Damage equal to the health doesn't kill in this count; 21 is needed for 20 health.
        Assert.Empty(CommonSpellUtilities.UnitsDied(three, 20));
        Assert.Equal(NFloat.Zero, CommonSpellUtilities.UnitsDiedFactor(three, 20, 2));
        // Three deaths out of 2 expected give 1.5, which is capped at 1.
        Assert.Equal(NFloat.One, CommonSpellUtilities.UnitsDiedFactor(three, 21, 2));
        // This factor does count 20 damage against 20 health as a death, unlike UnitsDied: 3 units
        // with 5 damage each make 15 of 15.
        Assert.Equal(NFloat.One, CommonSpellUtilities.UnitsDiedDamageFactor(three, 20, 15));
        // 3 units times 2 damage is 6 of 10. The raw 39321.6 is cut, not rounded.
        Assert.Equal(39321, CommonSpellUtilities.DamageDealtFactor(three, 2, 10).RawIntRepresentation);
        // Damage beyond the health doesn't count, so each unit takes 20 of the 50: 60 of 120.
        Assert.Equal(NFloat.Half, CommonSpellUtilities.ActualDamageDealtFactor(three, 50, 120));
        // Damage equal to the limit belongs to the low group.
        Assert.Equal(
            (3, 0), (CommonSpellUtilities.LowDamageCreepCount(three, 5), CommonSpellUtilities.HighDamageCreepCount(three, 5)));
        // Each unit counts its health plus its damage times the factor: 20 + 5 × 1.5 = 27.5.
        Assert.Equal<NFloat>(3 * 27.5f, CommonSpellUtilities.DamageStrengthFactor(three, 1.5f));
    }

    /// <summary>
    /// The excess over 65536 is 1 / limit in whole raw units: 0 for 60, 1 for 1 and 2 for 0.5. It
    /// must stay exact, because clients that differ by one raw unit would no longer agree.
    /// </summary>
    [Theory]
    [InlineData(60, 65536)]
    [InlineData(1, 65537)]
    [InlineData(0.5f, 65538)]
    public void Low_damage_factor_without_ranged_units_wraps_to_one(float limit, long raw)
    {
        brain.CommonSpellUtilities!.EnemyRangedLowDamageCreepFactor = limit;
        Assert.Equal(raw, CommonSpellUtilities.EnemyRangedLowDamageCreepFactor([], brain).RawIntRepresentation);
        // Two melee units contain no ranged one, so the result equals that for an empty list.
        Assert.Equal(raw, CommonSpellUtilities.EnemyRangedLowDamageCreepFactor(Enemies(2), brain).RawIntRepresentation);
    }

    // A warrior (20 health, 5 damage, speed 10) fights an archer (10 health, 4 damage, range 4).
    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(4, 1, 1)]
    [InlineData(1, 1, 0)]
    [InlineData(1, 0, 1)]
    public void Melee_unit_loses_a_duel_against_a_distant_or_standing_archer(float distance, float enemySpeed, int lost)
    {
        // The constructor set the speeds to 0, so both are set again here. At distance 1 the
        // warrior beats an archer with speed 1 but loses to one with speed 0.
        mechanics.Units[UnitType.Ranged].walkSpeed = enemySpeed;
        var archer = mechanics.Right(0, UnitType.Ranged);
        mechanics.Units[UnitType.Melee].walkSpeed = 10;
        Assert.Equal<NFloat>(lost, CommonSpellUtilities.OnevsOne(mechanics.Units[UnitType.Melee], archer, distance, brain));
    }

    /// <summary>
    /// Below the first number the score is 0, and from the second on it is 1. Between them, 9 gives
    /// the square of 0.1 in fixed point: 6554 × 6554 &gt;&gt; 16 = 655. With both numbers at 5
    /// there is no range between, and 6 enemies score 1.
    /// </summary>
    [Theory]
    [InlineData(4, 5, 10, 0)]
    [InlineData(9, 5, 10, 6554 * 6554L >> 16)]
    [InlineData(10, 5, 10, 65536)]
    [InlineData(6, 5, 5, 65536)]
    public void Spectre_score_grows_with_the_number_of_enemies(int units, int first, int second, long raw)
    {
        brain.SpawnUnitSpectre!.FirstNumberOfCreepsFactor = first;
        brain.SpawnUnitSpectre.SecondNumberOfCreepsFactor = second;
        Assert.Equal(raw, SpawnUnitSpectreUtility.CalculateScore(Enemies(units), brain).RawIntRepresentation);
    }

    [Fact]
    public void Siege_goblin_score_depends_only_on_the_last_enemy()
    {
        mechanics.Add(
            UnitType.SiegeGoblin, new() { AttackSettings = new() { StrategyType = AttackStrategyType.Range, AttackRange = 5 } });
        // One melee unit, then one ranged. Reversing the list puts the melee unit last and turns
        // the result from 1 to 0, though the units are the same.
        var enemies = Enemies(1, 1);
        Assert.Equal(NFloat.One, SpawnUnitBallistaUtility.EnemyCreepsAreAllRangeUnitsFactor(enemies));
        enemies.Reverse();
        Assert.Equal(NFloat.Zero, SpawnUnitBallistaUtility.EnemyCreepsAreAllRangeUnitsFactor(enemies));
    }

    [Fact]
    public void Lightning_score_uses_the_mana_cost_of_each_unit()
    {
        // One card costs 5 and spawns 3 units, so a single warrior stands for only a third of the
        // cost.
        mechanics.Add(SpellType.SpawnUnit_Warrior, new SpawnUnitSpellSettings { CountPerLane = 3, targets = 0, manaCost = 5 }, 0);
        var spell = mechanics.Cast(SpellType.SpawnUnit_Warrior, 9, owner: CreepOwner.RightPlayer);
        mechanics.Simulator.Run();
        var warrior = spell.SpawnedCreeps![0];
        // This unit was placed directly and not by a card, so no mana cost is known for it and the
        // factor is 0.
        Assert.Equal(NFloat.Zero, LightningUtility.ManaRoiFactor(mechanics.Right(0), null!, brain));
        warrior.MaxHealth = 40;
        Assert.Equal((NFloat)1 / 6, LightningUtility.ManaRoiFactor(warrior, null!, brain));
        // With an empty list there is no count to divide the cost by; the factor must then be 0
        // instead of failing.
        spell.SpawnedCreeps.Clear();
        Assert.Equal(NFloat.Zero, LightningUtility.ManaRoiFactor(warrior, null!, brain));
    }
}
