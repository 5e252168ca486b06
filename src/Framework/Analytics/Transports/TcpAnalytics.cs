using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>
/// Sends the events over its own session, which begins with a request for the server's time. When the connection is lost, the
/// next flush opens a new one.
/// </summary>
[InjectInstantiator(InjectionOrder.Util)]
public class TcpAnalytics : AnalyticsBase
{
    private const double ReconnectIntervalSeconds = 5;

    private static readonly TimeSpan SendTimeout = TimeSpan.FromSeconds(0.5);

    private string serverAddress = "";
    private int serverPort;
    private Session? session;

    /// <summary>
    /// True from the start of a connection attempt until the server has sent its time or the attempt has failed.
    /// </summary>
    private bool isConnecting;

    private double lastReconnectTime = double.NegativeInfinity;

    public override bool Initialized => session is { IsConnected: true } && base.Initialized;

    public override void StartAnalytics(string address, int port)
    {
        serverAddress = address;
        serverPort = port;
        session ??= new Session();
        session.SubscribeForSessionEvents(OnSessionEvent);
        ConnectToAnalyticsServer();
    }

    public override void Reset()
    {
        base.Reset();
        lastReconnectTime = double.NegativeInfinity;
        if (session == null)
            return;
        session.UnubscribeFromSessionEvents(OnSessionEvent);
        NEngineEvents.ApplicationQuit -= session.Disconnect;
        session.Disconnect();
        session = null;
    }

    public override void WaitUntilSent() => session?.Communicator.WaitUntilSent(SendTimeout);

    protected override void SendImpl(Event tracked) => session!.Send(HandlerCodeAnalytics.Track, tracked);

    protected override void SendBatchImpl(BatchEventRequest request) => session!.Send(HandlerCodeAnalytics.TrackBatch, request);

    protected override void OnFailedFlush()
    {
        // If the server's time is still known, the old connection's close event is still queued and would look like a failure of
        // a new attempt.
        if (session == null || isConnecting || base.Initialized || Clock.RealTime - lastReconnectTime < ReconnectIntervalSeconds)
            return;
        lastReconnectTime = Clock.RealTime;
        ConnectToAnalyticsServer();
    }

    private void ConnectToAnalyticsServer()
    {
        isConnecting = true;
        var settings = ServerCommunicationSettings.Instance[ServerType.VorhaleAnalytics];
        session!.Connect(serverAddress, serverPort, settings, SerializationStrategy, useNagle: true);
    }

    private void OnSessionEvent(SessionEventCode eventCode, object? context)
    {
        switch (eventCode)
        {
            case SessionEventCode.Connected:
                session!.Send(HandlerCodeAnalytics.TimeStampRequest, TimestampSyncRequest(), OnTimeSyncResponse);
                break;
            case SessionEventCode.Disconnected:
                ForgetTime();
                isConnecting = false;
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(eventCode), eventCode, "Analytics use no session layer.");
        }
    }

    private void OnTimeSyncResponse(int handlerCode, object? response)
    {
        // The delay is reset only here. Otherwise a server that accepts connections and then drops them would be called in every
        // frame.
        lastReconnectTime = double.NegativeInfinity;
        isConnecting = false;
        SyncTime((TimestampSyncResponse)response!);
    }
}
