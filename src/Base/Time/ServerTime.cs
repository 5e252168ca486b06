/*
 * Wraps a timestamp in milliseconds so that server time and device time are distinct types,
 * although both convert implicitly from and to long.
 */
namespace Gloamcraft.Base;

/// <summary>A point in time on the clock of the game server. Values are compared by their conversion to long.</summary>
public readonly struct ServerTime(long timestamp)
{
    private readonly long timestamp = timestamp;

    public static implicit operator long(ServerTime time) => time.timestamp;

    public static implicit operator ServerTime(long timestamp) => new(timestamp);

    public static ServerTime operator +(ServerTime a, ServerTime b) => new(a.timestamp + b.timestamp);

    /// <summary>
    /// The result is a duration in the same type, which callers convert to long, as
    /// DefaultGameClock.GetTimeTo does.
    /// </summary>
    public static ServerTime operator -(ServerTime a, ServerTime b) => new(a.timestamp - b.timestamp);

    public static bool operator ==(ServerTime a, ServerTime b) => a.timestamp == b.timestamp;

    public static bool operator !=(ServerTime a, ServerTime b) => a.timestamp != b.timestamp;

    public override bool Equals(object? obj) => obj is ServerTime other && other.timestamp == timestamp;

    public override int GetHashCode() => timestamp.GetHashCode();

    /// <summary>
    /// The clock first translates the value to the device's time, since both clocks can differ.
    /// </summary>
    public DateTime ToLocalTime(ServerClock serverClock) => TimeUtils.EpochToLocal(serverClock.GetLocalTime(this));
}
