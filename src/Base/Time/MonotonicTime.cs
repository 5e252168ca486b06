using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Gloamcraft.Base;

/// <summary>
/// The time of day at the start, and from then on a clock that nobody can set. It goes on while the machine sleeps. Whatever is
/// measured by it survives a correction of the system's clock.
/// </summary>
public sealed partial class MonotonicTime(TimeProvider timeOfDay) : TimeProvider
{
    /// <summary>The kernel's number for the clock that counts sleep too; the runtime's own one leaves it out.</summary>
    private const int BootTime = 7;

    private const long NanosecondsPerSecond = 1_000_000_000;

    private static readonly bool CountsSleep = CanCountSleep();

    private readonly DateTimeOffset start = timeOfDay.GetUtcNow();
    private readonly long startTimestamp = Read();

    /// <summary>The one that client and server of a process share, so that they agree.</summary>
    public static MonotonicTime Instance { get; } = new(System);

    public override long TimestampFrequency => CountsSleep ? NanosecondsPerSecond : Stopwatch.Frequency;

    public override long GetTimestamp() => Read();

    public override DateTimeOffset GetUtcNow() => start + GetElapsedTime(startTimestamp);

    private static long Read()
    {
        if (!CountsSleep)
            return Stopwatch.GetTimestamp();
        _ = ReadClock(BootTime, out var time);
        return time.Seconds * NanosecondsPerSecond + time.Nanoseconds;
    }

    private static bool CanCountSleep()
    {
        try
        {
            return OperatingSystem.IsLinux() && ReadClock(BootTime, out _) == 0;
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            return false;
        }
    }

    [LibraryImport("libc.so.6", EntryPoint = "clock_gettime")]
    private static partial int ReadClock(int clock, out ClockTime time);

    private readonly struct ClockTime
    {
        public readonly nint Seconds;
        public readonly nint Nanoseconds;
    }
}
