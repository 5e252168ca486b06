using System.Diagnostics;
using Gloamcraft.Platform;
using Gloamcraft.Playthrough;

namespace Gloamcraft.Benchmarks;

/// <summary>
/// Measures the whole program's memory during a long evening of battles and menus. It needs a display. The game runs faster than
/// real time, but one frame is drawn for each of its seconds, so that the graphics device gets everything that a player would
/// see.
/// </summary>
internal sealed class MemoryBenchmark(Play play)
{
    private static readonly string[] Grounds = ["Forest", "Desert", "Terrace", "MountainHall"];

    private static readonly string[] Screens =
    [
        "Shop", "MainScreen/Deck", "Navigation/Guilds", "Quests", "News", "MainScreen/LiveEvent", "Header/Player",
        "Header/Settings", "MainScreen/Arena/Badge",
    ];

    public static void Run(int minutes)
    {
        // The program itself starts with sounds, too.
        using var play = Play.StartVeteran(new PlayOptions { Sounds = true }).JoinGuild();
        var frames = 0;
        play.Framed += () => play.Host.Draws = ++frames % (int)(1 / Play.FrameTime) == 0;
        var benchmark = new MemoryBenchmark(play);
        Console.WriteLine($"{"minute",8}{"resident MB",14}{"heap MB",10}{"alive MB",10}");
        for (var round = 0; Clock.RealTime < minutes * 60; round++)
        {
            benchmark.PlayRound(round);
            Report();
        }
        using var process = Process.GetCurrentProcess();
        Console.WriteLine($"At most {process.PeakWorkingSet64 >> 20} MB were resident.");
    }

    /// <summary>Prints the memory without forcing a garbage collection, because a player's program does not force any.</summary>
    private static void Report()
    {
        var heap = GC.GetGCMemoryInfo();
        Console.WriteLine(
            $"{Clock.RealTime / 60,8:0}{Environment.WorkingSet >> 20,14}{heap.TotalCommittedBytes >> 20,10}"
            + $"{(heap.HeapSizeBytes - heap.FragmentedBytes) >> 20,10}");
    }

    /// <summary>Plays a match or a practice, opens a chest, and visits every screen.</summary>
    private void PlayRound(int round)
    {
        if (round % 2 == 0)
            play.Home().Tap("MainScreen/Battle").Step(1).Maybe("Fight anyway");
        else
            play.Battle(Grounds[round / 2 % Grounds.Length]);
        play.Fight().Wait("Click to continue").Tap("BackgroundDisabler").Wait("MainMenu").Step(5).Home();
        play.GiveRewards("Meteor:2,Gold:50,Gems:5,Void_Small:3").Reveal().Home().Chatter(5);
        foreach (var screen in Screens)
            play.Tap(screen).Step(3).Home();
    }
}
