using System.Diagnostics;
using System.Threading;

namespace Gloamcraft.Playthrough;

/// <summary>
/// Lets the game's time race, but not ahead of the program's other threads: it stands still while they work. So no answer comes
/// late because the machine is busy, and one that is withheld on purpose is not waited for in real time.
/// </summary>
/// <param name="realTime">The server is another process, with the clock of the wall.</param>
internal sealed class Pace(bool realTime)
{
    private const double TopSpeed = 40;
    private const double OnlineBattleSpeed = 12;

    /// <summary>Another process cannot be watched. When its answer is that late, the client's patience is stretched.</summary>
    private const double LateAnswer = 2, SpeedWhileLate = 0.1;

    /// <summary>Of the game's time, while no answer is awaited: pushes and ticks come unasked.</summary>
    private const double LookEvery = 0.1;

    private readonly Stopwatch watch = Stopwatch.StartNew();
    private readonly OtherThreads others = new();
    private double due;
    private double awaited;
    private double sinceLook;

    /// <summary>For those who do not count on what the server does by its clock.</summary>
    public bool IsInAHurry { get; set; }

    /// <summary>Takes the real time that a frame of that length must last at least.</summary>
    public void AfterFrame(double seconds)
    {
        awaited = AwaitsAnswer() ? awaited + seconds : 0;
        // A late frame does not make the next ones hurry for long.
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
        : awaited > 0 && !OtherThreads.CanBeWatched ? 1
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
