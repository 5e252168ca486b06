using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.BattleView.Tests;

public class FormationTests
{
    /// <summary>
    /// Half the size of a unit's head in world units, and the factors by which the tilted camera shortens depth and height.
    /// </summary>
    private const float HalfHead = 0.3f, SeenDepth = 0.67f, SeenHeight = 0.74f;

    [Fact]
    public void Heads_of_ten_units_at_one_position_do_not_cover_each_other()
    {
        using var stage = new ViewStage();
        UnitType[] kinds = [UnitType.Melee, UnitType.Ranged, UnitType.SkeletonSwordsman, UnitType.Brute, UnitType.ShieldBearer];
        Creep[] units = [.. kinds.Concat(kinds).Select(kind => stage.Summon(kind, -3))];
        foreach (var unit in units)
            unit.PutASpellOnMe(SpellType.CommonEffect_00_Stun, LevelInfo.NoUpgrades, CreepOwner.RightPlayer, null);
        stage.Run(1.5f);

        Vector2[] heads = [.. units.Select(stage.ViewOf).Select(view => new Vector2(
            view.Transform.Position.x, view.Transform.Position.z * SeenDepth + view.Height * SeenHeight))];
        for (var i = 0; i < heads.Length; i++)
        {
            for (var j = 0; j < i; j++)
                Assert.True((heads[i] - heads[j]).Length > HalfHead, $"{units[i].Type} and {units[j].Type} are one.");
        }

        Assert.Equal([0, 10], units.Select(unit => stage.ViewOf(unit).Badge.Count).Distinct().Order());
    }

    [Fact]
    public void Three_units_share_a_badge_two_have_their_own_and_dead_ones_have_none()
    {
        using var stage = new ViewStage();
        Creep[] units = [.. Enumerable.Range(0, 3).Select(_ => stage.Summon(UnitType.Melee, -3))];
        int[] Counts() => [.. units.Select(unit => stage.ViewOf(unit).Badge.Count)];
        stage.Run(0.5f);
        Assert.Equal([3, 0, 0], Counts());

        var fallen = stage.ViewOf(units[1]);
        units[1].Kill(null);
        units = [units[0], units[2]];
        stage.Run(0.2f);
        Assert.Equal([1, 1], Counts());
        Assert.Equal(default, fallen.GetComponentInChildren<BlobMesh>()!.Look);
    }

    [Theory]
    [InlineData(UnitType.Treant)]
    [InlineData(UnitType.ShieldBearer)]
    public void Fighting_enemies_do_not_overlap(UnitType type)
    {
        using var stage = new ViewStage();
        var left = stage.Summon(type, -0.5f);
        var right = stage.Summon(type, 0.5f, left: false);
        stage.Until(() => left.CurrentAction is AttackCreepAction && right.CurrentAction is AttackCreepAction);
        stage.Run(1);
        var a = stage.ViewOf(left);
        var b = stage.ViewOf(right);
        Assert.InRange(b.Transform.Position.x - a.Transform.Position.x, a.BodyRadius + b.BodyRadius, 2);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Units_are_shown_inside_a_spells_area_only_if_it_hits_them(bool userOnTheRight)
    {
        using var stage = new ViewStage(userOnTheRight: userOnTheRight);
        var units = Enumerable.Range(0, 16).Select(i => stage.Summon(UnitType.Melee, 0.5f + i % 4 * 0.8f, left: false)).ToList();
        foreach (var unit in units)
            unit.PutASpellOnMe(SpellType.CommonEffect_00_Stun, LevelInfo.NoUpgrades, CreepOwner.LeftPlayer, null);
        stage.Run(0.5f);
        var spell = stage.Battle.CastSpell(
            SpellType.Meteor, LevelInfo.NoUpgrades, new NVector2(0.5f, 0), CreepOwner.LeftPlayer,
            stage.Battle.Simulator.LeftPlayer, null)!;
        var ground = SpellArea.Of(spell)!;
        List<Creep> targets = [.. spell.Targets];
        stage.Run(0.4f);

        Assert.InRange(targets.Count, 1, units.Count - 1);
        foreach (var unit in units)
        {
            var isOnIt = MathF.Abs(stage.ViewOf(unit).Transform.Position.x - ground.Middle.x) < ground.Size.x / 2 + 0.05f;
            Assert.Equal(targets.Contains(unit), isOnIt);
        }
    }
}
