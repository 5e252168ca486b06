namespace Gloamcraft.Base;

/// <summary>
/// The clock of the game server as far as this device knows it. Local timestamps are the device's time in milliseconds since
/// 1970.
/// </summary>
public interface ServerClock
{
    long Accuracy { get; }
    bool DesiredAccuracyAchieved { get; }
    bool RequiredAccuracyAchieved { get; }
    ServerTime CurrentTime { get; }

    long GetLocalTime(ServerTime serverTime);
    ServerTime GetServerTime(long localTimestamp);

    /// <summary>Returns the number of milliseconds until that time.</summary>
    long GetTimeTo(ServerTime serverTime);

    /// <summary>Returns the number of milliseconds since that time.</summary>
    long GetTimeSince(ServerTime serverTime);

    long GetMargin(long proposition);
    long InverseMargin { get; }

    void Subscribe(EventType eventType, GenericEventListener listener);
    void Unsubscribe(EventType eventType, GenericEventListener listener);
}
