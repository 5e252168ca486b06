using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Server.Tests;

public sealed class MatchMakerTests : IDisposable
{
    /// <summary>The clock for matchmaking stands still, so nobody waits long enough to get a bot.</summary>
    private readonly TestWorld world = new(options => options with { BattleTime = new SteppedTime(TestWorld.Beginning) });

    public void Dispose() => world.Dispose();

    [Fact]
    public void Players_of_a_live_event_are_matched_only_with_each_other()
    {
        var event1 = world.Join("Ada");
        var ladder = world.Join("Ben");
        var event2 = world.Join("Cleo");
        Seek(event1, BattleType.LiveEventBattle);
        Seek(ladder, BattleType.Multiplayer);
        world.Server.MatchMaker.Step();
        Assert.Empty(world.Server.Battles.Running);

        Seek(event2, BattleType.LiveEventBattle);
        world.Server.MatchMaker.Step();
        Assert.Equal(
            [event1.Id, event2.Id], Assert.Single(world.Server.Battles.Running).Players.Select(player => player.PlayerId));
        Assert.True(world.Server.MatchMaker.IsWaiting(ladder.Id));
    }

    [Fact]
    public void Recent_opponents_are_not_matched_again()
    {
        var ada = world.Join("Ada");
        var ben = world.Join("Ben");
        var cleo = world.Join("Cleo");
        long[] Meet(params TestPlayer[] players)
        {
            foreach (var player in players)
                Seek(player, BattleType.Multiplayer);
            world.Server.MatchMaker.Step();
            var met = world.Server.Battles.Running.SelectMany(battle => battle.Players)
                .Select(player => player.PlayerId).ToArray();
            world.Server.Battles.Running.ToList().ForEach(world.Server.Battles.Forget);
            return met;
        }

        Assert.Equal([ada.Id, ben.Id], Meet(ada, ben));
        Assert.Empty(Meet(ada, ben));
        Assert.Equal([ada.Id, cleo.Id], Meet(cleo));
    }

    [Fact]
    public void Player_whose_opponent_was_absent_next_meets_one_from_an_address_without_missed_battles()
    {
        world.Restart(options => options with { RateLimitFactor = 1 });
        var ada = world.Join("Ada");
        var ben = world.Join("Ben", "127.0.0.2");
        var cleo = world.Join("Cleo", "127.0.0.3");
        var limits = world.Server.Features.Get<InteractionLimits>();
        limits.Take(Limits.SpoiledBattles, $"{ada.Id}");
        limits.Take(Limits.MissedBattlesOfAddress, "127.0.0.2");
        Seek(ada, BattleType.Multiplayer);
        Seek(ben, BattleType.Multiplayer);
        world.Server.MatchMaker.Step();
        Assert.Empty(world.Server.Battles.Running);

        Seek(cleo, BattleType.Multiplayer);
        world.Server.MatchMaker.Step();
        Assert.Contains(ada.Id, Assert.Single(world.Server.Battles.Running).Players.Select(player => player.PlayerId));
    }

    private void Seek(TestPlayer player, BattleType type) =>
        player.Change(seeker => world.Server.MatchMaker.Enter(seeker, WizardType.Paragon, type));
}
