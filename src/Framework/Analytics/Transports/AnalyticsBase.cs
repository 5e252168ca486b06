using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>
/// Collects the trackers' events, gives each a time and a number, and sends them when the batching strategy asks for it and the
/// transport is connected. It may only be used on the main thread.
/// </summary>
public abstract class AnalyticsBase : ITrackerImpl
{
    /// <summary>When this many events wait for a connection, each new one replaces the oldest.</summary>
    public const int MostWaitingEvents = 10_000;

    /// <summary>
    /// Limits the size of one message: the events collected during a battle or an outage would exceed what the server accepts.
    /// </summary>
    private const int MostEventsInRequest = 100;

    private readonly Queue<Event> batch = new();

    /// <summary>The server's time minus this device's time in milliseconds, or null until the server has sent its time.</summary>
    private long? timeDiff;

    /// <summary>The value is -1 before analytics are started, and 0 before the login.</summary>
    public long UserId { get; set; } = -1;

    /// <summary>When there is no strategy, each event is sent at once.</summary>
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

    /// <summary>Whether events can be sent.</summary>
    public virtual bool Initialized => timeDiff != null;

    protected SerializationStrategyAnalytics SerializationStrategy { get; } = new();

    public abstract void StartAnalytics(string address, int port);

    /// <summary>Forgets the server's time and the user. Events that wait to be sent are kept.</summary>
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

    /// <summary>Returns false when the transport can't send. The events are kept in that case.</summary>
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

    /// <summary>Waits briefly for sent data to leave the machine. It is called when the program ends.</summary>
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

    /// <summary>Stores the server's time and sends all collected events.</summary>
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
        // Without a strategy, the failed flush makes the transport reconnect.
        if (BatchingStrategy?.ShouldFlush ?? true)
            Flush();
    }

    private Event OnServerClock(Event tracked)
    {
        tracked.timestamp += timeDiff!.Value;
        return tracked;
    }
}
