namespace Gloamcraft.Benchmarks;

internal static class ThreadClock
{
    private const int ClockOfThisThread = 3;

    /// <summary>
    /// The processor time of this thread, which hardly depends on the load of the machine. It is 0 on systems other than Linux.
    /// </summary>
    public static double Milliseconds =>
        OperatingSystem.IsLinux() && clock_gettime(ClockOfThisThread, out var time) == 0
            ? time.Seconds * 1e3 + time.Nanoseconds / 1e6
            : 0;

    [System.Runtime.InteropServices.DllImport("libc")]
    private static extern int clock_gettime(int clock, out TimeSpec time);

    private readonly record struct TimeSpec(long Seconds, long Nanoseconds);
}
