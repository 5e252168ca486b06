using System.Net;
using System.Net.Sockets;
using System.Threading;

namespace Gloamcraft.Framework;

public sealed partial class Communicator
{
    public void Connect(HostInfo hostInfo, object? context)
    {
        lock (connectionLock)
        {
            Disconnect();
            var connecting = socketInfo = new SocketInfo(hostInfo, context);
            connectTimer = NTimer.Start(ConnectTimeoutMillis / 1000.0, () => OnConnectTimeout(connecting));
            // For a cached address the callback runs during this call, otherwise later.
            dnsResolveJob = null;
            dnsResolveJob = DnsResolver.Resolve(hostInfo.Hostname, (job, addresses, _) => OnResolved(connecting, job, addresses));
        }
    }

    private void OnResolved(SocketInfo connecting, DnsResolveJob? job, IPAddress[]? addresses)
    {
        lock (connectionLock)
        {
            if (job != dnsResolveJob || connecting != socketInfo)
            {
                // Disconnect or Connect was called in the meantime.
                if (socketInfo != null)
                    EngineLog.Error("Obsolete DNS resolve");
                return;
            }
            dnsResolveJob = null;
            if (addresses == null)
            {
                Interlocked.Increment(ref dnsResolveFailedCount);
                NotifyDelegates(EventCode.ConnectFailed, connecting);
                return;
            }
            BeginConnecting(connecting, addresses);
        }
    }

    /// <summary>Tries to connect to all addresses at the same time.</summary>
    private void BeginConnecting(SocketInfo connecting, IPAddress[] addresses)
    {
        foreach (var address in addresses)
        {
            try
            {
                connectChannels.Add(
                    new ConnectChannel(address, CreateSocket(connecting.HostInfo, address), connecting, OnAttemptDone));
            }
            catch (Exception error) when (error is SocketException or NotSupportedException)
            {
                EngineLog.Info($"{address} cannot be used: {error.Message}");
            }
        }
        foreach (var attempt in connectChannels)
            attempt.Working = true;
        if (connectChannels.Count == 0)
            NotifyDelegates(EventCode.ConnectFailed, connecting);
    }

    private Socket CreateSocket(HostInfo host, IPAddress address)
    {
        Socket made;
        switch (host.Protocol)
        {
            case ProtocolType.Udp:
                made = new Socket(address.AddressFamily, SocketType.Dgram, ProtocolType.Udp);
                if (address.AddressFamily == AddressFamily.InterNetwork)
                    made.DontFragment = true;
                break;
            case ProtocolType.Tcp:
                made = new Socket(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp)
                {
                    LingerState = new LingerOption(true, 0),
                    NoDelay = !UseNagle,
                };
                break;
            default:
                throw new NotSupportedException($"Unsupported protocol: {host.Protocol}");
        }
        made.ReceiveBufferSize = receiveBufferSize;
        return made;
    }

    private void OnAttemptDone(ConnectChannel attempt)
    {
        lock (connectionLock)
        {
            connectChannels.Remove(attempt);
            if (attempt.SocketInfo != socketInfo || socket != null)
                Close(attempt.Socket);
            else if (attempt.Succeeded)
                UseConnection(attempt);
            else
                CountFailure(attempt.SocketInfo);
        }
    }

    private void UseConnection(ConnectChannel winner)
    {
        socket = winner.Socket;
        winner.SocketInfo.IPAddress = winner.IPAddress;
        NTimer.TerminateAndClear(ref connectTimer);
        AbortAttempts();
        receiveChannel = new ReceiveChannel(socket, winner.SocketInfo, OnReceiveEvent) { Working = true };
        sendChannel = new SendChannel(socket, winner.SocketInfo, OnSendEvent) { Working = true };
        NotifyDelegates(EventCode.ConnectFinished, winner.SocketInfo);
    }

    private void CountFailure(SocketInfo connecting)
    {
        Interlocked.Increment(ref connectionFailureCount);
        if (connectChannels.Count > 0)
            return;
        DnsResolver.Forget(connecting.HostInfo.Hostname);
        NotifyDelegates(EventCode.ConnectFailed, connecting);
    }

    private void OnConnectTimeout(SocketInfo connecting)
    {
        lock (connectionLock)
        {
            if (connecting != socketInfo || socket != null)
                return;
            connectTimer = null;
            EngineLog.Info($"{connecting.HostInfo} has not answered for {ConnectTimeoutMillis} ms.");
            AbortAttempts();
            Interlocked.Increment(ref connectionTimedOutCount);
            DnsResolver.Forget(connecting.HostInfo.Hostname);
            NotifyDelegates(EventCode.ConnectFailed, connecting);
        }
    }

    private void AbortAttempts()
    {
        var aborted = connectChannels.ToArray();
        connectChannels.Clear();
        foreach (var attempt in aborted)
            attempt.Abort();
    }
}
