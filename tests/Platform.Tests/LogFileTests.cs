/*
 * Tests the log file by writing through EngineLog into a temporary folder and reading the result
 * back. LogFile and EngineLog are static, so each test begins its own log and Dispose ends it
 * before deleting the folder. The cases cover rotation, size, removal of private data and failing
 * output.
 */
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
    public void Logs_of_the_last_five_runs_are_kept()
    {
        for (var run = 0; run < 7; run++)
        {
            LogFile.Begin(folder);
            EngineLog.Info($"This is run {run}.");
        }
        Assert.Equal(["log.1.txt", "log.2.txt", "log.3.txt", "log.4.txt", "log.txt"], Files);
        Assert.Contains("run 6", Read());
        // The newest run is in log.txt and higher numbers are older: run 6, then 5, 4, 3 and 2.
        // Runs 0 and 1 are gone.
        Assert.Contains("run 2", Read("log.4.txt"));
    }

    [Fact]
    public void Log_size_is_limited_if_an_error_occurs_in_every_frame()
    {
        LogFile.Begin(folder);
        for (var frame = 0; frame < 1000; frame++)
            EngineLog.Error("The same.");
        // A different message ends the repetition, so the file holds the error once and a count of
        // 1000 - 1 = 999.
        EngineLog.Info("Other.");
        Assert.Contains("(repeated 999 times)", Read());
        Assert.Equal(1, Read().Split("The same.").Length - 1);

        var text = new string('x', 100_000);
        for (var line = 0; line < 80; line++)
            EngineLog.Info($"{line}{text}");
        Assert.InRange(Directory.GetFiles(folder).Sum(file => new FileInfo(file).Length), 4_000_000, 6_000_000);
        Assert.Contains("79xxx", Read());
    }

    [Fact]
    public void Log_contains_no_secrets_and_no_personal_data()
    {
        LogFile.Begin(folder);
        var device = "0123456789abcdef0123456789abcdef";
        var key = Guid.NewGuid().ToString();
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        EngineLog.Exception($"{device} of {home}/x", new IOException($"key {key}"));
        var log = Read();
        Assert.All([device, key, home + "/"], secret => Assert.DoesNotContain(secret, log));
        // The long identifier is cut to four characters and the home folder becomes a tilde.
        Assert.Contains("0123... of ~/x", log);
    }

    [Fact]
    public void Log_file_is_written_although_the_terminal_fails()
    {
        var terminal = Console.Error;
        // Console.Error belongs to the whole process, so it is restored even if the test fails.
        Console.SetError(new BrokenTerminal());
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
    public void Program_continues_if_the_log_cannot_be_created()
    {
        // A plain file stands where the log folder should be, so the folder cannot be created.
        File.WriteAllText(Path.Combine(folder, "file"), "");
        LogFile.Begin(Path.Combine(folder, "file"));
        EngineLog.Info("Nobody writes this down.");
        Assert.Null(LogFile.ShownPath);
    }

    private sealed class BrokenTerminal : StringWriter
    {
        public override void WriteLine(string? value) => throw new IOException("Input/output error");
    }
}
