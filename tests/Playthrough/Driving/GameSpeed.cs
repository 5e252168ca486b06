using System.Diagnostics;
using System.Threading;

namespace Gloamcraft.Playthrough;

/// <summary>
/// Runs the game's clock faster than real time, but stops it while other threads are busy. Therefore, no answer is late because
/// the machine is slow, and timeouts in tests don't take real time.
/// </summary>
/// <param name="realTime">Whether the server is another process, which uses the system's clock.</param>
internal sealed class GameSpeed(bool realTime)
{
    private const double TopSpeed = 40;
    private const double OnlineBattleSpeed = 12;

    /// <summary>
    /// Another process cannot be watched. If its answer takes longer than this many seconds, the game's clock slows down, so that
    /// the client does not time out.
    /// </summary>
    private const double LateAnswer = 2, SpeedWhileLate = 0.1;

    /// <summary>
    /// How often to check the other threads while no answer is expected, in seconds of the game's time. Pushes and ticks can
    /// arrive at any time.
    /// </summary>
    private const double LookEvery = 0.1;

    private readonly Stopwatch watch = Stopwatch.StartNew();
    private readonly BackgroundThreads others = new();
    private double due;
    private double awaited;
    private double sinceLook;

    /// <summary>Runs even faster. Use it only if the test does not depend on what the server does at certain times.</summary>
    public bool IsInAHurry { get; set; }

    /// <summary>Waits until the frame has lasted long enough in real time.</summary>
    public void AfterFrame(double seconds)
    {
        awaited = AwaitsAnswer() ? awaited + seconds : 0;
        // After a late frame, at most 50 milliseconds are caught up.
        due = Math.Max(due, watch.Elapsed.TotalSeconds - 0.05) + seconds / Speed;
        while (watch.Elapsed.TotalSeconds < due - 0.001)
            Thread.Sleep(1);
        sinceLook += seconds;
        if (awaited > 0 || sinceLook >= LookEvery)
        {
            sinceLook = 0;
            others.LetCatchUp();
        }
    }

    private double Speed =>
        realTime ? (awaited > LateAnswer ? SpeedWhileLate : 1)
        : awaited > 0 && !BackgroundThreads.CanBeWatched ? 1
        : SessionZl.BattleServer.IsConnected ? OnlineBattleSpeed
        : IsInAHurry ? 4 * TopSpeed : TopSpeed;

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
