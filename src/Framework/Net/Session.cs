using System.Text;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>An answer, or a message that the server sent by itself.</summary>
public delegate void OnReceive(int handlerCode, object? message);

public delegate void SessionEvent(SessionEventCode eventCode, object? context);

public enum SessionEventCode
{
    Connected = 0,
    Disconnected = 1,
    /// <summary>The server no longer knows the session that was to be taken up again.</summary>
    SessionExpired = 2,
    ServerDisconnected = 3,
    ServerConnected = 4,
}

/// <summary>
/// The logical connection to one server: requests with their answers, pushed messages, and events of the connection. In its
/// plain mode a lost connection ends it. With the session layer it outlives its connections: the server keeps its id, requests
/// wait until they are answered, and it connects again by itself. Everything it delivers comes on the main thread.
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

    /// <summary>Guards the state of the connection, and is taken before any other lock.</summary>
    private readonly object connectionLock = new();

    private HostInfo? currentHostInfo;

    /// <summary>Counts the attempts to connect; events of an earlier one are out of date.</summary>
    private int connectionId;

    private SessionServerClock? serverClock;
    private ITimerInfo? reconnectTimer;
    private ITimerInfo? pingTimer;

    public Session() => NEngineEvents.ApplicationQuit += Disconnect;

    /// <summary>The session of each server, by its key.</summary>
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

    /// <summary>Milliseconds.</summary>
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

    /// <summary>From now on every key has a new session. The old ones are not disconnected.</summary>
    public static void ClearSessionFactory()
    {
        lock (SingletonLock)
            sharedSessionFactory = null;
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

    /// <summary>The end of every session in plain mode, and the last end of the others. Pending callbacks never run.</summary>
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
                // Nobody waits for anything here any more.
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
