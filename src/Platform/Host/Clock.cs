using System.Diagnostics;
using System.Threading;

namespace Gloamcraft.Platform;

/// <summary>Every clock of the program. A test steps them with <see cref="Host.Step"/>.</summary>
public static class Clock
{
    private const float LongestFrame = 1f / 3f;

    private static readonly long Origin = Stopwatch.GetTimestamp();
    private static long wallOrigin;

    // Ticks of the stepped clocks; -1 while the real ones run. Any thread may read them.
    private static long manualTicks = -1;

    /// <summary>That of one thread: for all others time never runs backwards.</summary>
    [ThreadStatic] private static DateTime? earlierMoment;

    /// <summary>Game time per real time; 0 stops the game's clocks.</summary>
    public static float Scale { get; set; } = 1f;

    /// <summary>Scaled length of this frame; a single frame counts at most a third of a second.</summary>
    public static float FrameTime { get; private set; }

    /// <summary>Sum of all <see cref="FrameTime"/>.</summary>
    public static float GameTime => (float)gameTime;

    /// <summary>True length of this frame.</summary>
    public static float UnscaledFrameTime { get; private set; }

    /// <summary>Seconds since the start, monotonic, read live from any thread.</summary>
    public static double RealTime => Volatile.Read(ref manualTicks) is >= 0 and var ticks
        ? TimeSpan.FromTicks(ticks).TotalSeconds
        : Stopwatch.GetElapsedTime(Origin).TotalSeconds;

    /// <summary>Game time since the last single scene load.</summary>
    public static float SceneTime { get; internal set; }

    /// <summary>The number of this frame.</summary>
    public static int Frame { get; private set; }

    /// <summary>The time of day, read live from any thread. Nobody can set it while the program runs.</summary>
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

    /// <summary>Frames per second to aim at; -1 means 60, which is also the most.</summary>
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

    /// <summary>A new frame that came so many seconds after the last one.</summary>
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

    /// <summary>While the action runs, the time of day is an earlier moment for it.</summary>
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
