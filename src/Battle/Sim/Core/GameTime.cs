/*
 * Wraps TimeSpan so that points in time and durations stay separate types: a point plus or minus a
 * span gives a point, and two points subtracted give a span.
 */
namespace Gloamcraft.Battle;

/// <summary>A point in battle time.</summary>
public readonly struct GameTime(TimeSpan time) : IComparable<GameTime>
{
    public readonly TimeSpan Time = time;

    public int CompareTo(GameTime other) => Time.CompareTo(other.Time);

    public static GameTime operator +(GameTime time, TimeSpan span) => new(time.Time + span);

    public static GameTime operator -(GameTime time, TimeSpan span) => new(time.Time - span);

    public static TimeSpan operator -(GameTime a, GameTime b) => a.Time - b.Time;
}

/// <summary>Something that happens at a point in battle time.</summary>
public class GameEvent(GameTime eventTime) : IComparable<GameEvent>
{
    protected readonly GameTime eventTime = eventTime;

    /// <summary>
    /// An event sorts after null, and two events at the same time compare as 0.
    /// </summary>
    public int CompareTo(GameEvent? other) => other == null ? 1 : eventTime.CompareTo(other.eventTime);
}
