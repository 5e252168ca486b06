using System.Linq;
using System.Threading;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

public sealed class BattleTests : IDisposable
{
    private static readonly Serializer codec = new();

    private readonly FaultInjector faults = new();
    private readonly GameServer server;

    public BattleTests() =>
        server = GameServer.Start(
            new ServerOptions { Mechanics = new NoMechanics(), Log = static _ => { }, FaultInjector = faults });

    public void Dispose() => server.Dispose();

    private static void FollowTo(int ticks, params TestBattler[] players)
    {
        foreach (var player in players)
        {
            while (player.Ticks.Count < ticks)
                player.Follow();
        }
    }

    /// <summary>
    /// Processes ticks until the condition is true. Ticks follow real time, so on a busy machine many may pass before the server
    /// processes a request.
    /// </summary>
    private static void FollowUntil(TestBattler player, Func<bool> isSo)
    {
        while (!isSo())
        {
            Assert.True(player.Ticks.Count < 300, "It has not happened in a minute of battle.");
            player.Follow();
        }
    }

    private static RemoteAction Play(TestBattler player, long id, long time) => new()
    {
        owner = player.Side,
        actionId = id,
        notBeforeTick = time,
        cardIndex = 1,
        location = new Location { x = 1 },
    };

    [Fact]
    public void Both_players_get_the_same_ticks_over_UDP_and_TCP_and_after_a_reconnect()
    {
        using var ann = new TestBattler(server, "ann", true);
        using var ben = new TestBattler(server, "ben", false);
        Assert.Equal((BattleStatus.WaitingForBattle, BattleStatus.WaitingForBattle), (ann.Seek(), ben.Seek()));
        ann.Enter();
        ben.Enter();
        Assert.Equal(ann.Info.id, ben.Info.id);
        Assert.NotEqual(ann.Side, ben.Side);
        Assert.Equal(BattleStatus.AlreadyInBattle, ann.Seek());

        // Actions are sent with every acknowledgement until they are confirmed. Actions for the opponent's side are ignored.
        faults.Plan("datagrams", UdpMessages.BattleBroadcast, FaultKind.Lose, 2);
        FollowTo(2, ann, ben);
        ann.Unconfirmed.AddRange([Play(ann, 100, 0), Play(ann, 101, 1600), Play(ben, 500, 0)]);
        ann.Acknowledge();
        ann.Acknowledge();
        FollowUntil(ann, () => ann.Unconfirmed.Count < 2);
        FollowTo(6, ann, ben);
        Assert.Equal(500, Assert.Single(ann.Unconfirmed).actionId);

        ben.Cut();
        ben.Unconfirmed.Add(Play(ben, 50, 0));
        FollowTo(9, ann);
        ben.Enter();
        FollowUntil(ben, () => ben.Unconfirmed.Count == 0 && ben.Ticks.Sum(tick => tick.actions.Count) >= 3);
        var count = ben.Ticks.Count;
        FollowTo(count, ann);
        Assert.Equal(
            ann.Ticks.Take(count).Select(tick => Convert.ToHexString(codec.Serialize(tick))),
            ben.Ticks.Take(count).Select(tick => Convert.ToHexString(codec.Serialize(tick))));
        Assert.Equal(Enumerable.Range(0, count).Select(i => i * 200L), ben.Ticks.Take(count).Select(tick => tick.time));
        Assert.Equal([100L, 101L, 50L], ann.Ticks.SelectMany(tick => tick.immediateActions).Select(action => action.actionId));
        Assert.Equal([50L, 100L, 101L], ann.Ticks.SelectMany(tick => tick.actions).Select(action => action.actionId).Order());
        var heard = ann.Ticks.Single(tick => tick.immediateActions.Exists(action => action.actionId == 101)).time;
        Assert.Equal(Math.Max(1600, heard), ann.Ticks.Single(tick => tick.actions.Exists(action => action.actionId == 101)).time);

        Assert.True(ann.Ticks[^1].currentStateConsistent);
        ann.SendHash(20, 7);
        ben.SendHash(20, 8);
        FollowUntil(ann, () => !ann.Ticks[^1].currentStateConsistent);

        ann.Finish(ann.Side);
        ben.Finish(ann.Side);
        BattleHistoryInfo? entry = null;
        Assert.True(
            SpinWait.SpinUntil(() => (entry = ben.History().battleHistory.FirstOrDefault()) != null, Hang.Limit));
        Assert.Equal((ann.Info.id, ann.Side), (entry!.battleId, entry.winner));
    }

