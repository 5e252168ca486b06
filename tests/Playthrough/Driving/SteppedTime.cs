using System.Globalization;
using System.IO;

namespace Gloamcraft.Playthrough;

/// <summary>
/// Gives the client's stepped clock to the server. The time is saved in the data folder, so that it never runs backwards.
/// </summary>
internal sealed class SteppedTime(string dataFolder, DateTime firstDate) : TimeProvider
{
    private readonly string file = Path.Combine(dataFolder, "playthrough-clock");

    public DateTime Start => field != default ? field : field = File.Exists(file)
        ? new DateTime(long.Parse(File.ReadAllText(file), CultureInfo.InvariantCulture), DateTimeKind.Utc)
        : firstDate;

    /// <summary>Before the client runs, the time does not change.</summary>
    public bool IsRunning { get; set; }

    /// <summary>How far the server's clock is ahead of the device's.</summary>
    public TimeSpan Skipped { get; set; }

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => new((IsRunning ? Clock.UtcNow : Start).Ticks + Skipped.Ticks, TimeSpan.Zero);

    public override long GetTimestamp() => GetUtcNow().Ticks;

    public void Remember(TimeSpan later = default) =>
        File.WriteAllText(file, (GetUtcNow() + later).Ticks.ToString(CultureInfo.InvariantCulture));
}
