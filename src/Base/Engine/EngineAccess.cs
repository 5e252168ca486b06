using System.Diagnostics;

namespace Gloamcraft.Base;

/// <summary>Properties of the running application, which the host sets at the start.</summary>
public sealed record ApplicationFacts(
    bool IsPlaying, string DataPath, string StreamingAssetsPath, string PersistentDataPath, string TemporaryCachePath);

/// <summary>
/// Functions of the engine that this assembly needs. The host must set them before anything else runs. The defaults are for
/// programs without a host.
/// </summary>
public static class EngineAccess
{
    private static readonly long Start = Stopwatch.GetTimestamp();

    public static ApplicationFacts Application { get; set; } = new(
        false, AppContext.BaseDirectory, AppContext.BaseDirectory, AppContext.BaseDirectory, System.IO.Path.GetTempPath());

    /// <summary>The time since the start in seconds. It never goes backwards.</summary>
    public static Func<double> RealTimeSinceStartup { get; set; } = () => Stopwatch.GetElapsedTime(Start).TotalSeconds;

    public static Func<DateTime> UtcNow { get; set; } = () => MonotonicTime.Instance.GetUtcNow().UtcDateTime;

    /// <summary>Returns a built-in text resource by its path, or null.</summary>
    public static Func<string, string?> LoadText { get; set; } = _ => null;
}
