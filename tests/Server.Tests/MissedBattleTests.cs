using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

/// <summary>
/// Tests that a player does not wait long for an opponent who does not come, and that nobody can cause this repeatedly.
/// </summary>
public sealed class MissedBattleTests : IDisposable
{
    private readonly TestWorld world = new(options => options with { Haste = 1 });

    public void Dispose() => world.Dispose();

    [Fact]
    public void Missing_opponent_is_replaced_by_a_bot_and_meets_only_bots_for_a_while()
    {
        using TestBattler ann = Battler("ann"), absent = Battler("absent");
        Assert.Equal(ann.Seek(), absent.Seek());
        ann.Enter();
        Assert.True(ann.Info.rightPlayer!.isBot);
        ann.Follow();
        ann.Finish(ann.Side);

        using var ben = Battler("ben");
        Assert.Equal(BattleStatus.WaitingForBattle, absent.Seek());
        ben.Seek();
        ben.Enter();
        Assert.True(ben.Info.rightPlayer!.isBot);
    }

    private TestBattler Battler(string name) => new(world.Server, name, false);
}
