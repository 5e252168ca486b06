using System.Net;
using System.Net.Sockets;
using System.Threading;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>
/// A TCP or UDP connection. It resolves the host name, uses the first address that responds, reads and writes on its own threads,
/// and raises all events on the main thread.
/// </summary>
public sealed partial class Communicator : ICommunicator
{
    public const int RequestTimeoutDefault = 10000;
    public const int ConnectTimeoutDefault = 10000;

    private static readonly NLogger Logger = new("Communication");

    private readonly object connectionLock = new();
    private readonly List<ConnectChannel> connectChannels = [];
    private Socket? socket;
    private SocketInfo? socketInfo;
    private ITimerInfo? connectTimer;
    private ITimerInfo? requestTimer;
    private ReceiveChannel? receiveChannel;
    private SendChannel? sendChannel;
    private DnsResolveJob? dnsResolveJob;
    private int receiveBufferSize = 8192;
    private int connectionTimedOutCount;
    private int connectionFailureCount;
    private int sendFailedCount;
    private int dnsResolveFailedCount;

    public event CommunicatorEvent? EventDelegates;

    public int RequestTimeoutMillis { get; set; } = RequestTimeoutDefault;
    public int ConnectTimeoutMillis { get; set; } = ConnectTimeoutDefault;
    public bool UseNagle { get; set; } = true;

    public int ConnectionTimedOutCount => Volatile.Read(ref connectionTimedOutCount);
    public int ConnectionFailureCount => Volatile.Read(ref connectionFailureCount);
    public int SendFailedCount => Volatile.Read(ref sendFailedCount);
    public int DnsResolveFailedCount => Volatile.Read(ref dnsResolveFailedCount);

    public int ReceiveBufferSize
    {
        get => receiveBufferSize;
        set
        {
            if (IsConnected)
                throw new InvalidOperationException("You must set ReceiveBufferSize before calling Connect");
            receiveBufferSize = value;
        }
    }

    public bool IsConnected
    {
        get
        {
            lock (connectionLock)
                return socket is { Connected: true };
        }
    }

    /// <summary>The address that has accepted the connection, or null if there is none.</summary>
    public IPAddress? Address
    {
        get
        {
            lock (connectionLock)
                return socket == null ? null : socketInfo?.IPAddress;
        }
    }

    /// <summary>Whether the timeout is running. It starts with a request or a partly received frame.</summary>
    internal bool IsTiming
    {
        get
        {
            lock (connectionLock)
                return requestTimer != null;
        }
    }

    public bool IsCurrentHost(HostInfo hostData)
    {
        lock (connectionLock)
        {
            return socket != null && socketInfo is { HostInfo: var current }
                && current.Hostname == hostData.Hostname && current.Port == hostData.Port;
        }
    }

    public void Send(Message message) => SendItem(message);

    public void Send(byte[] rawBytes) => SendItem(rawBytes);

    /// <summary>
    /// Waits until all messages were written, but no longer than the given time. Disconnecting drops messages that still wait.
    /// </summary>
    public void WaitUntilSent(TimeSpan patience)
    {
        if (sendChannel is { } channel)
            SpinWait.SpinUntil(() => channel.IsIdle, patience);
    }

    public void Disconnect()
    {
        lock (connectionLock)
        {
            if (socketInfo == null)
                return;
            StopChannels();
            AbortAttempts();
            socketInfo = null;
            dnsResolveJob = null;
            NTimer.TerminateAndClear(ref connectTimer);
            NTimer.TerminateAndClear(ref requestTimer);
        }
    }

    private void SendItem(object item)
    {
        lock (connectionLock)
        {
            if (!IsConnected)
                return;
            // The timer is started before the message is written. Otherwise a fast response could arrive first and fail to stop
            // it.
            if (item is Message { TimeoutEnabled: true } && requestTimer == null)
                StartRequestTimer(socketInfo!);
            sendChannel?.Send(item);
        }
    }

    private void StopChannels()
    {
        if (receiveChannel != null)
            receiveChannel.Working = false;
        if (sendChannel != null)
            sendChannel.Working = false;
        receiveChannel = null;
        sendChannel = null;
        if (socket != null)
            Close(socket);
        socket = null;
    }

    private static void Close(Socket closing)
    {
        try
        {
            if (closing is { Connected: true, ProtocolType: ProtocolType.Tcp })
                closing.Shutdown(SocketShutdown.Both);
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            // The other side has already closed the connection.
        }
        closing.Dispose();
    }

    private void NotifyDelegates(EventCode eventCode, SocketInfo about, object? data = null)
    {
        if (EventDelegates == null)
            return;
        data ??= about.HostInfo;
        MainThreadInvoker.Invoke(() => Deliver(eventCode, about, data), false);
    }

    private void Deliver(EventCode eventCode, SocketInfo about, object data)
    {
        try
        {
            EventDelegates?.Invoke(eventCode, about.Context, data);
        }
        catch (Exception error)
        {
            Logger.FatalError(
                $"Error during Communicator.NotifyDelagates; eventCode = {eventCode}, socketInfo: {about}, data = {data}", error);
        }
    }
}
