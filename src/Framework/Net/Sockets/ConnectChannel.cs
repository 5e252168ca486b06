using System.Net;
using System.Net.Sockets;

namespace Gloamcraft.Framework;

/// <summary>An attempt to connect to one address. It owns its socket until the communicator takes it over.</summary>
internal sealed class ConnectChannel(
    IPAddress address, Socket socket, SocketInfo socketInfo, Action<ConnectChannel> onDone)
    : CommunicationChannel(socket, socketInfo, null)
{
    private readonly object connectLock = new();
    private bool isDone;

    public IPAddress IPAddress => address;
    public Socket Socket => channelSocket;
    public SocketInfo SocketInfo => socketInfo;

    /// <summary>Whether the connection was established.</summary>
    public bool Succeeded { get; private set; }

    public void Abort() => Finish(false);

    public override string ToString() => MainThreadInvoker.AmIOnMainThread
        ? $"ConnectChannel(ip={address}:{socketInfo.HostInfo.Port})"
        : $"ConnectChannel(ip={address}:{socketInfo.HostInfo.Port}, threadId={Environment.CurrentManagedThreadId})";

    protected override void Work()
    {
        try
        {
            channelSocket.Connect(address, socketInfo.HostInfo.Port);
            Finish(true);
        }
        catch (Exception error)
            when (error is SocketException or ObjectDisposedException or ArgumentException or NotSupportedException)
        {
            if (Working)
                EngineLog.Info($"{address}:{socketInfo.HostInfo.Port} cannot be reached: {error.Message}");
            Finish(false);
        }
    }

    /// <summary>Only the first result counts.</summary>
    private void Finish(bool success)
    {
        lock (connectLock)
        {
            if (isDone)
                return;
            isDone = true;
            Succeeded = success;
        }
        Working = false;
        if (!success)
            channelSocket.Dispose();
        MainThreadInvoker.InvokeOnNextUpdate(() => onDone(this));
    }
}
