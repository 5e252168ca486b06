using System.Diagnostics;
using System.Globalization;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Gloamcraft.Protocol;
using Gloamcraft.Server.Tests;

namespace Gloamcraft.Benchmarks;

/// <summary>Measures the server's load from players in menus and in battles. The server runs in its own process.</summary>
internal static class ServerBenchmark
{
    private const int Players = 1000;
    private const int Battles = 100;

    /// <summary>Each player saves a change every twenty seconds.</summary>
    private const int ChangesPerSecond = Players / 20;

    /// <summary>Long enough for the battles to have a realistic length when the referee simulates them.</summary>
    private static readonly TimeSpan measured = TimeSpan.FromSeconds(120);

    public static void Run()
    {
        using var server = new ServerProcess();
        Measure(server);
    }

    private static void Measure(ServerProcess server)
    {
        Report(server, "an empty server", () => Thread.Sleep(2000));
        var clock = Stopwatch.StartNew();
        var idle = new TestClient[Players];
        Parallel.For(0, Players, i =>
        {
            idle[i] = new TestClient(ServerProcess.WorldPort, home: ServerProcess.HomeOf(i));
            idle[i].Login(TestClient.Guest("idle" + i.ToString(CultureInfo.InvariantCulture)));
        });
        Console.WriteLine($"{Players} new players logged in within {clock.Elapsed.TotalSeconds:0.0} s");
        // The runtime optimises the code of the logins in the background, which is no cost of idle players.
        Thread.Sleep(20_000);
        Report(server, $"{Players} idle players", () => Thread.Sleep(30_000));

        var players = Enumerable.Range(0, Battles * 2).Select(i => new TestBattler(
            ServerProcess.WorldPort, ServerProcess.BattlePort, ServerProcess.BattlePort,
            "player" + i.ToString(CultureInfo.InvariantCulture), i % 2 == 0, ServerProcess.HomeOf(Players + i))).ToList();
        players.ForEach(player => player.Seek());
        var isOver = false;
        var latest = 0;
        var threads = players.Select(player => new Thread(() => Fight(player, ref isOver, ref latest), 256 * 1024)).ToList();
        threads.ForEach(thread => thread.Start());
        Thread.Sleep(5000);
        Report(server, $"{Players} players in the menus and {Battles} battles", () => SaveChanges(idle));
        Console.WriteLine($"longest time between two ticks: {latest} ms");
        var before = server.Work;
        Volatile.Write(ref isOver, true);
        threads.ForEach(thread => thread.Join());
        Thread.Sleep(5000);
        Console.WriteLine(
            $"end of a battle, judged and stored: "
            + $"{(server.Work - before).TotalMilliseconds / Battles:0.0} ms of one core");
        Console.WriteLine($"at most {server.MostMegabytes} MB");
        Console.WriteLine(server.HasHeldUpSomebody ? "A PLAYER HAS MET A LIMIT" : "no player has met a limit");
        players.ForEach(player => player.Dispose());
        foreach (var client in idle)
            client.Dispose();
    }

    /// <summary>Sends requests that change players. The server answers when the change is on the disk.</summary>
    private static void SaveChanges(TestClient[] players)
    {
        var waits = new List<double>();
        for (var clock = Stopwatch.StartNew(); clock.Elapsed < measured;)
        {
            var request = new ChangeAvatarRequest { avatarId = 2 + waits.Count / Players % 2 };
            var asked = clock.Elapsed;
            var answer = players[waits.Count % Players].Ask<SimpleResponse>(MessageCodeZL.CHANGE_AVATAR, request);
            if (answer?.status != SimpleStatus.Success)
                throw new InvalidOperationException("A change was refused.");
            waits.Add((clock.Elapsed - asked).TotalMilliseconds);
            Thread.Sleep(Math.Max(0, waits.Count * 1000 / ChangesPerSecond - (int)clock.ElapsedMilliseconds));
        }
        waits.Sort();
        Console.WriteLine(
            $"{waits.Count} changes answered: half within {waits[waits.Count / 2]:0.0} ms, "
            + $"99 in 100 within {waits[waits.Count * 99 / 100]:0.0} ms, all within {waits[^1]:0} ms");
    }

    private static void Fight(TestBattler player, ref bool isOver, ref int latest)
    {
        player.Enter();
        long last = 0;
        for (var round = 1; !Volatile.Read(ref isOver); round++)
        {
            player.Follow();
            var now = Environment.TickCount64;
            if (round > 10 && now - last > latest)
                latest = (int)(now - last);
            last = now;
            if (round % 5 == 0)
                player.SendHash(round * 4, round);
            if (round % 20 == 0)
            {
                player.Unconfirmed.Add(new RemoteAction
                {
                    owner = player.Side,
                    actionId = round,
                    location = new Location { x = 65536 },
                    cardIndex = round / 20 % 7,
                    spell = new UserCardInfo(),
                });
            }
        }
        if (player.Side == CreepOwner.LeftPlayer)
            player.Surrender();
        for (var i = 0; i < 5; i++)
            player.Follow();
        player.Finish(CreepOwner.RightPlayer);
    }

    private static void Report(ServerProcess server, string what, Action meanwhile)
    {
        var before = server.Work;
        var clock = Stopwatch.StartNew();
        meanwhile();
        var share = (server.Work - before) / clock.Elapsed;
        Console.WriteLine($"{what}: {share:P1} of one core, {server.Megabytes} MB");
    }
}
