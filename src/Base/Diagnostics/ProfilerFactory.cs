/*
 * Collects running times per name and writes them to the log on request. GetAndStartProfiler
 * returns a running timer, and disposing it stops the measurement. Active timers form a shared
 * stack, through which a timer that stops reports its time to the one around it, so that the
 * enclosing timer can tell its own time from that of nested sections. The stack and the dictionary
 * have no locks, so all calls belong on one thread.
 */
using System.Diagnostics;
using System.Globalization;
using System.Linq;

namespace Gloamcraft.Base;

/// <summary>Named timers for sections of code on the main thread.</summary>
public static class ProfilerFactory
{
    private const string LogFormat = "Profiler {0} - Total: {1}ms | Self - {2}ms | Number of calls - {3}";

    private static readonly Dictionary<string, StopwatchProfiler> Profilers = [];

    public static bool DoNotProfile { get; set; }

    public static StopwatchProfiler? GetProfiler(string name)
    {
        if (DoNotProfile)
            return null;
        if (!Profilers.TryGetValue(name, out var profiler))
            Profilers[name] = profiler = new StopwatchProfiler();
        return profiler;
    }

    /// <summary>Starts a measurement. The caller must dispose the result at the end of the section.</summary>
    public static StopwatchProfiler? GetAndStartProfiler(object name)
    {
        // Null while profiling is off. A using statement accepts null, so callers need no check.
        var profiler = DoNotProfile ? null : GetProfiler(name.ToString() ?? "");
        profiler?.Start();
        return profiler;
    }

    public static void DumpProfilerInfo(float timeThresholdToLog, bool resetProfilers)
    {
        // Running timers are halted first, so that the figures don't change while they are read.
        foreach (var profiler in Profilers.Values)
            profiler.ForceStop();
        var sum = 0d;
        // The list fixes the order, with the shortest total first, before the loop resets the
        // times it was sorted by.
        foreach (var (name, profiler) in Profilers.OrderBy(pair => pair.Value.ElapsedMilliseconds).ToList())
        {
            var self = profiler.ElapsedMillisecondsSelf;
            // The sum also includes timers below the threshold. It adds self times, because totals
            // would count nested sections twice.
            sum += self;
            if (self > timeThresholdToLog && profiler.NumberOfCalls > 0)
            {
                EngineLog.Info(string.Format(
                    CultureInfo.InvariantCulture, LogFormat, name, profiler.ElapsedMilliseconds,
                    self.ToString("0.00", CultureInfo.InvariantCulture), profiler.NumberOfCalls));
            }
            if (resetProfilers)
                profiler.Reset();
        }

        if (sum > timeThresholdToLog)
            EngineLog.Info("Full stopwatch measured(ms): " + sum.ToString(CultureInfo.InvariantCulture));
    }
}

/// <summary>
/// Measures a section of code, which may be recursive. It also measures how much of the time other profilers have used.
/// </summary>
public sealed class StopwatchProfiler : IDisposable
{
    /// <summary>The active profilers, with the innermost one on top.</summary>
    private static readonly Stack<StopwatchProfiler> ProfilerStack = new();

    private readonly Stopwatch stopWatch = new();
    private int nestingLevel;
    private int numberOfCalls;
    private double childrenElapsedMilliseconds;
    /// <summary>
    /// The total at the end of the previous measurement. The difference from it is the length of
    /// the latest one.
    /// </summary>
    private double lastElapsedMilliseconds;

    public double ElapsedMilliseconds => stopWatch.Elapsed.TotalMilliseconds;
    public double ElapsedMillisecondsSelf => ElapsedMilliseconds - childrenElapsedMilliseconds;
    public int NumberOfCalls => numberOfCalls;

    public void Start()
    {
        // A section that calls itself directly is already on top and isn't pushed again.
        if (Top != this)
            ProfilerStack.Push(this);
        numberOfCalls++;
        if (nestingLevel++ == 0)
            stopWatch.Start();
    }

    public void Stop()
    {
        // Only the outermost Stop ends the measurement. After two calls of Start the level is 2,
        // so the first Stop lowers it to 1 and returns, and the second one stops the watch.
        if (nestingLevel-- != 1)
            return;
        stopWatch.Stop();
        if (Top == this)
            ProfilerStack.Pop();
        // The stopped timer has been popped, so the top is now the enclosing one. If this timer
        // had 3 ms before and has 8 ms now, the enclosing one is charged 5 ms.
        if (Top is { } outer)
            outer.childrenElapsedMilliseconds += ElapsedMilliseconds - lastElapsedMilliseconds;
        lastElapsedMilliseconds = ElapsedMilliseconds;
    }

    public void Dispose() => Stop();

    public void ForceStop()
    {
        stopWatch.Stop();
        nestingLevel = 0;
    }

    public void Reset()
    {
        stopWatch.Reset();
        nestingLevel = 0;
        numberOfCalls = 0;
        childrenElapsedMilliseconds = 0d;
        // This must be cleared together with the watch, or the next difference would be taken from
        // an outdated total.
        lastElapsedMilliseconds = 0d;
    }

    private static StopwatchProfiler? Top => ProfilerStack.TryPeek(out var top) ? top : null;
}
