using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

public static class ServerClockEvents
{
    public static readonly EventType Updated = EventManager.CreateEventType("Synchronization updated event");
}

/// <summary>
/// Estimates the difference between the server's time and the device's time by measuring round trips. It starts when the session
/// is connected, and stops when the estimate is accurate enough or no retries are left.
/// </summary>
[InjectInstantiator(InjectionOrder.Util)]
public class SessionServerClock : EventDispatcher, ServerClock
{
    private Session? server;
    private long serverTimeOffset;
    private readonly long desiredAccuracy;
    private readonly long requiredAccuracy;
    private int retryCount;
    private readonly float marginMultiplier;
    private long lastRequestTimestamp;
    private ITimerInfo? retryTimer;
    private readonly int[] retryDelays;
    private readonly int maxTries;

    public SessionServerClock(Session session, SessionSettings settings)
    {
        server = session;
        desiredAccuracy = AccuracyOf(settings.DesiredTimeAccuracy);
        requiredAccuracy = AccuracyOf(settings.RequiredTimeAccuracy);
        marginMultiplier = settings.TimeMarginMultiplier;
        retryDelays = settings.TimeSyncRetryDelays;
        maxTries = settings.TimeSyncTries;
        session.SubscribeForSessionEvents(OnSessionEvent);
    }

    /// <summary>
    /// The width of the range in which the true difference lies, in milliseconds. It is the largest number before the first
    /// response.
    /// </summary>
    public long Accuracy { get; private set; } = long.MaxValue;

    public bool DesiredAccuracyAchieved => Accuracy <= desiredAccuracy;
    public bool RequiredAccuracyAchieved => Accuracy <= requiredAccuracy;
    public ServerTime CurrentTime => GetServerTime(LocalNow);
    public long InverseMargin => -(Accuracy / 2);

    private static long LocalNow => TimeUtils.ToEpochTimestamp(NTime.UtcNow);

    public long GetLocalTime(ServerTime serverTime) => (long)serverTime - serverTimeOffset;

    public ServerTime GetServerTime(long localTimestamp) => new(localTimestamp + serverTimeOffset);

    public long GetTimeTo(ServerTime serverTime) => (long)serverTime - CurrentTime;

    public long GetTimeSince(ServerTime serverTime) => CurrentTime - (long)serverTime;

    public long GetMargin(long proposition) => Math.Max(proposition, (long)(Accuracy * marginMultiplier));

    public void Terminate()
    {
        server?.UnubscribeFromSessionEvents(OnSessionEvent);
        server = null;
        NTimer.TerminateAndClear(ref retryTimer);
    }

    protected virtual object CreateServerTimeRequest() => new GetServerTimeRequest();

    protected virtual int ServerTimeRequestHandlerCode => HandlerCode.GET_SERVER_TIME;

    /// <summary>Returns 0 when the response contains no time.</summary>
    protected virtual long GetServerTime(object? message) => ((GetServerTimeResponse)message!).serverTime;

    /// <summary>Improves the estimate with a time that the server has sent.</summary>
    internal void Update(long serverTime)
    {
        var now = LocalNow;
        var roundTrip = now - lastRequestTimestamp;
        var half = roundTrip / 2;
        // The server has sent the response about half a round trip ago.
        var sample = serverTime - (now - half);
        if (Accuracy == long.MaxValue)
        {
            serverTimeOffset = sample;
            Accuracy = roundTrip;
        }
        else
        {
            var low = Math.Max(serverTimeOffset - Accuracy / 2, sample - half);
            var high = Math.Min(sample + half, serverTimeOffset + Accuracy / 2);
            serverTimeOffset = (low + high) / 2;
            Accuracy = Math.Max(high - low, 0);
        }
        Dispatch(ServerClockEvents.Updated, new EventArgs(this, true, true));
    }

    internal void SendRequest()
    {
        retryTimer = null;
        if (server is not { IsConnected: true, IsServerConnected: true })
            return;
        server.Send(ServerTimeRequestHandlerCode, CreateServerTimeRequest(), OnAnswer);
        NoteRequest();
    }

    internal void NoteRequest() => lastRequestTimestamp = LocalNow;

    private void OnSessionEvent(SessionEventCode eventCode, object? context)
    {
        // Without the session layer, Connected is the only event that reports a connection.
        if (eventCode == (server?.UseSessionLayerLogic == true ? SessionEventCode.ServerConnected : SessionEventCode.Connected))
            RetryIfNeeded();
    }

    private void RetryIfNeeded()
    {
        if (DesiredAccuracyAchieved || retryCount >= maxTries)
            return;
        var tries = retryCount++;
        if (!RequiredAccuracyAchieved || retryDelays.Length == 0)
        {
            SendRequest();
            return;
        }
        NTimer.TerminateAndClear(ref retryTimer);
        retryTimer = NTimer.Start(retryDelays[Math.Min(tries, retryDelays.Length - 1)], SendRequest);
    }

    private void OnAnswer(int handlerCode, object? message)
    {
        if (server == null)
            return;
        var serverTime = GetServerTime(message);
        if (serverTime != 0)
            Update(serverTime);
        RetryIfNeeded();
    }

    private static long AccuracyOf(int setting) => setting == int.MaxValue ? long.MaxValue : setting;
}
