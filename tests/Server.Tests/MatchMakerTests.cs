using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Server.Tests;

public sealed class MatchMakerTests : IDisposable
{
    /// <summary>The clock for matchmaking stands still, so nobody waits long enough to get a bot.</summary>
    private readonly TestWorld world = new(options => options with { BattleTime = new SteppedTime(TestWorld.Beginning) });

    public void Dispose() => world.Dispose();

    [Fact]
    public void Players_of_an_event_meet_each_other_and_nobody_of_the_ladder()
    {
        var (event1, ladder, event2) = (world.Join("Ada"), world.Join("Ben"), world.Join("Cleo"));
        Seek(event1, BattleType.LiveEventBattle);
        Seek(ladder, BattleType.Multiplayer);
        world.Server.MatchMaker.Step();
        Assert.Empty(world.Server.Battles.Running);

        Seek(event2, BattleType.LiveEventBattle);
        world.Server.MatchMaker.Step();
        Assert.Equal([event1.Id, event2.Id], Assert.Single(world.Server.Battles.Running).Players.Select(seat => seat.PlayerId));
        Assert.True(world.Server.MatchMaker.IsWaiting(ladder.Id));
    }

    private void Seek(TestPlayer player, BattleType type) =>
        player.Change(seeker => world.Server.MatchMaker.Enter(seeker, WizardType.Paragon, type));
}
