using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Gloamcraft.Client;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using static Gloamcraft.Game.Tests.BattlePlay;

namespace Gloamcraft.Game.Tests;

/// <summary>
/// Tests whole programs with a server that runs longer than they do. They use real time, so battles have faster ticks.
/// </summary>
public sealed class TwoProgramsTests
{
    public sealed record Ending(string Battle, CreepOwner Winner, long Ticks, string State);

    [Fact]
    public void Two_clients_reach_the_same_result_although_one_restarts() => FreshProgram.Run(() =>
    {
        var log = new List<string>();
        var faults = new FaultInjector();
        var time = new SlowableTime();
        var options = LocalServer.Options() with
        {
            BattleTickMillis = 50,
            MakesVeterans = true,
            FaultInjector = faults,
            Log = Note,
            BattleTime = time,
        };
        options.Mechanics!.MatchMakingSettings!.waitingBotOn = false;
        using var server = GameServer.Start(options);
        var folder = Directory.CreateTempSubdirectory("two-");

        var (steady, restarting) =
            PlayBoth(new Uri(server.SettingsUrl).Authority, folder.FullName, Waits).GetAwaiter().GetResult();

        folder.Delete(recursive: true);
        Assert.Equal(steady, restarting);
        Assert.Contains(new ServerStep("battles", MessageCodeZL.ACK_TICK), faults.Steps);
        lock (log)
        {
            Assert.Matches(
                $@"winner {steady.Winner}, \d\d+ client states compared, 0 out of sync",
                Assert.Single(log, line => line.Contains(" ended after ")));
        }

        // On a busy machine, the restart may take longer than the battle would last, so slow the clock down.
        async Task Waits(Task restart)
        {
            var entries = Entries();
            time.Speed = 0.1;
            while (Entries() == entries && !restart.IsCompleted)
                await Task.Delay(20);
            time.Speed = 1;
        }

        int Entries() => faults.Steps.Count(step => step == new ServerStep("battles", MessageCodeZL.SUBSCRIBE_TO_BATTLE));

        void Note(string line)
        {
            lock (log)
                log.Add(line);
        }
    });

    private static async Task<(Ending, Ending)> PlayBoth(string address, string folder, Func<Task, Task> battleWaits)
    {
        var steady = FreshProgram.Start(() =>
        {
            using var play = Start(address, "").Tap("Battle").Fight(4).Until(() => UdpSession.Instance.IsAlive, "datagrams");
            return FightToTheEnd(play);
        });
        await FreshProgram.Start(() =>
        {
            using var play = WithoutDatagrams(Start(address, folder).Tap("Battle")).Fight(8);
        });
        var restarted = FreshProgram.Start(() =>
        {
            using var play = WithoutDatagrams(Start(address, folder));
            Assert.True(Master.Simulator!.BattleData.ReconnectTime > 0);
            return FightToTheEnd(play);
        });
        await battleWaits(restarted);
        return (await steady, await restarted);
    }

    private static Play Start(string address, string folder) =>
        Play.Start(new PlayOptions { Server = address, DataFolder = folder, Pictures = false });

    private static Play WithoutDatagrams(Play play)
    {
        play.BattleStarted();
        UdpSession.Instance.Disconnect();
        return play;
    }

    private static Ending FightToTheEnd(Play play)
    {
        play.Fight();
        var battle = Master.Simulator!;
        var result = BattleModel.Instance.LastBattleInfo!;
        var state = Convert.ToHexString(Master.Serializator!.SerializeAndHash(battle));
        play.LeaveThrough(result.UserIsWinner ? "Victory!" : "Defeat");
        return new Ending(result.BattleId, result.Winner, battle.NumberOfTicksDone, state);
    }
}
