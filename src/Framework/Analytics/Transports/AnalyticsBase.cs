using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>
/// Makes events of what the trackers report, stamps and numbers them, and keeps them until its strategy wants them sent and the
/// transport is able to. Main thread only.
/// </summary>
public abstract class AnalyticsBase : ITrackerImpl
{
    /// <summary>While nobody listens, the oldest events make room for new ones.</summary>
    public const int MostWaitingEvents = 10_000;

    /// <summary>What has gathered in a battle or an outage would be a larger message than a server takes.</summary>
    private const int MostEventsInRequest = 100;

    private readonly Queue<Event> batch = new();

    /// <summary>The server's clock less this device's, in milliseconds; none until the server has told it.</summary>
    private long? timeDiff;

    /// <summary>-1 before the start, 0 before the login.</summary>
    public long UserId { get; set; } = -1;

    /// <summary>Without one, each event is sent at once.</summary>
    public BatchingStrategy? BatchingStrategy
    {
        get;
        set
        {
            Flush();
            field?.Cleanup();
            field = value;
        }
    }

    /// <summary>Whether it can send.</summary>
    public virtual bool Initialized => timeDiff != null;

    protected SerializationStrategyAnalytics SerializationStrategy { get; } = new();

    public abstract void StartAnalytics(string address, int port);

    /// <summary>Forgets server and user. Waiting events stay.</summary>
    public virtual void Reset()
    {
        UserId = 0;
        ForgetTime();
    }

    public void Track(int eventId, int eventType, List<EventParam> parameters)
    {
        var tracked = new Event { event_id = eventId, event_type = eventType };
        foreach (var (key, value) in parameters)
        {
            if (!string.IsNullOrWhiteSpace(key) && !string.IsNullOrWhiteSpace(value))
                tracked.pairs.Add(new Event.Pair { key = key, value = value });
        }
        TrackImpl(tracked);
    }

    public void Track(int eventId, int eventType, byte[]? payload)
    {
        var tracked = new Event { event_id = eventId, event_type = eventType };
        if (payload != null)
            tracked.customEventProto = payload;
        TrackImpl(tracked);
    }

    /// <summary>False when the transport cannot send: the events then go on waiting.</summary>
    public bool Flush()
    {
        if (!Initialized)
        {
            OnFailedFlush();
            return false;
        }
        if (batch.Count == 0)
            return true;
        foreach (var events in batch.Select(OnServerClock).Chunk(MostEventsInRequest))
        {
            var request = new BatchEventRequest();
            request.events.AddRange(events);
            SendBatchImpl(request);
        }
        batch.Clear();
        BatchingStrategy?.OnFlush();
        return true;
    }

    /// <summary>For the end of the program: waits a moment for what has been sent to leave the machine.</summary>
    public virtual void WaitUntilSent()
    {
    }

    protected static TimestampSyncRequest TimestampSyncRequest() => new()
    {
        timestamp = TimeUtils.ToEpochTimestamp(NTime.UtcNow),
        deviceGuid = AnalyticsIdsProvider.GetDeviceGuid(),
        platformId = StoreData.Instance.PlatformId,
    };

    protected abstract void SendImpl(Event tracked);

    protected abstract void SendBatchImpl(BatchEventRequest request);

    protected virtual void OnFailedFlush()
    {
    }

    protected virtual void PopulateCommStackSpecificFields(Event tracked)
    {
    }

    /// <summary>Now all that has gathered can go.</summary>
    protected void SyncTime(TimestampSyncResponse response)
    {
        timeDiff = response.diff;
        Flush();
    }

    protected void ForgetTime() => timeDiff = null;

    private void TrackImpl(Event tracked)
    {
        tracked.user_id = UserId;
        tracked.timestamp = TimeUtils.ToEpochTimestamp(NTime.UtcNow);
        tracked.order = AnalyticsIdsProvider.GetNextOrder();
        PopulateCommStackSpecificFields(tracked);
        if (Initialized && BatchingStrategy == null)
        {
            SendImpl(OnServerClock(tracked));
            return;
        }
        if (batch.Count == MostWaitingEvents)
            batch.Dequeue();
        batch.Enqueue(tracked);
        BatchingStrategy?.OnEventBatched(tracked);
        // Without a strategy this flush fails, and so lets the transport try again.
        if (BatchingStrategy?.ShouldFlush ?? true)
            Flush();
    }

    private Event OnServerClock(Event tracked)
    {
        tracked.timestamp += timeDiff!.Value;
        return tracked;
    }
}
