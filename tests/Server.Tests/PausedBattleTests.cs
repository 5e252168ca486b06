using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

public sealed class PausedBattleTests : IDisposable
{
    private readonly TestWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void After_a_pause_of_the_machine_a_battle_goes_on_from_there_at_its_own_pace()
    {
        var (left, right) = (world.Join("Ada"), world.Join("Ben"));
        var battle = new OnlineBattle(world.Server, new BattleInfo { id = "paused" }, left.Id, right.Id, now: 1000);
        battle.Left.IsReady = battle.Right.IsReady = true;
        battle.Step(1000);
        Assert.Equal(1200, battle.NextStep);
        battle.Step(31_000);
        Assert.Equal(31_200, battle.NextStep);
        Assert.False(battle.HasEnded);
    }
}
