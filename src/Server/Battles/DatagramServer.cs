using System.Net;
using System.Net.Sockets;
using System.Threading.Tasks;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Exchanges datagrams between battles and their players. Datagrams without the player's secret are ignored.</summary>
internal sealed class DatagramServer : IDisposable
{
    public const string Name = "datagrams";
    private const int LargestDatagram = 65535;

    private readonly GameServer server;
    private readonly Socket socket;
    private volatile bool isDisposed;

    public DatagramServer(GameServer server, IPEndPoint endPoint)
    {
        this.server = server;
        socket = new Socket(endPoint.AddressFamily, SocketType.Dgram, ProtocolType.Udp) { ReceiveBufferSize = 1 << 20 };
        socket.Bind(endPoint);
        Port = ((IPEndPoint)socket.LocalEndPoint!).Port;
        _ = Receive();
    }

    public int Port { get; }

    public void Dispose()
    {
        isDisposed = true;
        socket.Dispose();
    }

    public void Send(BattleParticipant participant, byte code, object message) =>
        Send(participant, code, server.Codec.Serialize(message));

    private void Send(BattleParticipant participant, byte code, byte[] payload)
    {
        var fault = server.FaultInjector?.Next(Name, code);
        if (fault?.Kind is FaultKind.Lose or FaultKind.LoseAnswer)
            return;
        try
        {
            var datagram = new UdpMessage(code, participant.PlayerId, participant.Secret!.Value, payload).ToByteArray();
            socket.SendTo(datagram, participant.EndPoint!);
            if (fault?.Kind == FaultKind.Repeat)
                socket.SendTo(datagram, participant.EndPoint!);
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            // Datagrams may get lost, so the error can be ignored.
        }
    }

    private async Task Receive()
    {
        var buffer = new byte[LargestDatagram];
        var anyone = new IPEndPoint(socket.AddressFamily == AddressFamily.InterNetwork ? IPAddress.Any : IPAddress.IPv6Any, 0);
        while (!isDisposed)
        {
            try
            {
                var received = await socket.ReceiveFromAsync(buffer, SocketFlags.None, anyone).ConfigureAwait(false);
                Handle(new UdpMessage(buffer.AsSpan(0, received.ReceivedBytes)), received.RemoteEndPoint);
            }
            catch (Exception error) when (error is SocketException or ObjectDisposedException or CodecException)
            {
                // The datagram comes from an unknown client, or from a player who has left.
            }
            catch (Exception error)
            {
                server.Log($"UDP packet failed: {error}");
            }
        }
    }

    private void Handle(UdpMessage message, EndPoint sender)
    {
        if (server.Battles.ParticipantOf(message.userId) is not { } participant || participant.Secret != message.secret
            || !participant.Datagrams.Take())
        {
            return;
        }

        lock (participant.Battle)
        {
            var now = server.BattleNow;
            participant.EndPoint = sender;
            participant.LastDatagram = now;
            switch (message.messageCode)
            {
                case UdpMessages.UdpPing:
                    Send(participant, UdpMessages.UdpPing, message.Payload);
                    break;
                case UdpMessages.TickACK:
                    participant.Battle.Acknowledge(
                        participant, server.Codec.Deserialize<LastTickAckRequest>(message.Payload), now);
                    break;
                case UdpMessages.SaveTickHash:
                    participant.Battle.Compare(participant, server.Codec.Deserialize<SaveTickHashRequest>(message.Payload));
                    break;
                case UdpMessages.SendEmote:
                    participant.Battle.Say(participant, server.Codec.Deserialize<SendEmoteRequest>(message.Payload).emoteId);
                    break;
                default:
                    participant.Session?.LogClientError($"{Name}: unknown message code {message.messageCode}");
                    break;
            }
        }
    }
}
