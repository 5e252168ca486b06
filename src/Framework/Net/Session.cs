using System.Text;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>Receives a response or a message that the server has sent by itself.</summary>
public delegate void OnReceive(int handlerCode, object? message);

public delegate void SessionEvent(SessionEventCode eventCode, object? context);

public enum SessionEventCode
{
    Connected = 0,
    Disconnected = 1,
    /// <summary>The server no longer knows the session that the client wanted to resume.</summary>
    SessionExpired = 2,
    ServerDisconnected = 3,
    ServerConnected = 4,
}

/// <summary>
/// A session with a server. It sends requests, receives responses and other messages, and raises connection events. Without the
/// session layer, it ends when its connection is lost. With the session layer, the server keeps the session's id, requests wait
/// until they are answered, and the session reconnects by itself. All callbacks run on the main thread.
/// </summary>
public sealed partial class Session
{
    public const int DefaultReconnectIntervalMillis = 5000;

    private static readonly NLogger Logger = new("Session");
    private static readonly object SingletonLock = new();
    private static LookupFactory<int, Session>? sharedSessionFactory;

    private readonly Communicator communicator = new();
    private readonly TransactionGenerator transactionGenerator = new();
    private readonly OutgoingQueue queuedMessages = new();

    /// <summary>Protects the state of the connection. If several locks are needed, this one must be taken first.</summary>
    private readonly object connectionLock = new();

    private HostInfo? currentHostInfo;

    /// <summary>The number of the current connection attempt. Events of earlier attempts are ignored.</summary>
    private int connectionId;

    private SessionServerClock? serverClock;
    private ITimerInfo? reconnectTimer;
    private ITimerInfo? pingTimer;

    public Session() => NEngineEvents.ApplicationQuit += Disconnect;

    /// <summary>Provides the session of each server by its key.</summary>
    public static LookupFactory<int, Session> Instance
    {
        get
        {
            lock (SingletonLock)
                return sharedSessionFactory ??= new LookupFactory<int, Session>();
        }
    }

    public ISerializationStrategy? SerializationStrategy { get; set; }
    public bool UseSessionLayerLogic { get; private set; }

    /// <summary>In milliseconds.</summary>
    public int ReconnectInterval { get; set; } = DefaultReconnectIntervalMillis;
    public int PingInterval { get; set; }

    public bool IsConnected => UseSessionLayerLogic ? HandshakeDone : IsServerConnected;
    public bool IsServerConnected => communicator.IsConnected;
    public bool HandshakeDone => sessionId != null;
    public string SessionID => sessionId == null ? "" : Encoding.UTF8.GetString(sessionId);
    public string? CurrentHost => currentHostInfo?.Hostname;
    public int CurrentPort => currentHostInfo?.Port ?? 0;
    public ServerClock? ServerClock => serverClock;
    public Communicator Communicator => communicator;

    /// <summary>Creates new sessions from now on. Existing sessions aren't disconnected.</summary>
    public static void ClearSessionFactory()
    {
        lock (SingletonLock)
        {
            // The event would keep the former sessions in memory until the program ends.
            foreach (var (_, session) in Instance)
                NEngineEvents.ApplicationQuit -= session.Disconnect;
            sharedSessionFactory = null;
        }
    }

    public void Connect(
        string hostname, int port, SessionSettings settings, ISerializationStrategy serializationStrategy, bool useNagle)
    {
        UseSessionLayerLogic = settings.UseSessionLayerLogic;
        communicator.ConnectTimeoutMillis = settings.ConnectTimeout;
        communicator.RequestTimeoutMillis = settings.RequestTimeout;
        communicator.UseNagle = useNagle;
        PingInterval = settings.PingInterval;
        ReconnectInterval = settings.ReconnectInterval;
        SerializationStrategy = serializationStrategy;
        serverClock?.Terminate();
        serverClock = settings.SynchronizeTime
            ? InjectionMapper.Instantiate<Session, SessionSettings, SessionServerClock>(this, settings)
            : null;
        Connect(new HostInfo(hostname, port, System.Net.Sockets.ProtocolType.Tcp));
    }

    public void Connect(HostInfo hostInfo)
    {
        lock (connectionLock)
        {
            if (!communicator.IsCurrentHost(hostInfo))
                communicator.Disconnect();
            if (communicator.IsConnected)
                return;
            NTimer.TerminateAndClear(ref pingTimer);
            communicator.EventDelegates -= ConnectionHandler;
            communicator.EventDelegates -= HandshakeHandler;
            communicator.EventDelegates += UseSessionLayerLogic ? HandshakeHandler : ConnectionHandler;
            currentHostInfo = hostInfo;
            sessionKillSent = false;
            handshaking = UseSessionLayerLogic;
            communicator.Connect(hostInfo, ++connectionId);
        }
    }

    public void Disconnect()
    {
        lock (connectionLock)
        {
            NTimer.TerminateAndClear(ref reconnectTimer);
            if (UseSessionLayerLogic && communicator.IsConnected && HandshakeDone)
                SendSessionKill();
            else
                AbandonSession();
        }
    }

    /// <summary>Ends the session permanently. Callbacks that are still waiting never run.</summary>
    private void AbandonSession()
    {
        lock (transactionDelegates)
            transactionDelegates.Clear();
        lock (connectionLock)
        {
            communicator.EventDelegates -= ConnectionHandler;
            communicator.EventDelegates -= HandshakeHandler;
            communicator.Disconnect();
            NTimer.TerminateAndClear(ref pingTimer);
            NTimer.TerminateAndClear(ref reconnectTimer);
            NTimer.TerminateAndClear(ref answerTimer);
            var host = currentHostInfo;
            sessionId = null;
            sessionKillSent = false;
            currentHostInfo = null;
            queuedMessages.Clear();
            lock (postponedBroadcastsQueue)
                postponedBroadcastsQueue.Clear();
            lastReceivedBroadcastID = 0;
            RaiseSessionEvent(SessionEventCode.Disconnected, host);
        }
    }

    private void ConnectionHandler(EventCode eventCode, object? context, object? data)
    {
        lock (connectionLock)
        {
            if (!IsCurrent(context))
                return;
            if (eventCode == EventCode.ReceiveFinished && sessionKillSent)
                // The session is ending, so the message is ignored.
                return;
            if (eventCode == EventCode.ReceiveFinished)
                HandleReceived((Message)data!);
            else if (UseSessionLayerLogic)
                HandleLayerEvent(eventCode, data);
            else if (eventCode == EventCode.ConnectFinished)
                RaiseSessionEvent(SessionEventCode.Connected, data);
            else if (eventCode is not (EventCode.SendFinished or EventCode.Receiving))
                AbandonSession();
            if (eventCode == EventCode.ReceiveFinished && !UseSessionLayerLogic)
                WatchOpenRequests();
        }
    }

    private bool IsCurrent(object? context) => currentHostInfo != null && context is int id && id == connectionId;
}
