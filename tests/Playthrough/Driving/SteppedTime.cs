using System.Globalization;
using System.IO;

namespace Gloamcraft.Playthrough;

/// <summary>
/// The client's stepped clock, for the server to go by. A data folder remembers it, so that it never runs backwards.
/// </summary>
internal sealed class SteppedTime(string dataFolder, DateTime firstDate) : TimeProvider
{
    private readonly string file = Path.Combine(dataFolder, "playthrough-clock");

    public DateTime Start => field != default ? field : field = File.Exists(file)
        ? new DateTime(long.Parse(File.ReadAllText(file), CultureInfo.InvariantCulture), DateTimeKind.Utc)
        : firstDate;

    /// <summary>Until the client runs, time stands at the start.</summary>
    public bool IsRunning { get; set; }

    /// <summary>How far the server is ahead of the device.</summary>
    public TimeSpan Skipped { get; set; }

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => new((IsRunning ? Clock.UtcNow : Start).Ticks + Skipped.Ticks, TimeSpan.Zero);

    public override long GetTimestamp() => GetUtcNow().Ticks;

    public void Remember(TimeSpan later = default) =>
        File.WriteAllText(file, (GetUtcNow() + later).Ticks.ToString(CultureInfo.InvariantCulture));
}
