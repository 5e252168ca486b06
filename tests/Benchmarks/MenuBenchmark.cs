using System.Diagnostics;
using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using Gloamcraft.Playthrough;

namespace Gloamcraft.Benchmarks;

/// <summary>
/// Measures how long each screen of the menus takes to open, and what its frames cost afterwards. It needs a display. A virtual
/// one shows the cost of software rendering.
/// </summary>
internal sealed class MenuBenchmark(Play play)
{
    private const int FramesOfOpening = 30, FramesToSettle = 90, FramesAtRest = 240;

    /// <summary>The taps that lead from the main screen to each measured screen.</summary>
    private static readonly string[][] Roads =
    [
        ["Guilds"],
        ["Guilds", "Mossy Hollow"],
        ["Guilds", "Create a guild"],
        ["Guilds", "Create a guild", "Change emblem"],
        ["Quests"],
        ["Quests", "Head/Tabs/ItemRenderer002"],
        ["News"],
        ["News", "Head/Help"],
        ["MainScreen/LiveEvent"],
        ["Shop"],
        ["MainScreen/Deck"],
        ["MainScreen/Deck", "Collection/Treant", "CardInfo/Button"],
        ["Header/Settings"],
        ["Header/Player"],
        ["MainScreen/Arena/Badge"],
        ["Header/Player", "Head/Edit"],
    ];

    /// <summary>The same for a member of a guild whose chat has a thousand lines.</summary>
    private static readonly string[][] MembersRoads =
    [
        ["Navigation/Guilds"],
        ["Guilds", "Head/Cards"],
        ["Guilds", "Head/Cards", "Head/Ask"],
        ["Guilds", "Desk/Challenge"],
    ];

    /// <param name="only">Measures only screens whose last tap contains this text.</param>
    public static void Run(string only)
    {
        using var play = Play.StartVeteran(new PlayOptions()).Wait("Battle").Step(2);
        // Analytics sends its batches some seconds after a tap, which would be counted as allocations of the next screen.
        AnalyticsZlTracker.AnalyticsEnabled = false;
        VorhaleAnalytics.Instance.Flush();
        var benchmark = new MenuBenchmark(play);
        Console.WriteLine($"{Screen.Width}x{Screen.Height} on {Graphics.DeviceName}; ms, the main thread's in brackets");
        Console.WriteLine(
            $"{"screen",-24}{"first opening",16}{"second",16}{"frame at rest",16}{"all threads",14}  frames that allocate");
        Console.WriteLine($"{"main screen",-56}{benchmark.Rest()}");
        benchmark.Walk(Roads, only);
        play.JoinGuild();
        if ("Navigation/Guilds".Contains(only, StringComparison.OrdinalIgnoreCase))
        {
            benchmark.ScrollChat(added: 100);
            benchmark.ScrollChat(added: 900);
        }
        benchmark.Walk(MembersRoads, only);
    }

    private void Walk(string[][] roads, string only)
    {
        foreach (var road in roads.Where(road => road[^1].Contains(only, StringComparison.OrdinalIgnoreCase)))
        {
            var first = Open(road);
            GoHome();
            Console.WriteLine($"{string.Join(" > ", road),-24}{first,16}{Open(road),16}{Rest()}");
            GoHome();
        }
    }

    private void ScrollChat(int added)
    {
        const int FramesOfScrolling = 200, PixelsPerFrame = 40;
        play.Chatter(added).Tap("Navigation/Guilds").Step(1);
        var list = SceneBehaviourProxy.FindObjectsOfType<GuildChatScrollableList>().Single();
        var start = ThreadClock.Milliseconds;
        for (var frame = 0; frame < FramesOfScrolling; frame++)
        {
            list.CurrentContentOffset += PixelsPerFrame;
            MeasureOne();
        }
        Console.WriteLine(
            $"scrolling {list.DataProvider!.Count} lines: ({(ThreadClock.Milliseconds - start) / FramesOfScrolling:0.0})");
        GoHome();
    }

    /// <summary>Opens a screen and returns the longest frame since the click, which the player notices as a hitch.</summary>
    private string Open(string[] road)
    {
        foreach (var step in road[..^1])
            play.Tap(step);
        play.Step(1).Press(road[^1]);
        Measure(5);
        Input.ReportButton(0, false);
        var frames = Measure(FramesOfOpening);
        return $"{frames.Max(frame => frame.Time):0} ({frames.Max(frame => frame.MainThread):0})";
    }

    private string Rest()
    {
        Measure(FramesToSettle);
        var frames = Measure(FramesAtRest);
        var median = frames.Select(frame => frame.Time).Order().ElementAt(frames.Count / 2);
        var time = $"{median:0.0} ({frames.Average(frame => frame.MainThread):0.0})";
        return $"{time,16}{frames.Average(frame => frame.Cpu),14:0.0}  "
            + $"{frames.Count(frame => frame.Bytes > 0)} of {frames.Count}, {frames.Sum(frame => frame.Bytes)} bytes";
    }

    private void GoHome()
    {
        play.Host.Draws = false;
        play.Home().Step(1);
    }

    private List<Frame> Measure(int count) => [.. Enumerable.Range(0, count).Select(_ => MeasureOne())];

    private Frame MeasureOne()
    {
        play.Host.Draws = true;
        var cpu = Environment.CpuUsage.TotalTime;
        var start = Stopwatch.GetTimestamp();
        var own = ThreadClock.Milliseconds;
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        play.Host.Step();
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        return new Frame(
            Stopwatch.GetElapsedTime(start).TotalMilliseconds, ThreadClock.Milliseconds - own,
            (Environment.CpuUsage.TotalTime - cpu).TotalMilliseconds, bytes);
    }

    private readonly record struct Frame(double Time, double MainThread, double Cpu, long Bytes);
}
