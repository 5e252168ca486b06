using System.Net.Sockets;
using System.Threading;

namespace Gloamcraft.Framework;

public delegate void CommunicationChannelHandler(EventCode eventCode, SocketInfo socketInfo, object? data);

/// <summary>Runs blocking operations of a socket on its own thread.</summary>
internal abstract class CommunicationChannel(Socket channelSocket, SocketInfo socketInfo, CommunicationChannelHandler? handler)
{
    protected readonly Socket channelSocket = channelSocket;
    protected readonly SocketInfo socketInfo = socketInfo;
    private volatile bool working;

    public bool Working
    {
        get => working;
        set
        {
            if (working == value)
                return;
            working = value;
            if (value)
                StartWorking();
            else
                StopWorking();
        }
    }

    protected virtual void StartWorking() =>
        new Thread(Work) { IsBackground = true, Name = GetType().Name }.Start();

    protected virtual void StopWorking()
    {
    }

    protected abstract void Work();

    /// <summary>For the log, since events do not say why a connection ended.</summary>
    protected void LogEnd(string reason) => EngineLog.Info($"The connection to {socketInfo.HostInfo} has ended: {reason}");

    protected void Handle(EventCode eventCode, object? data = null) => handler?.Invoke(eventCode, socketInfo, data);
}
