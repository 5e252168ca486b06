using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Gloamcraft.Base;

/// <summary>
/// A clock that starts with the current time and isn't affected by later changes of the system's clock. It continues while the
/// computer sleeps.
/// </summary>
public sealed partial class MonotonicTime(TimeProvider timeOfDay) : TimeProvider
{
    /// <summary>The Linux id of the clock that includes the time in sleep mode. The clock of .NET excludes it.</summary>
    private const int BootTime = 7;

    private const long NanosecondsPerSecond = 1_000_000_000;

    private static readonly bool CountsSleep = CanCountSleep();

    private readonly DateTimeOffset start = timeOfDay.GetUtcNow();
    private readonly long startTimestamp = Read();

    /// <summary>The instance that the client and the server of one process share, so that their times agree.</summary>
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
