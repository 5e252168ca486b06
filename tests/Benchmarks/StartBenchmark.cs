using System.Diagnostics;
using System.IO;
using System.Linq;
using Gloamcraft.Playthrough;

namespace Gloamcraft.Benchmarks;

/// <summary>Measures how long a returning player waits for the first picture and for the menu, in a real window.</summary>
internal static class StartBenchmark
{
    private const int Starts = 3;

    /// <param name="programs">Paths of built or published games.</param>
    public static void Run(string[] programs)
    {
        var data = Directory.CreateTempSubdirectory("start-");
        Play.StartVeteran(new PlayOptions { DataFolder = data.FullName, Pictures = false }).Dispose();
        foreach (var program in programs)
        {
            var starts = Enumerable.Range(0, Starts).Select(_ => Start(program, data.FullName)).ToList();
            Console.WriteLine(
                $"{program}\n  first picture {string.Join(' ', starts.Select(start => $"{start.Picture:0.00}"))} s"
                + $"\n  menu          {string.Join(' ', starts.Select(start => $"{start.Menu:0.00}"))} s");
        }
        data.Delete(recursive: true);
    }

    private static (double Picture, double Menu) Start(string program, string data)
    {
        var watch = Stopwatch.StartNew();
        using var game = Process.Start(
            new ProcessStartInfo(program, ["--data", data]) { RedirectStandardError = true, RedirectStandardOutput = true })!;
        try
        {
            return (SecondsUntil("First picture"), SecondsUntil("Scene-MainMenu"));
        }
        finally
        {
            game.Kill();
            game.WaitForExit();
        }

        double SecondsUntil(string mark)
        {
            while (game.StandardError.ReadLine() is { } line)
            {
                if (line.Contains("Performance recorder: " + mark))
                    return watch.Elapsed.TotalSeconds;
            }
            throw new InvalidOperationException($"The game has ended before '{mark}'.");
        }
    }
}
