/*
 * Proves that preferences survive a process that is killed at any moment of a save. The test
 * starts this assembly as a child process that runs SaveForever, kills it after a random time, and
 * then opens the same folder with a Stage. Since a save writes one number under all keys, two
 * different numbers reveal a half-written file, and a number below the last reported one reveals a
 * lost save.
 */
using System.Diagnostics;
using System.IO;
using System.Linq;

namespace Gloamcraft.Framework.Tests;

public class PreferencesKillTests
{
    internal const string Command = "save-preferences-forever";

    private const int Keys = 200;

    /// <summary>
    /// Runs in the process that the test kills. Each save stores one number under all keys, and the number always grows.
    /// </summary>
    internal static void SaveForever(string folder)
    {
        Host.Start(new HostOptions { Mode = HostMode.None, FirstScene = "", DataFolder = folder }, () => { });
        // Continuing from the stored number keeps the values growing over all rounds, so an old
        // file cannot pass for a new one.
        for (var number = Preferences.GetInt("0") + 1; ; number++)
        {
            for (var key = 0; key < Keys; key++)
                Preferences.Set(key.ToString(), number);
            Preferences.Save();
            // Printed after Save has returned, so each number that the parent reads belongs to a
            // completed save.
            Console.WriteLine(number);
        }
    }

    [Fact]
    public void Killing_the_program_while_it_saves_loses_no_saved_preferences()
    {
        var folder = Directory.CreateTempSubdirectory("killed");
        var random = new Random(5);
        for (var round = 0; round < 20; round++)
        {
            var saved = KillWhileSaving(folder.FullName, random.Next(30));
            // Disposed at the end of each round, before the next child process opens the folder.
            using var stage = new Stage(folder.FullName);
            int[] values = [.. Enumerable.Range(0, Keys).Select(key => Preferences.GetInt(key.ToString(), -1)).Distinct()];
            // The value may be higher than saved, because the kill can fall between the end of a
            // save and its printed line.
            Assert.True(values.Length == 1 && values[0] >= saved, $"saved {saved}, found {string.Join(", ", values)}");
            Assert.Empty(stage.Errors);
        }
        Assert.DoesNotContain(folder.GetFiles(), file => file.Name.Contains("unreadable"));
        folder.Delete(true);
    }

    private static int KillWhileSaving(string folder, int milliseconds)
    {
        var program = typeof(PreferencesKillTests).Assembly.Location;
        using var process = new ChildProgram(new ProcessStartInfo(Environment.ProcessPath!, ["exec", program, Command, folder])
        {
            RedirectStandardOutput = true,
            // A killed .NET process would leave its diagnostic pipes in the temporary folder.
            Environment = { ["DOTNET_EnableDiagnostics"] = "0" },
        });
        // Blocks until the first save is complete, so the delay counts from there and not from the
        // start of the process.
        var saved = int.Parse(process.Output.ReadLine()!);
        Thread.Sleep(milliseconds);
        process.Kill();
        // Lines may still wait in the pipe after the kill, and the last may be cut off: 12 left of
        // 123 parses, but Math.Max ignores it.
        while (process.Output.ReadLine() is { } line)
            saved = int.TryParse(line, out var number) ? Math.Max(saved, number) : saved;
        process.WaitForFault().Wait();
        return saved;
    }
}
