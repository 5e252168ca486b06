using System.Threading;

namespace Gloamcraft.Server;

/// <summary>
/// The time of battles, in milliseconds. It goes on with the machine, whatever becomes of the date, and stands still while
/// nobody looks at it: after a sleep of the machine, battles and the players in them have missed nothing.
/// </summary>
internal sealed class BattleClock(TimeProvider time)
{
    /// <summary>Whoever has something to wait for looks much more often.</summary>
    private static readonly TimeSpan longestStep = TimeSpan.FromSeconds(1);

    private readonly Lock gate = new();
    private long lastLook = time.GetTimestamp();
    private TimeSpan passed;

    public long Now
    {
        get
        {
            lock (gate)
            {
                var look = time.GetTimestamp();
                var step = time.GetElapsedTime(lastLook, look);
                lastLook = look;
                passed += step > longestStep ? longestStep : step;
                return (long)passed.TotalMilliseconds;
            }
        }
    }
}
