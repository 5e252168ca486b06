using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Threading.Tasks;
using Gloamcraft.Server;

namespace Gloamcraft.Playthrough;

/// <summary>
/// A proxy between the client and the built-in server whose connections can be interrupted. It uses another address of this
/// machine with the same ports.
/// </summary>
internal sealed class InterruptibleProxy : IDisposable
{
    /// <summary>On Linux, all addresses that begin with 127 belong to this machine.</summary>
    public const string Address = "127.0.0.2";

    private const int LargestPiece = 65535;

    private readonly int[] ports;
    private readonly Socket datagrams;

    /// <summary>The open sockets. This list is also the lock for all fields below.</summary>
    private readonly List<Socket> sockets = [];
    private readonly List<TcpListener> listeners = [];

    /// <summary>Completed while the connection works.</summary>
    private volatile TaskCompletionSource mending = new();

    public InterruptibleProxy(GameServer server)
    {
        ports =
        [
            new Uri(server.SettingsUrl).Port, server.AccountPort, server.WorldPort, server.BattlePort, server.ChatPort,
            server.AnalyticsPort,
        ];
        datagrams = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        datagrams.Bind(new IPEndPoint(IPAddress.Parse(Address), server.DatagramPort));
        _ = PassDatagrams(new IPEndPoint(IPAddress.Loopback, server.DatagramPort));
        Mend();
    }

    public bool IsWhole => mending.Task.IsCompleted;

    /// <param name="isNoticed">If true, the sockets are closed, so that both ends notice the break at once. Otherwise, no data
    /// passes for a while.</param>
    public void Cut(bool isNoticed)
    {
        // Connections can also be closed after a time without data.
        if (IsWhole)
            mending = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        if (isNoticed)
            CloseAll();
    }

    public void Mend()
    {
        lock (sockets)
        {
            foreach (var port in listeners.Count == 0 ? ports : [])
            {
                listeners.Add(new TcpListener(IPAddress.Parse(Address), port));
                listeners[^1].Start();
                _ = Accept(listeners[^1], port);
            }
        }
        mending.TrySetResult();
    }

    public void Dispose()
    {
        CloseAll();
        datagrams.Dispose();
    }

    private static bool IsEnd(Exception error) =>
        error is SocketException or ObjectDisposedException or InvalidOperationException;

    private void CloseAll()
    {
        lock (sockets)
        {
            listeners.ForEach(listener => listener.Dispose());
            listeners.Clear();
            sockets.ForEach(socket => socket.Close(0));
            sockets.Clear();
        }
    }

    private async Task Accept(TcpListener listener, int port)
    {
        try
        {
            while (true)
                _ = Pass(await listener.AcceptSocketAsync().ConfigureAwait(false), port);
        }
        catch (Exception error) when (IsEnd(error))
        {
            // The listener was closed.
        }
    }

    private async Task Pass(Socket client, int port)
    {
        var server = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        client.NoDelay = true;
        lock (sockets)
            sockets.AddRange([client, server]);
        try
        {
            await server.ConnectAsync(IPAddress.Loopback, port).ConfigureAwait(false);
            await Task.WhenAll(Carry(client, server), Carry(server, client)).ConfigureAwait(false);
        }
        catch (Exception error) when (IsEnd(error))
        {
            // One end was reset, so close the other one as well.
        }
        lock (sockets)
            sockets.RemoveAll(socket => socket == client || socket == server);
        client.Close(0);
        server.Close(0);
    }

    /// <summary>Copies data between the sockets. Data that arrives during an interruption is delivered afterwards.</summary>
    private async Task Carry(Socket from, Socket to)
    {
        var piece = new byte[LargestPiece];
        try
        {
            while (await from.ReceiveAsync(piece).ConfigureAwait(false) is var count and > 0)
            {
                await mending.Task.ConfigureAwait(false);
                for (var sent = 0; sent < count;)
                    sent += await to.SendAsync(piece.AsMemory(sent, count - sent)).ConfigureAwait(false);
            }
            to.Shutdown(SocketShutdown.Send);
        }
        catch (Exception error) when (IsEnd(error))
        {
            from.Close(0);
            to.Close(0);
        }
    }

    /// <summary>Forwards datagrams. Each client gets its own socket for the answers.</summary>
    private async Task PassDatagrams(IPEndPoint server)
    {
        var ways = new Dictionary<EndPoint, Socket>();
        var piece = new byte[LargestPiece];
        try
        {
            while (true)
            {
                var received = await datagrams.ReceiveFromAsync(piece, new IPEndPoint(IPAddress.Any, 0)).ConfigureAwait(false);
                if (!ways.TryGetValue(received.RemoteEndPoint, out var way))
                {
                    way = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
                    ways[received.RemoteEndPoint] = way;
                    way.Connect(server);
                    _ = PassBack(way, received.RemoteEndPoint);
                }
                if (IsWhole)
                    way.Send(piece.AsSpan(0, received.ReceivedBytes));
            }
        }
        catch (Exception error) when (IsEnd(error))
        {
            ways.Values.ToList().ForEach(way => way.Dispose());
        }
    }

    private async Task PassBack(Socket way, EndPoint client)
    {
        var piece = new byte[LargestPiece];
        try
        {
            while (true)
            {
                var count = await way.ReceiveAsync(piece).ConfigureAwait(false);
                if (IsWhole)
                    datagrams.SendTo(piece.AsSpan(0, count), client);
            }
        }
        catch (Exception error) when (IsEnd(error))
        {
            // The client's socket or the whole proxy was closed.
        }
    }
}
