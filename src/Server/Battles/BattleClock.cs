using System.Threading;

namespace Gloamcraft.Server;

/// <summary>
/// The time for battles, in milliseconds. Changing the system's date does not affect it. It stops while nobody reads it, so
/// battles and their players miss nothing while the machine sleeps.
/// </summary>
internal sealed class BattleClock(TimeProvider time)
{
    /// <summary>
    /// The most that the time can advance between two reads. Everything that waits for the clock reads it much more often.
    /// </summary>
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