    /// <summary>Checking the end too often would also use up the allowance for the client's report of it.</summary>
    [Fact]
    public void Battle_is_not_simulated_for_requests_that_clients_send_during_it()
    {
        using var ann = new TestBattler(server, "ann", false);
        using var ben = new TestBattler(server, "ben", false);
        ann.Meet(ben);
        FollowTo(1, ann);
        ann.AskForAvailability();
        ann.ReportAvailability();
        Assert.True(server.Battles.ParticipantOf(ann.Id)!.Reports.IsWhole);
    }

    [Fact]
    public void Missing_ticks_are_sent_again_after_a_stray_datagram_has_confirmed_them()
    {
        const long EndOfAnEarlierBattle = 100_000;
        var broadcast = new ServerStep("datagrams", UdpMessages.BattleBroadcast);
        using var ann = new TestBattler(server, "ann", true);
        using var ben = new TestBattler(server, "ben", false);
        ann.Meet(ben);
        FollowTo(2, ann);

        var sent = faults.Steps.Count(step => step == broadcast);
        faults.Plan(broadcast.Server, broadcast.Code, FaultKind.Lose, 3);
        Assert.True(SpinWait.SpinUntil(() =>
        {
            ann.Acknowledge(EndOfAnEarlierBattle);
            Thread.Sleep(20);
            return faults.Steps.Count(step => step == broadcast) >= sent + 3;
        }, Hang.Limit));

        for (var heard = 0; heard < 50 && ann.Ticks.Count < 12; heard++)
            ann.Follow();
        Assert.InRange(ann.Ticks.Count, 12, int.MaxValue);
    }

    /// <summary>
    /// An acknowledgement has the time -1 if it was sent for a new action and not for a tick. On a bad connection, the server
    /// must continue with new ticks and not start from the first again.
    /// </summary>
    [Fact]
    public void Acknowledgement_without_a_tick_does_not_reset_the_acknowledged_time()
    {
        var battle = new OnlineBattle(server, new BattleInfo { id = "weak" }, 1, 2, now: 0);
        battle.Left.IsReady = battle.Right.IsReady = true;
        for (var now = 0; now <= 600; now += 200)
            battle.Step(now);
        battle.Acknowledge(battle.Left, new LastTickAckRequest { tickTime = 400 }, now: 600);

        battle.Acknowledge(battle.Left, new LastTickAckRequest { tickTime = -1 }, now: 5000);
        Assert.Equal(400, battle.Left.AcknowledgedTime);

        battle.Acknowledge(battle.Right, new LastTickAckRequest { tickTime = -1 }, now: 600);
        Assert.Equal(-200, battle.Right.AcknowledgedTime);
    }

    [Fact]
    public void Action_with_the_highest_id_does_not_block_the_opponents_actions()
    {
        using var ann = new TestBattler(server, "ann", false);
        using var ben = new TestBattler(server, "ben", false);
        ann.Meet(ben);
        ann.Unconfirmed.Add(Play(ann, long.MaxValue, 0));
        FollowTo(4, ann, ben);

        // Each client chooses ids above the highest one in the ticks.
        var numbers = new InstanceIdGenerator(DateTimeOffset.UtcNow.ToUnixTimeMilliseconds());
        foreach (var action in ben.Ticks.SelectMany(tick => tick.actions))
            numbers.EnsureBiggerNextId(action.actionId);
        ben.Unconfirmed.Add(Play(ben, numbers.Generate(), 0));
        FollowUntil(ben, () => ben.Ticks.Exists(tick => tick.actions.Exists(action => action.owner == ben.Side)));
    }
}
