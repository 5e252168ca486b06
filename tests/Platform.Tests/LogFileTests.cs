using System.IO;
using System.Linq;

namespace Gloamcraft.Platform.Tests;

public sealed class LogFileTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose()
    {
        LogFile.End();
        Directory.Delete(folder, recursive: true);
    }

    private string Read(string file = "log.txt") => File.ReadAllText(Path.Combine(folder, file));

    private string[] Files => [.. Directory.GetFiles(folder).Select(Path.GetFileName).Order()!];

    [Fact]
    public void The_last_runs_are_kept_and_no_more()
    {
        for (var run = 0; run < 7; run++)
        {
            LogFile.Begin(folder);
            EngineLog.Info($"This is run {run}.");
        }
        Assert.Equal(["log.1.txt", "log.2.txt", "log.3.txt", "log.4.txt", "log.txt"], Files);
        Assert.Contains("run 6", Read());
        Assert.Contains("run 2", Read("log.4.txt"));
    }

    [Fact]
    public void An_error_in_every_frame_fills_no_disk()
    {
        LogFile.Begin(folder);
        for (var frame = 0; frame < 1000; frame++)
            EngineLog.Error("The same.");
        EngineLog.Info("Other.");
        Assert.Contains("(the same 999 times more)", Read());
        Assert.Equal(1, Read().Split("The same.").Length - 1);

        var text = new string('x', 100_000);
        for (var line = 0; line < 80; line++)
            EngineLog.Info($"{line}{text}");
        Assert.InRange(Directory.GetFiles(folder).Sum(file => new FileInfo(file).Length), 4_000_000, 6_000_000);
        Assert.Contains("79xxx", Read());
    }

    [Fact]
    public void Nothing_in_it_opens_an_account_or_tells_who_the_player_is()
    {
        LogFile.Begin(folder);
        var (device, key) = ("0123456789abcdef0123456789abcdef", Guid.NewGuid().ToString());
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        EngineLog.Exception($"{device} of {home}/x", new IOException($"key {key}"));
        var log = Read();
        Assert.All([device, key, home + "/"], secret => Assert.DoesNotContain(secret, log));
        Assert.Contains("0123... of ~/x", log);
    }

    [Fact]
    public void A_closed_terminal_or_a_full_disk_behind_it_stops_neither_the_program_nor_the_log()
    {
        var terminal = Console.Error;
        Console.SetError(new GoneTerminal());
        try
        {
            LogFile.Begin(folder);
            EngineLog.Info("Nobody reads this but here.");
        }
        finally
        {
            Console.SetError(terminal);
        }
        Assert.Contains("Nobody reads this but here.", Read());
    }

    [Fact]
    public void Without_a_place_for_it_the_program_goes_on()
    {
        File.WriteAllText(Path.Combine(folder, "file"), "");
        LogFile.Begin(Path.Combine(folder, "file"));
        EngineLog.Info("Nobody writes this down.");
        Assert.Null(LogFile.ShownPath);
    }

    private sealed class GoneTerminal : StringWriter
    {
        public override void WriteLine(string? value) => throw new IOException("Input/output error");
    }
}
