using System.Linq;
using System.Threading;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

/// <summary>
/// Tests that a player does not wait long for an opponent who does not come, and that nobody can cause this repeatedly.
/// </summary>
public sealed class MissedBattleTests : IDisposable
{
    private readonly TestWorld world = new(options => options with { RateLimitFactor = 1 });

    public void Dispose() => world.Dispose();

    [Fact]
    public void Missing_opponent_is_replaced_by_a_bot_and_meets_only_bots_for_a_while()
    {
        using TestBattler ann = Battler("ann"), absent = Battler("absent");
        for (var missed = 1; missed < Limits.MissedBattles.AtOnce; missed++)
            Assert.True(MayMiss(absent));
        Assert.Equal(ann.Seek(), absent.Seek());
        ann.Enter();
        Assert.True(ann.Info.rightPlayer!.isBot);
        ann.Follow();
        ann.Finish(ann.Side);

        absent.Enter();
        Assert.True(absent.Info.rightPlayer!.isBot);
        absent.Surrender();
        absent.Follow();
        absent.Finish(CreepOwner.RightPlayer);

        using var ben = Battler("ben");
        Assert.True(SpinWait.SpinUntil(() => absent.Seek() == BattleStatus.WaitingForBattle, Hang.Limit));
        ben.Seek();
        ben.Enter();
        Assert.True(ben.Info.rightPlayer!.isBot);
    }

    [Fact]
    public void Opponent_who_comes_just_too_late_does_not_enter_the_abandoned_battle()
    {
        using TestBattler ann = Battler("ann"), ben = Battler("ben");
        Assert.Equal(ann.Seek(), ben.Seek());
        ann.Arrive();
        // The replacement needs a transaction, so it waits for this one.
        world.Server.World.Transact(_ =>
        {
            var battle = Assert.Single(world.Server.Battles.Running);
            Assert.True(SpinWait.SpinUntil(() => battle.HasEnded, Hang.Limit));
            ben.Arrive();
            Assert.True(SpinWait.SpinUntil(() => battle.Players.All(player => player.HasArrived), Hang.Limit));
        });
        Assert.True(ann.Info.rightPlayer!.isBot);
        Assert.True(ben.Info.rightPlayer!.isBot);
    }

    [Fact]
    public void Missing_player_who_seeks_again_just_before_the_replacement_stays_in_the_queue()
    {
        using TestBattler ann = Battler("ann"), ben = Battler("ben");
        Assert.Equal(ann.Seek(), ben.Seek());
        ann.Arrive();
        // The replacement needs a transaction, so it waits for this one.
        world.Server.World.Transact(transaction =>
        {
            var battle = Assert.Single(world.Server.Battles.Running);
            Assert.True(SpinWait.SpinUntil(() => battle.HasEnded, Hang.Limit));
            var answer = world.Server.MatchMaker.Enter(transaction.Find(ben.Id)!, default);
            Assert.Equal(BattleStatus.WaitingForBattle, answer.status);
        });
        Assert.True(ann.Info.rightPlayer!.isBot);
        // He would get no ticket to a battle that replaces the old one.
        Assert.Null(world.Server.Battles.ActiveBattleOf(ben.Id)?.Replaced);
    }

    [Fact]
    public void Player_who_logs_in_again_just_before_the_replacement_can_return_to_the_new_battle()
    {
        using var ann = Battler("ann");
        var ben = Battler("ben");
        Assert.Equal(ann.Seek(), ben.Seek());
        ann.Arrive();
        ben.Dispose();
        Assert.True(SpinWait.SpinUntil(() => !world.Server.World.IsOnline(ben.Id), Hang.Limit));
        using var again = Battler("ben");
        Assert.NotEqual("", again.ActiveBattle);
        Assert.True(ann.Info.rightPlayer!.isBot);
        again.Return();
        again.Enter();
        Assert.True(again.Info.rightPlayer!.isBot);
    }

    [Fact]
    public void Surrender_at_once_counts_as_a_missed_battle_and_a_return_just_before_the_end_does_not()
    {
        using TestBattler ann = Battler("ann"), ben = Battler("ben");
        ann.Meet(ben);
        ann.Follow();
        ben.Arrive();
        ann.Surrender();
        ann.Follow();
        ann.Finish(ben.Side);
        Assert.True(SpinWait.SpinUntil(() => ben.History().battleHistory.Count > 0, Hang.Limit));
        Assert.Equal([true, true, false], Enumerable.Range(0, 3).Select(_ => MayMiss(ann)).ToList());
        Assert.Equal([true, true, true], Enumerable.Range(0, 3).Select(_ => MayMiss(ben)).ToList());
        Assert.Contains(world.Log, line => line.Contains($"ann ({ann.Id})") && line.Contains($"ben ({ben.Id})"));
    }

    /// <summary>Counts a missed battle. Returns false if there were too many.</summary>
    private bool MayMiss(TestBattler player) =>
        world.Server.Features.Get<InteractionLimits>().Take(Limits.MissedBattles, $"{player.Id}");

    private TestBattler Battler(string name) => new(world.Server, name, false);
}
