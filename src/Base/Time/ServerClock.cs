namespace Gloamcraft.Base;

/// <summary>The game server's clock as this device knows it. Local timestamps are epoch milliseconds of the device.</summary>
public interface ServerClock
{
    long Accuracy { get; }
    bool DesiredAccuracyAchieved { get; }
    bool RequiredAccuracyAchieved { get; }
    ServerTime CurrentTime { get; }

    long GetLocalTime(ServerTime serverTime);
    ServerTime GetServerTime(long localTimestamp);

    /// <summary>Milliseconds until that time.</summary>
    long GetTimeTo(ServerTime serverTime);

    /// <summary>Milliseconds since that time.</summary>
    long GetTimeSince(ServerTime serverTime);

    long GetMargin(long proposition);
    long InverseMargin { get; }

    void Subscribe(EventType eventType, GenericEventListener listener);
    void Unsubscribe(EventType eventType, GenericEventListener listener);
}
