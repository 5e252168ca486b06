using System.Diagnostics;
using System.Threading;

namespace Gloamcraft.Platform;

/// <summary>Limits the frame rate to the target, and to at most sixty frames per second on any display.</summary>
internal sealed class FramePace
{
    private const int MostFrames = 60;
    private const double IdleTime = 0.004;

    private readonly Stopwatch watch = Stopwatch.StartNew();
    private double last;
    private double due;

    /// <summary>
    /// Waits until the next frame is due, and returns the time since the last one in seconds. Meanwhile, <paramref name="idle"/>
    /// is called every few milliseconds.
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
            // Sleeping isn't precise, so the remaining time is spent in a loop.
            if (due - now > 0.002)
                Thread.Sleep(1);
            else
                Thread.Yield();
        }
        // After a late frame, the next ones keep their normal interval.
        due = Math.Max(due + 1.0 / rate, now);
        var length = now - last;
        last = now;
        return length;
    }
}
