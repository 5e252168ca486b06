using System.Diagnostics;

namespace Gloamcraft.Base;

/// <summary>Facts about the running application, as the host gives them at its start.</summary>
public sealed record ApplicationFacts(
    bool IsPlaying, string DataPath, string StreamingAssetsPath, string PersistentDataPath, string TemporaryCachePath);

/// <summary>
/// What this assembly needs of the engine above it. The host sets these before anything else runs; the defaults serve
/// programs without a host.
/// </summary>
public static class EngineAccess
{
    private static readonly long Start = Stopwatch.GetTimestamp();

    public static ApplicationFacts Application { get; set; } = new(
        false, AppContext.BaseDirectory, AppContext.BaseDirectory, AppContext.BaseDirectory, System.IO.Path.GetTempPath());

    /// <summary>Seconds since the start, monotonic.</summary>
    public static Func<double> RealTimeSinceStartup { get; set; } = () => Stopwatch.GetElapsedTime(Start).TotalSeconds;

    public static Func<DateTime> UtcNow { get; set; } = () => MonotonicTime.Instance.GetUtcNow().UtcDateTime;

    /// <summary>A built-in text resource by its path, or none.</summary>
    public static Func<string, string?> LoadText { get; set; } = _ => null;
}
