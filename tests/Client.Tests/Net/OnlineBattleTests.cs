/*
 * Plays whole battles between simulated clients and a GameServer in the same process.
 * FightToTheEnd logs the players in and then moves the host, the battle clock and the players
 * forward in one loop until all have finished. The server reports its own result through the log,
 * which is compared with the clients' result. One test adds a false victory report, the other lost
 * datagrams and a cut connection.
 */
using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Playthrough;
using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Client.Tests;

public sealed class OnlineBattleTests : IDisposable
{
    private readonly TestHost host = TestHost.Start(HostMode.None, start: ClientProgram.Start);
    private readonly FaultInjector faults = new();
    /// <summary>
    /// The server writes from its own threads, so lines are added under a lock on this list.
    /// </summary>
    private readonly List<string> log = [];

    /// <summary>
    /// The clock of battles. It advances with the players, because a busy machine would let the battle run away from them.
    /// </summary>
    private readonly SteppedTime time = new(DateTimeOffset.UnixEpoch);
    private readonly GameServer server;

    /// <summary>
    /// With ticks of 4 milliseconds and a clock that advances by 1 in each round, a tick takes four
    /// rounds.
    /// </summary>
    public OnlineBattleTests() => server = GameServer.Start(new ServerOptions
    {
        Mechanics = new ResourceSettingsProvider(Content.Load<BaseMechanicsSettings>),
        BattleTickMillis = 4,
        BattleTime = time,
        FaultInjector = faults,
        Log = line =>
        {
            lock (log)
                log.Add(line);
        },
    });

    public void Dispose()
    {
        server.Dispose();
        host.Dispose();
    }

    /// <summary>
    /// The optional action runs once in every round, after the players have acted, and lets a test
    /// interfere at a chosen tick.
    /// </summary>
    private void FightToTheEnd(NetBattler[] players, Action? meanwhile = null)
    {
        foreach (var player in players)
            player.Login();
        try
        {
            // The deadline uses real time, because the battle clock moves only with this loop and
            // could never reveal a hang.
            var deadline = Environment.TickCount64 + Hang.Limit;
            while (!players.All(player => player.IsFinished))
            {
                Assert.True(Environment.TickCount64 < deadline, string.Join('\n', log));
                host.Step(0.001);
                time.Advance(TimeSpan.FromMilliseconds(1));
                foreach (var player in players)
                    player.Act();
                meanwhile?.Invoke();
                Thread.Sleep(1);
            }
        }
        finally
        {
            // The players also leave when an assertion in the loop fails.
            foreach (var player in players)
                player.Leave();
        }
        // The server may still have ticks to play after the clients are done. Nothing else moves
        // its clock now, so it is advanced while waiting.
        Assert.True(SpinWait.SpinUntil(() =>
        {
            time.Advance(TimeSpan.FromMilliseconds(1));
            lock (log)
                return log.Exists(line => line.Contains("ended after"));
        }, Hang.Limit));
        // The server's own simulation must have the same winner.
        Assert.Contains($": winner {players[0].Battle!.Controller.Winner}, ", log.Find(line => line.Contains("ended after")));
        // Equal winners are not enough: a logged desync, failure or error also fails the battle.
        Assert.DoesNotContain(
            log, line => line.Contains("clients out of sync") || line.Contains("failed") || line.Contains("error"));
    }

    [Fact]
    public void Player_without_an_opponent_gets_a_bot_and_a_false_victory_report_is_ignored()
    {
        var ann = new NetBattler(server, "ann", true);
        var hasLied = false;
        FightToTheEnd([ann], () =>
        {
            // The report is sent once, after 20 ticks, while the battle is still running. If the
            // server believed it, its winner could differ from the one the client's simulation
            // reaches.
            if (hasLied || ann.Ticks.Count < 20)
                return;
            hasLied = true;
            ann.Session.Send(MessageCodeZL.FINISH_BATTLE, new FinishBattleRequest { winner = ann.Battle!.UserPlayerOwner });
        });
        Assert.IsType<AIWizardPlayer>(ann.Battle!.RightPlayer);
    }

    [Fact]
    public void Two_simulators_agree_to_the_end_although_one_loses_its_connection()
    {
        var ann = new NetBattler(server, "ann", true);
        var berta = new NetBattler(server, "berta", false);
        // Trouble comes each time Ann's ticks pass another multiple of 50: battle broadcasts are
        // lost, and at 100 the connection is cut at a tick acknowledgement as well.
        var nextLoss = 50;
        FightToTheEnd([ann, berta], () =>
        {
            if (ann.Ticks.Count <= nextLoss)
                return;
            faults.Plan("datagrams", UdpMessages.BattleBroadcast, FaultKind.Lose, 3);
            if (nextLoss == 100)
                faults.Plan("battles", MessageCodeZL.ACK_TICK, FaultKind.Cut);
            nextLoss += 50;
        });
        // Berta has entered twice, so hers is the connection that was cut and restored.
        Assert.Equal((1, 2), (ann.Entries, berta.Entries));
        // Despite the losses, datagrams must bring Ann more ticks than the session does, while
        // Berta gets none that way.
        Assert.True(
            ann.TicksByDatagram > ann.TicksBySession,
            $"{ann.TicksByDatagram} ticks by datagram, {ann.TicksBySession} by session");
        Assert.Equal(0, berta.TicksByDatagram);
        // Two empty or very short lists would be equal too, so a minimum length comes before the
        // comparison.
        Assert.True(ann.Hashes.Count > 60);
        Assert.Equal(ann.Hashes, berta.Hashes);
        Assert.True(ann.StayedConsistent && berta.StayedConsistent);
        Assert.Equal(ann.Battle!.Controller.Winner, berta.Battle!.Controller.Winner);
        // A battle in which hardly anyone acts would agree easily; more than 30 actions must have
        // been played.
        Assert.True(ann.Ticks.Sum(tick => tick.actions.Count) > 30);
    }
}
