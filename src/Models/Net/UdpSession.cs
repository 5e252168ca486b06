using System.Net.Sockets;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>
/// The UDP connection to the battle server, for ticks, their acknowledgements and state hashes. While it is not alive, the
/// same messages are sent over the battle server's TCP session.
/// </summary>
public class UdpSession : GenericSingletonEventDispatcher<UdpSession>
{
    public static readonly EventType StateChanged = EventManager.CreateEventType();

    private static readonly NLogger Logger = new("UdpSession");

    private readonly Communicator communicator = new();
    private string address = "";
    private int port;
    private UdpPinger? pinger;
    private ITimerInfo? reconnectTimer;
    private Action<int, object?>? onTickReceived;

    protected UdpSession()
    {
    }

    public bool Connected => communicator.IsConnected;

    /// <summary>True while datagrams get through.</summary>
    public bool IsAlive => pinger?.IsAlive ?? false;
    public bool PingIsLate => pinger?.PingIsLate ?? true;
    public ConnectionStats? ConnStats => pinger?.ConnStats;

    /// <summary>The number of datagrams that were not addressed to this player or were not valid.</summary>
    public int DroppedDatagrams { get; private set; }

    /// <summary>Keeps trying to connect until <see cref="Disconnect"/> is called.</summary>
    public void Connect(string address, int port)
    {
        this.address = address;
        this.port = port;
        communicator.EventDelegates -= OnEvent;
        communicator.EventDelegates += OnEvent;
        communicator.Connect(new HostInfo(address, port, ProtocolType.Udp), null);
    }

    /// <param name="delay">In seconds.</param>
    public void Reconnect(float delay)
    {
        DisconnectLight();
        if (delay == 0f)
            Connect(address, port);
        else
            reconnectTimer = NTimer.Start(delay, () => Connect(address, port));
    }

    /// <summary>Closes the connection but keeps the pinger running.</summary>
    public void DisconnectLight()
    {
        communicator.EventDelegates -= OnEvent;
        communicator.Disconnect();
        NTimer.TerminateAndClear(ref reconnectTimer);
        Dispatch(StateChanged);
    }

    public void Disconnect()
    {
        pinger?.Kill();
        DisconnectLight();
    }

    public void SendMessage(byte code, object message) =>
        communicator.Send(UdpDatagrams.GenerateMessage(code, message).ToByteArray());

    /// <summary>There is only one listener for ticks. A new one replaces the previous one.</summary>
    public void SubscribeForBattleBroadcast(Action<int, object?>? callback) => onTickReceived = callback;

    public void ResetConnectionStats() => pinger?.ResetConnectionStats();

    public void ProcessPong(UDPPing pong) => pinger?.ProcessPong(pong);

    private void OnEvent(EventCode eventCode, object? context, object? data)
    {
        Dispatch(StateChanged);
        switch (eventCode)
        {
            case EventCode.ConnectFinished:
                pinger ??= new UdpPinger(() => Reconnect(0f));
                pinger.Initialize(communicator);
                NEngineEvents.ApplicationQuit -= Disconnect;
                NEngineEvents.ApplicationQuit += Disconnect;
                break;
            case EventCode.ConnectFailed:
                Reconnect(ServerCommunicationSettings.Instance[ServerTypeZL.WizardBattleServer].UDPPingInterval / 1000f);
                break;
            case EventCode.SendFailed or EventCode.ReceiveFailed or EventCode.Disconnected or EventCode.DisconnectedTimeout:
                Reconnect(0f);
                break;
            case EventCode.ReceiveFinished:
                Receive((byte[])data!);
                break;
        }
    }

    /// <summary>
    /// The socket only accepts datagrams from the connected server. A datagram with a forged sender address lacks the secret.
    /// </summary>
    private void Receive(byte[] datagram)
    {
        object? received;
        byte code;
        try
        {
            var message = new UdpMessage(datagram);
            code = message.messageCode;
            received = !UdpDatagrams.IsForThisPlayer(message) ? null : code switch
            {
                UdpMessages.BattleBroadcast => UdpDatagrams.UnpackTickBroadcast(message.Payload),
                UdpMessages.UdpPing => UdpDatagrams.DeserializePong(message.Payload),
                _ => null,
            };
        }
        catch (Exception error) when (error is CodecException or System.IO.InvalidDataException)
        {
            received = null;
            code = 0;
        }
        if (received is UDPPing pong)
            ProcessPong(pong);
        else if (received != null)
            NotifyTick(code, received);
        else
            DroppedDatagrams++;
    }

    private void NotifyTick(byte code, object tick)
    {
        try
        {
            onTickReceived?.Invoke(code, tick);
        }
        catch (Exception error)
        {
            Logger.FatalError("Exception caught in the handler of a tick.", error);
        }
    }
}
