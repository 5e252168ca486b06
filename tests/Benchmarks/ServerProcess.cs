using System.Diagnostics;
using System.IO;
using System.Threading;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using Gloamcraft.Server;

namespace Gloamcraft.Benchmarks;

/// <summary>Runs a server in its own process, so that its load can be measured.</summary>
internal sealed class ServerProcess : IDisposable
{
    public const int Port = 4850, WorldPort = Port + 2, BattlePort = Port + 3, ChatPort = Port + 4;

    /// <summary>The number of players who share one address, as in a school.</summary>
    private const int Neighbours = 50;

    private const string Veterans = "veterans", Ready = "ready";

    private readonly Process process;
    private readonly Queue<string> lastLines = new();
    private long logged;

    public ServerProcess(bool makesVeterans = false)
    {
        process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["server-alone", makesVeterans ? Veterans : ""])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        process.ErrorDataReceived += (_, line) => Note(line.Data ?? "");
        process.BeginErrorReadLine();
        if (process.StandardOutput.ReadLine() == Ready)
            return;
        // If other programs use the ports, the clients would measure those.
        process.WaitForExit();
        throw new InvalidOperationException(
            $"The server has not started. Does another benchmark use port {Port}? {string.Join('\n', lastLines)}");
    }

    /// <summary>Whether the server has delayed anybody because of the request limits.</summary>
    public bool HasHeldUpSomebody { get; private set; }

    /// <summary>The number of characters in the server's log.</summary>
    public long Logged => Interlocked.Read(ref logged);

    public TimeSpan Work => Look().TotalProcessorTime;
    public long Megabytes => Look().WorkingSet64 >> 20;
    public long MostMegabytes => Look().PeakWorkingSet64 >> 20;

    /// <summary>Gives all other players an address of their own, because the server limits requests by address.</summary>
    public static string HomeOf(int player) =>
        player < Neighbours ? "127.0.1.1" : $"127.1.{player / 250}.{1 + player % 250}";

    /// <summary>The entry point of the server's process.</summary>
    public static void Run(string kind)
    {
        ClientProgram.RegisterContent();
        var file = Path.Combine(Directory.CreateTempSubdirectory("server").FullName, "server.db");
        using var server = GameServer.Start(new ServerOptions
        {
            SkipsTutorials = true,
            MakesVeterans = kind == Veterans,
            Port = Port,
            DataFile = file,
            Mechanics = new ResourceSettingsProvider(Content.Load<BaseMechanicsSettings>),
        });
        Console.WriteLine(Ready);
        Console.ReadLine();
        server.Dispose();
        Directory.Delete(Path.GetDirectoryName(file)!, true);
    }

    public void Dispose()
    {
        process.StandardInput.WriteLine();
        process.WaitForExit();
        process.Dispose();
        Console.WriteLine(string.Join('\n', lastLines));
    }

    private Process Look()
    {
        process.Refresh();
        return process;
    }

    private void Note(string line)
    {
        Interlocked.Add(ref logged, line.Length + 1);
        HasHeldUpSomebody |= line.Contains("rate limit exceeded");
        lastLines.Enqueue(line);
        if (lastLines.Count > 3)
            lastLines.Dequeue();
    }
}
