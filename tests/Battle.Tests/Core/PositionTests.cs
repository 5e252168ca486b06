namespace Gloamcraft.Battle.Tests;

public class PositionTests
{
    private static NVector2 At(NFloat x, NFloat y) => new(x, y);

    [Fact]
    public void Vector_operators_determine_the_lane_of_their_result()
    {
        var simulator = TestBattle.WithoutPlayers();
        using var current = CurrentBattle.Enter(simulator);
        var cases = new (NVector2 Result, NFloat X, NFloat Y)[]
        {
            (At(0, 1), 0, 0), // half-way between two lanes: the first one
            (At(0, -1), 0, -2),
            (At(0, 100), 0, 2),
            (At(3, 2) + At(1, 2), 4, 2),
            (At(3, 2) - At(1, 0), 2, 2),
            (At(5, 2) * 2, 10, 2),
            (2 * At(5, 2), 10, 2),
            (At(5, 2) / 2, 2.5f, 0),
            (-At(5, 2), -5, -2),
            (new NVector2(new NFloat(2L), 2).normalized, 0, 0),
            (new NVector2(new NFloat(3L), NFloat.Zero).normalized, 1, 0),
            (NVector2.MoveTowards(At(0, 0), At(10, 0), 3), 3, 0),
            (NVector2.MoveTowards(At(0, 0), At(10, 0), 10), 10, 0),
            (NVector2.Lerp(At(0, 2), At(10, 0), 2), 10, 2),
        };
        for (var i = 0; i < cases.Length; i++)
            Assert.True(cases[i].Result.x == cases[i].X && cases[i].Result.y == cases[i].Y, $"case {i}: {cases[i].Result}");
    }

    [Fact]
    public void Distance_to_another_lane_is_the_maximum()
    {
        using var current = CurrentBattle.Enter(TestBattle.WithoutPlayers());
        Assert.Equal(NFloat.MaxValue, NVector2.Distance(At(1, 0), At(1, 2)));
        Assert.Equal(NFloat.MaxValue, NVector2.SqrDistance(At(1, 0), At(1, 2)));
        Assert.Equal((NFloat)9, NVector2.SqrDistanceUnsafe(At(1, 0), At(4, 2)));
        Assert.True(At(0, 0) == At(new NFloat(2L), 0) && At(0, 0) != At(new NFloat(3L), 0));
        Assert.True(new NRect(0, 0, 2, 2).Contains(At(-1, 0)) && !new NRect(0, 0, 2, 2).Contains(At(1, 0)));
    }

    [Fact]
    public void Grid_has_edges_and_clamps_positions_to_them()
    {
        var simulator = TestBattle.WithoutPlayers();
        using var current = CurrentBattle.Enter(simulator);
        var grid = simulator.Controller.Grid;
        Assert.Equal(
            ((NFloat)(-10), (NFloat)10, (NFloat)(-5), (NFloat)5), (grid.LeftEdge, grid.RightEdge, grid.TopEdge, grid.BottomEdge));
        Assert.Equal(1465429, grid.MaxDistance.RawIntRepresentation);
        var outside = At(11, 0);
        Assert.False(grid.IsInGrid(outside));
        grid.ClampPositionToGrid(ref outside);
        Assert.True(outside.x == 10 && grid.IsInGrid(outside));
        Assert.True(grid.IsInHisHalf(At(0, 0), CreepOwner.LeftPlayer) && grid.IsInHisHalf(At(0, 0), CreepOwner.RightPlayer));
    }

    [Fact]
    public void Positions_use_the_lanes_of_the_current_battle()
    {
        BattleSimulator a = TestBattle.WithoutPlayers(), b = TestBattle.WithoutPlayers();
        using (CurrentBattle.Enter(a))
        {
            using (CurrentBattle.Enter(b))
                Assert.Same(b.Controller.MiddleLane, At(0, 0).Lane);
            Assert.Same(a.Controller.MiddleLane, At(0, 0).Lane);
        }
        Assert.Throws<InvalidOperationException>(() => At(0, 0));
    }
}
