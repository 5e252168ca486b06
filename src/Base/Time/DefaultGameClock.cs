namespace Gloamcraft.Base;

/// <summary>Uses the device's clock as the server's clock until a session provides one.</summary>
public class DefaultGameClock : GenericSingleton<DefaultGameClock>, ServerClock
{
    public long Accuracy => 0;

    public bool DesiredAccuracyAchieved => true;

    public bool RequiredAccuracyAchieved => true;

    public ServerTime CurrentTime => new(TimeUtils.ToEpochTimestamp(NTime.UtcNow));

    public long InverseMargin => 0;

    public long GetLocalTime(ServerTime serverTime) => serverTime;

    public ServerTime GetServerTime(long localTimestamp) => new(localTimestamp);

    public long GetTimeTo(ServerTime serverTime) => serverTime - CurrentTime;

    public long GetTimeSince(ServerTime serverTime) => CurrentTime - serverTime;

    public long GetMargin(long proposition) => proposition;

    /// <summary>Does nothing, because this clock raises no events.</summary>
    public void Subscribe(EventType eventType, GenericEventListener listener)
    {
    }

    public void Unsubscribe(EventType eventType, GenericEventListener listener)
    {
    }
}
