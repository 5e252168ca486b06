/*
 * Measures waiting times by starting the given games one after another against one shared data
 * folder and watching their error output for two marks. The folder is filled once with a veteran's
 * state before the first start, and deleted after the report. Every start yields a pair of times,
 * which are grouped by program path and printed as best, median and full sorted list.
 */
using System.Diagnostics;
using System.IO;
using System.Linq;
using Gloamcraft.Playthrough;

namespace Gloamcraft.Benchmarks;

/// <summary>Measures how long a returning player waits for the first picture and for the menu, in a real window.</summary>
internal static class StartBenchmark
{
    private const int Starts = 8;

    /// <param name="programs">
    /// Paths of built or published games. They start in turns, so that a busy machine slows all of them.
    /// </param>
    public static void Run(string[] programs)
    {
        var data = Directory.CreateTempSubdirectory("start-");
        Play.StartVeteran(new PlayOptions { DataFolder = data.FullName, Pictures = false }).Dispose();
        // ToLookup runs the query at once and in order: with programs A and B the starts go A, B,
        // A, B and so on, 16 in all.
        var starts = Enumerable.Range(0, Starts).SelectMany(_ => programs)
            .Select(program => (Program: program, Time: Start(program, data.FullName)))
            .ToLookup(start => start.Program, start => start.Time);
        foreach (var program in programs)
        {
            Console.WriteLine(
                $"{program}\n  first picture {Describe(starts[program].Select(start => start.Picture))}"
                + $"\n  menu          {Describe(starts[program].Select(start => start.Menu))}");
        }
        data.Delete(recursive: true);
    }

    private static string Describe(IEnumerable<double> seconds)
    {
        var sorted = seconds.Order().ToList();
        var all = string.Join(' ', sorted.Select(time => $"{time:0.00}"));
        // With 8 values the index is 4, so the upper of the two middle values counts as the
        // median.
        return $"{sorted[0]:0.00} s at best, median {sorted[sorted.Count / 2]:0.00} s: {all}";
    }

    private static (double Picture, double Menu) Start(string program, string data)
    {
        var watch = Stopwatch.StartNew();
        using var game = Process.Start(
            new ProcessStartInfo(program, ["--data", data]) { RedirectStandardError = true, RedirectStandardOutput = true })!;
        try
        {
            // Both calls read the same stream from left to right, so the menu is looked for only
            // after the first picture. Both times count from just before the process was started.
            return (SecondsUntil("First picture"), SecondsUntil("Scene-MainMenu"));
        }
        finally
        {
            // This also runs if a mark never came. Waiting for the end keeps two games from
            // running at once and from using the folder when it is deleted.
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
