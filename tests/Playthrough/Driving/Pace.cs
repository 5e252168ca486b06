using System.Diagnostics;
using System.Threading;

namespace Gloamcraft.Playthrough;

/// <summary>
/// Lets the game's time race, but not ahead of the server's threads: on a busy machine the client would lose its patience
/// with an answer that is a blink away.
/// </summary>
internal sealed class Pace(bool realTime)
{
    private const double TopSpeed = 40;
    private const double OnlineBattleSpeed = 12;

    private readonly Stopwatch watch = Stopwatch.StartNew();
    private double due;
    private double lastIdle;

    /// <summary>An answer that takes more seconds was probably withheld on purpose.</summary>
    public double Patience { get; set; } = 4;

    /// <summary>Takes the real time that a frame of that length must last at least.</summary>
    public void AfterFrame(double seconds)
    {
        var now = watch.Elapsed.TotalSeconds;
        if (!AwaitsAnswer())
            lastIdle = now;
        // A late frame does not make the next ones hurry for long.
        due = Math.Max(due, now - 0.05) + seconds / SpeedAt(now);
        while (watch.Elapsed.TotalSeconds < due - 0.001)
            Thread.Sleep(1);
    }

    private double SpeedAt(double now) =>
        realTime || now > lastIdle && now < lastIdle + Patience ? 1
        : SessionZl.BattleServer.IsConnected ? OnlineBattleSpeed
        : TopSpeed;

    private static bool AwaitsAnswer()
    {
        foreach (var (_, session) in Session.Instance)
        {
            if (session.AwaitsServer)
                return true;
        }
        return WebRequest.Running > 0 || ThreadedDownloadManager.PeekInstance is { IsBusy: true };
    }
}
