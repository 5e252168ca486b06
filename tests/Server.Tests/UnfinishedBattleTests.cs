using System.IO;
using System.Linq;
using System.Threading;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

/// <summary>Tests that a new server continues the battles that were running when the last one ended.</summary>
public sealed class UnfinishedBattleTests : IDisposable
{
    private readonly TestWorld world = new();

    public void Dispose() => world.Dispose();

    private TestBattler Battler(string name) => new(world.Server, name, useDatagrams: false);

    private void Begin(TestBattler left, TestBattler? right) => world.Server.World.Transact(transaction =>
    {
        var opponent = right == null ? null : transaction.Find(right.Id);
        world.Server.Battles.Begin(BattleType.Multiplayer, transaction.Find(left.Id)!, default, opponent, default);
    });

    private static void GiveUp(TestBattler player)
    {
        player.Surrender();
        while (player.Ticks.All(tick => tick.userSurrendered == CreepOwner.UndefinedCreepOwner))
            player.Follow();
    }

    private void AwaitWriting(int ticks) =>
        Assert.True(SpinWait.SpinUntil(() => world.Server.Battles.Running.Single().WrittenTicks >= ticks, Hang.Limit));

    [Fact]
    public void Battle_continues_after_a_restart_when_both_players_are_back()
    {
        List<RemoteTick> played;
        using (TestBattler ann = Battler("ann"), ben = Battler("ben"))
        {
            Begin(ann, ben);
            ann.Enter();
            ben.Enter();
            ann.Unconfirmed.Add(new() { owner = ann.Side, actionId = 7, notBeforeTick = 60_000, location = new() });
            while (ann.Ticks.Count < 4 || ann.Unconfirmed.Count > 0)
                ann.Follow();
            AwaitWriting(ann.Ticks.Count);
            played = ann.Ticks;
            world.Restart();
        }

        using TestBattler annAgain = Battler("ann"), benAgain = Battler("ben");
        annAgain.Return();
        annAgain.Enter();
        var before = annAgain.Ticks.Count;
        Thread.Sleep(5 * OnlineBattle.TickSize);
        var battle = world.Server.Battles.Running.Single();
        Assert.Equal(before, battle.TicksToWrite().Count + battle.WrittenTicks);

        benAgain.Return();
        benAgain.Enter();
        while (annAgain.Ticks.Count <= before)
            annAgain.Follow();
        Assert.Equal(played.Select(tick => tick.time), annAgain.Ticks.Take(played.Count).Select(tick => tick.time));
        Assert.Equal(7, Assert.Single(battle.ParticipantOf(annAgain.Id)!.Scheduled).actionId);
    }

    [Fact]
    public void Player_who_stays_away_after_a_restart_loses_before_the_next_login()
    {
        const int rating = 500;
        using (var ann = Battler("ann"))
        {
            world.Server.World.Transact(transaction => transaction.Find(ann.Id)!.Info.rating = rating);
            Begin(ann, null);
            ann.Enter();
            AwaitWriting(1);
            world.Time.Advance(TimeSpan.FromHours(9));
            world.Restart();
        }

        using var again = Battler("ann");
        Assert.Equal("", again.ActiveBattle);
        Assert.Equal(CreepOwner.RightPlayer, Assert.Single(again.HistoryAtLogin).winner);
        Assert.InRange(again.Profile.rating, rating - 30, rating - 1);
        Assert.Empty(world.Server.World.Transact(world.Server.Features.Get<BattleJournal>().Read));
    }

    [Fact]
    public void Battle_ends_a_little_later_if_its_end_was_reported_too_often()
    {
        const int factor = 10;
        const int ticksPerMinute = 60_000 / OnlineBattle.TickSize;
        world.Restart(options => options with { RateLimitFactor = factor });
        using var ann = Battler("ann");
        Begin(ann, null);
        ann.Enter();
        GiveUp(ann);
        var battle = world.Server.Battles.Running.Single();
        Assert.True(battle.Left.Reports.Take(factor * Limits.BattleReports.AtOnce));
        ann.Finish(CreepOwner.RightPlayer);
        Assert.True(SpinWait.SpinUntil(() => battle.HasEnded || battle.WrittenTicks > ticksPerMinute, Hang.Limit));
        Assert.True(battle.HasEnded);
    }

    /// <summary>The client closes the connection to the battle as soon as its report is answered.</summary>
    [Fact]
    public void Player_who_has_reported_the_end_and_left_gets_a_new_battle()
    {
        using var ann = Battler("ann");
        Begin(ann, null);
        ann.Enter();
        GiveUp(ann);
        var player = world.Server.Battles.Running.Single().Left;
        ann.Finish(CreepOwner.RightPlayer);
        ann.Cut();
        Assert.True(SpinWait.SpinUntil(() => !player.IsReachable, Hang.Limit));

        Assert.Equal(BattleStatus.WaitingForBattle, ann.Seek());
    }

    [Fact]
    public void Battle_result_is_stored_later_if_the_disk_is_full()
    {
        var disk = new FullDisk();
        world.Restart(options => options with { FurtherFeatures = [disk] });
        using var ann = Battler("ann");
        Begin(ann, null);
        ann.Enter();
        GiveUp(ann);
        ann.Finish(CreepOwner.RightPlayer);
        Assert.True(SpinWait.SpinUntil(() => world.Log.Any(line => line.Contains("not saved yet")), Hang.Limit));
        Assert.Empty(ann.History().battleHistory);
        disk.HasRoom = true;
        Assert.True(SpinWait.SpinUntil(() => ann.History().battleHistory.Count > 0, Hang.Limit));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Player_who_logs_in_just_before_the_result_is_stored_has_to_log_in_again(bool hasSeenTheEnd)
    {
        var disk = new FullDisk();
        world.Restart(options => options with { FurtherFeatures = [disk] });
        using TestBattler ann = new(world.Server, "ann", useDatagrams: false) { CanResume = true }, ben = Battler("ben");
        Begin(ann, ben);
        ann.Enter();
        ben.Enter();
        ann.Follow();
        if (!hasSeenTheEnd)
            ann.Cut();
        GiveUp(ben);
        if (hasSeenTheEnd)
            ann.Finish(ann.Side);
        ben.Finish(ann.Side);
        Assert.True(SpinWait.SpinUntil(() => world.Log.Any(line => line.Contains("not saved yet")), Hang.Limit));

        // The state that she gets lacks the result, and she is not in the battle, where she would learn it.
        var again = world.Join("ann");
        Assert.Equal("", again.Login.activeBattle);
        disk.HasRoom = true;
        Assert.True(SpinWait.SpinUntil(() => ben.History().battleHistory.Count > 0, Hang.Limit));
        Assert.True(SpinWait.SpinUntil(() => !world.Server.World.IsOnline(ann.Id), Hang.Limit));
    }

    [StoredAs("FullDisk")]
    private sealed class FullDisk : Feature, IListener<BattleRecorded>
    {
        public volatile bool HasRoom;

        public void Handle(BattleRecorded recorded)
        {
            if (!HasRoom)
                throw new IOException("There is no room left on the disk.");
        }
    }
}
