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

/// <summary>What idle players and running battles cost the server, which has a process of its own for it.</summary>
internal static class ServerBenchmark
{
    private const int IdleSessions = 1000;
    private const int Battles = 100;
    private const int Port = 4850;

    private static readonly TimeSpan measured = TimeSpan.FromSeconds(20);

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
        Report(process, "an empty server", TimeSpan.FromSeconds(2));
        var clock = Stopwatch.StartNew();
        var idle = new TestClient[IdleSessions];
        Parallel.For(0, IdleSessions, i =>
        {
            idle[i] = new TestClient(Port + 2);
            idle[i].Login(TestClient.Guest("idle" + i.ToString(CultureInfo.InvariantCulture)));
        });
        Console.WriteLine($"{IdleSessions} new players logged in within {clock.Elapsed.TotalSeconds:0.0} s");
        Report(process, $"{IdleSessions} idle sessions", measured / 2);

        var players = Enumerable.Range(0, Battles * 2).Select(i => new TestBattler(
            Port + 2, Port + 3, Port + 3, "player" + i.ToString(CultureInfo.InvariantCulture), i % 2 == 0)).ToList();
        players.ForEach(player => player.Seek());
        var isOver = false;
        var latest = 0;
        var threads = players.Select(player => new Thread(() => Fight(player, ref isOver, ref latest), 256 * 1024)).ToList();
        threads.ForEach(thread => thread.Start());
        Thread.Sleep(5000);
        Report(process, $"{IdleSessions} idle sessions and {Battles} battles", measured);
        Console.WriteLine($"longest time between two ticks: {latest} ms");
        var before = process.TotalProcessorTime;
        Volatile.Write(ref isOver, true);
        threads.ForEach(thread => thread.Join());
        Thread.Sleep(5000);
        process.Refresh();
        Console.WriteLine(
            $"end of a battle, judged and stored: "
            + $"{(process.TotalProcessorTime - before).TotalMilliseconds / Battles:0.0} ms of one core");
        players.ForEach(player => player.Dispose());
        foreach (var client in idle)
            client.Dispose();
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

    private static void Report(Process process, string what, TimeSpan time)
    {
        process.Refresh();
        var before = process.TotalProcessorTime;
        var clock = Stopwatch.StartNew();
        Thread.Sleep(time);
        process.Refresh();
        var share = (process.TotalProcessorTime - before) / clock.Elapsed;
        Console.WriteLine($"{what}: {share:P1} of one core, {process.WorkingSet64 / 1048576} MB");
    }
}
