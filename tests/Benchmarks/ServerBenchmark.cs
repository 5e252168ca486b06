using System.Diagnostics;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using Gloamcraft.Server.Tests;

namespace Gloamcraft.Benchmarks;

/// <summary>What players in the menus and in battles cost the server, which has a process of its own for it.</summary>
internal static class ServerBenchmark
{
    private const int Players = 1000;
    private const int Battles = 100;
    private const int Port = 4850;

    /// <summary>Each player saves a change every twenty seconds.</summary>
    private const int ChangesPerSecond = Players / 20;

    /// <summary>With it, the battles are about as long as real ones when the referee gets them.</summary>
    private static readonly TimeSpan measured = TimeSpan.FromSeconds(120);

    /// <summary>The server's process.</summary>
    public static void Serve()
    {
        ClientProgram.RegisterContent();
        var file = Path.Combine(Directory.CreateTempSubdirectory("server").FullName, "server.db");
        using var server = GameServer.Start(new ServerOptions
        {
            SkipsTutorials = true,
            Port = Port,
            DataFile = file,
            Mechanics = new ResourceSettingsProvider(Content.Load<BaseMechanicsSettings>),
        });
        Console.WriteLine("ready");
        Console.ReadLine();
        server.Dispose();
        Directory.Delete(Path.GetDirectoryName(file)!, true);
    }

    public static void Run()
    {
        using var process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, "server-alone")
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        var errors = new List<string>();
        process.ErrorDataReceived += (_, line) => errors.Add(line.Data ?? "");
        process.BeginErrorReadLine();
        process.StandardOutput.ReadLine();
        try
        {
            Measure(process);
        }
        finally
        {
            process.StandardInput.WriteLine();
            process.WaitForExit();
            Console.WriteLine(string.Join('\n', errors.TakeLast(3)));
        }
    }

    private static void Measure(Process process)
    {
        Report(process, "an empty server", () => Thread.Sleep(2000));
        var clock = Stopwatch.StartNew();
        var idle = new TestClient[Players];
        Parallel.For(0, Players, i =>
        {
            idle[i] = new TestClient(Port + 2);
            idle[i].Login(TestClient.Guest("idle" + i.ToString(CultureInfo.InvariantCulture)));
        });
        Console.WriteLine($"{Players} new players logged in within {clock.Elapsed.TotalSeconds:0.0} s");
        Report(process, $"{Players} idle players", () => Thread.Sleep(10_000));

        var players = Enumerable.Range(0, Battles * 2).Select(i => new TestBattler(
            Port + 2, Port + 3, Port + 3, "player" + i.ToString(CultureInfo.InvariantCulture), i % 2 == 0)).ToList();
        players.ForEach(player => player.Seek());
        var isOver = false;
        var latest = 0;
        var threads = players.Select(player => new Thread(() => Fight(player, ref isOver, ref latest), 256 * 1024)).ToList();
        threads.ForEach(thread => thread.Start());
        Thread.Sleep(5000);
        Report(process, $"{Players} players in the menus and {Battles} battles", () => SaveChanges(idle));
        Console.WriteLine($"longest time between two ticks: {latest} ms");
        var before = process.TotalProcessorTime;
        Volatile.Write(ref isOver, true);
        threads.ForEach(thread => thread.Join());
        Thread.Sleep(5000);
        process.Refresh();
        Console.WriteLine(
            $"end of a battle, judged and stored: "
            + $"{(process.TotalProcessorTime - before).TotalMilliseconds / Battles:0.0} ms of one core");
        Console.WriteLine($"at most {process.PeakWorkingSet64 >> 20} MB");
        players.ForEach(player => player.Dispose());
        foreach (var client in idle)
            client.Dispose();
    }

    /// <summary>The answer leaves when the change is on the disk.</summary>
    private static void SaveChanges(TestClient[] players)
    {
        var waits = new List<double>();
        for (var clock = Stopwatch.StartNew(); clock.Elapsed < measured;)
        {
            var request = new ChangeAvatarRequest { avatarId = 1 + waits.Count / Players % 2 };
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

    private static void Report(Process process, string what, Action meanwhile)
    {
        process.Refresh();
        var before = process.TotalProcessorTime;
        var clock = Stopwatch.StartNew();
        meanwhile();
        process.Refresh();
        var share = (process.TotalProcessorTime - before) / clock.Elapsed;
        Console.WriteLine($"{what}: {share:P1} of one core, {process.WorkingSet64 / 1048576} MB");
    }
}
