using System.Linq;

namespace Gloamcraft.Battle.Tests;

public class SpawnUnitTests : IDisposable
{
    private const SpellType Card = SpellType.SpawnUnit_Warrior;

    private readonly SpellMechanics mechanics = new();

    public SpawnUnitTests()
    {
        foreach (var unit in mechanics.Units.Values)
            unit.walkSpeed = 0;
    }

    public void Dispose() => mechanics.Dispose();

    // The wizards stand at -10 and 10. The melee range is 1.
    [Theory]
    [InlineData(false, null, null, -2f, -10f)]
    [InlineData(false, -4f, null, -2f, -4f)]
    [InlineData(false, -4f, null, -7f, -7f)]
    [InlineData(false, -4f, -5f, -2f, -6f)]
    [InlineData(false, -4f, -9.5f, -2f, -10f)]
    [InlineData(true, null, 0f, 12f, 9f)]
    public void Units_are_summoned_behind_the_front_and_out_of_the_enemies_reach(
        bool anywhere, float? own, float? enemy, float wished, float expected)
    {
        if (own is { } ownX)
            mechanics.Left(ownX, lane: 1);
        if (enemy is { } enemyX)
            mechanics.Right(enemyX);
        mechanics.Simulator.Run();
        var record = mechanics.Add(Card, new SpawnUnitSpellSettings { AnywhereInLane = anywhere }, 0);
        var place = record.ClampCastPositionInLane(mechanics.Battle, CreepOwner.LeftPlayer, mechanics.At(wished), anywhere);
        Assert.Equal(expected, (float)place.x, 0.001f);
    }

    [Fact]
    public void Card_for_every_lane_summons_a_group_in_each_lane()
    {
        mechanics.Add(Card, new SpawnUnitSpellSettings { SpawnInEveryLane = true, CountPerLane = 2, targets = 0 }, 0);
        var spell = mechanics.Cast(Card, -9);
        mechanics.Simulator.Run();
        Assert.False(spell.IsActive);
        var units = spell.SpawnedCreeps!;
        Assert.Equal([-2, -2, 0, 0, 2, 2], units.Select(u => (int)(float)u.Lane!.Position));
        Assert.All(units, u => Assert.Equal((CreepOwner.LeftPlayer, spell), (u.Owner, u.ParentSpell)));
    }

    [Fact]
    public void Undead_warlord_summons_skeletons_in_every_lane()
    {
        mechanics.Add(UnitType.UndeadWarlord, mechanics.Units[UnitType.Melee]);
        mechanics.Add(UnitType.SkeletonSwordsman, new() { maxHealth = 5, AttackSettings = new() });
        mechanics.Add(
            Card,
            new SpawnUndeadWarlordSpellSettings
            {
                UnitType = UnitType.UndeadWarlord,
                NumberOfSekeletonsPerLane = 1,
                SkeletonLevelBonus = 2,
                targets = 0,
            }, 0);
        var spell = mechanics.Cast(Card, -9);
        mechanics.Simulator.Run();
        Assert.Equal([0, 2, 2, 2], spell.SpawnedCreeps!.Select(u => u.Level));
    }

    [Fact]
    public void Shape_shifter_copies_rarer_units_at_lower_levels()
    {
        mechanics.Add(SpellType.SpawnUnit_ShapeShifter, new SpawnShapeShifterSpellSettings(), 0);
        int At(CardRarity rarity) => SpawnShapeShifterSpellSettings.LevelFor(rarity, 1);
        Assert.Equal(
            [5, 3, 1, 0, 1],
            new[] { At(CardRarity.Common), At(CardRarity.Rare), At(CardRarity.Epic), At(CardRarity.Legendary), At(0) });
    }
}
