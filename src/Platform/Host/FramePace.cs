using System.Diagnostics;
using System.Threading;

namespace Gloamcraft.Platform;

/// <summary>Keeps frames apart: the target rate, and never more than sixty a second, whatever the display.</summary>
internal sealed class FramePace
{
    private const int MostFrames = 60;
    private const double IdleTime = 0.004;

    private readonly Stopwatch watch = Stopwatch.StartNew();
    private double last;
    private double due;

    /// <summary>
    /// Returns the seconds since the last turn. Meanwhile <paramref name="idle"/> is called every few milliseconds.
    /// </summary>
    public double WaitForTurn(Action idle)
    {
        var rate = Clock.TargetFrameRate is > 0 and < MostFrames and var target ? target : MostFrames;
        double now, nextIdle = watch.Elapsed.TotalSeconds + IdleTime;
        while ((now = watch.Elapsed.TotalSeconds) < due)
        {
            if (now >= nextIdle)
            {
                idle();
                nextIdle = now + IdleTime;
            }
            // Sleeping is imprecise: the last moments are spent awake.
            if (due - now > 0.002)
                Thread.Sleep(1);
            else
                Thread.Yield();
        }
        // A late frame does not make the next ones hurry.
        due = Math.Max(due + 1.0 / rate, now);
        var length = now - last;
        last = now;
        return length;
    }
}
