using System.Diagnostics;
using System.Threading;

namespace Gloamcraft.Platform;

/// <summary>The clocks of the program. Tests advance them by <see cref="Host.Step"/>.</summary>
public static class Clock
{
    private const float LongestFrame = 1f / 3f;

    private static readonly long Origin = Stopwatch.GetTimestamp();
    private static long wallOrigin;

    // The time of the manual clock in ticks, or -1 when the real time is used. Any thread may read it.
    private static long manualTicks = -1;

    /// <summary>Only affects the current thread, because time must never go backwards for others.</summary>
    [ThreadStatic] private static DateTime? earlierMoment;

    /// <summary>The speed of the game's time relative to the real time. 0 stops it.</summary>
    public static float Scale { get; set; } = 1f;

    /// <summary>The duration of this frame in scaled seconds. It is limited to a third of a second before scaling.</summary>
    public static float FrameTime { get; private set; }

    /// <summary>The sum of all <see cref="FrameTime"/> values.</summary>
    public static float GameTime => (float)gameTime;

    /// <summary>The actual duration of this frame.</summary>
    public static float UnscaledFrameTime { get; private set; }

    /// <summary>The time since the start in seconds. It never goes backwards and may be read on any thread.</summary>
    public static double RealTime => Volatile.Read(ref manualTicks) is >= 0 and var ticks
        ? TimeSpan.FromTicks(ticks).TotalSeconds
        : Stopwatch.GetElapsedTime(Origin).TotalSeconds;

    /// <summary>The game time since the last scene load that has replaced all scenes.</summary>
    public static float SceneTime { get; internal set; }

    /// <summary>The number of the current frame.</summary>
    public static int Frame { get; private set; }

    /// <summary>
    /// The current time, which may be read on any thread. It isn't affected by changes of the system's clock while the program
    /// runs.
    /// </summary>
    public static DateTime UtcNow
    {
        get
        {
            if (earlierMoment is { } moment)
                return moment;
            return Volatile.Read(ref manualTicks) is >= 0 and var ticks
                ? new DateTime(wallOrigin + ticks, DateTimeKind.Utc)
                : MonotonicTime.Instance.GetUtcNow().UtcDateTime;
        }
    }

    /// <summary>The desired number of frames per second. -1 means 60, which is also the maximum.</summary>
    public static int TargetFrameRate { get; set; } = -1;

    private static double gameTime;

    internal static void Reset(bool manual, DateTime? start)
    {
        wallOrigin = (start ?? DateTime.UtcNow).Ticks;
        Volatile.Write(ref manualTicks, manual ? 0 : -1);
        Scale = 1f;
        TargetFrameRate = -1;
        gameTime = 0;
        FrameTime = UnscaledFrameTime = SceneTime = 0f;
        Frame = 0;
    }

    /// <summary>Begins a new frame. The argument is the time since the last one in seconds.</summary>
    internal static void Advance(double seconds)
    {
        if (manualTicks >= 0)
            Volatile.Write(ref manualTicks, manualTicks + (long)Math.Round(seconds * TimeSpan.TicksPerSecond));
        Frame++;
        UnscaledFrameTime = (float)seconds;
        FrameTime = Math.Min(UnscaledFrameTime, LongestFrame) * Scale;
        gameTime += FrameTime;
        SceneTime += FrameTime;
    }

    /// <summary>Runs the action with <see cref="UtcNow"/> set to an earlier time.</summary>
    internal static void AsOf(DateTime moment, Action action)
    {
        earlierMoment = moment;
        try
        {
            action();
        }
        finally
        {
            earlierMoment = null;
        }
    }
}
