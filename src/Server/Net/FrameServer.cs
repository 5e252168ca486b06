using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using System.Threading.Tasks;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Listens at one port and answers the requests of one of the servers.</summary>
internal sealed class FrameServer : IDisposable
{
    private static readonly TimeSpan LongestAbsence = TimeSpan.FromMinutes(15);

    /// <summary>Sessions outlive their connections, so strangers could pile them up.</summary>
    private const int MostSessions = 50_000;

    private readonly int serverType;
    private readonly TcpListener listener;
    private readonly Dictionary<int, Operation> operations;
    private readonly ConcurrentDictionary<string, ClientSession> lastingSessions = new();
    private readonly ConcurrentDictionary<Connection, byte> connections = new();
    private volatile bool isDisposed;

    public FrameServer(GameServer server, string name, int serverType, MessageCodec codec, IPEndPoint endPoint)
    {
        (Server, Name, Codec, this.serverType) = (server, name, codec, serverType);
        operations = Operation.Of(serverType);
        listener = new TcpListener(endPoint);
        listener.Start(1024);
        Port = ((IPEndPoint)listener.LocalEndpoint).Port;
        _ = Accept();
    }

    public GameServer Server { get; }
    public string Name { get; }
    public MessageCodec Codec { get; }
    public int Port { get; }
    public int ConnectionCount => connections.Count;

    public void Log(string line) => Server.Log($"{Name}: {line}");

    public void Dispose()
    {
        isDisposed = true;
        listener.Stop();
        foreach (var connection in connections.Keys)
            connection.Abort();
    }

    /// <summary>The answer's bytes; none when the client expects no answer.</summary>
    public async Task<byte[]?> Execute(ClientSession client, Message message)
    {
        if (!operations.TryGetValue(message.HandlerCode, out var operation))
        {
            Log($"nobody answers the code {message.HandlerCode}");
            return [];
        }
        try
        {
            Server.OnExecuting(Name, message);
            if (serverType == ServerType.Gameworld)
                Server.World.FollowClock();
            object request = Codec.Deserialize(message.Payload ?? [], operation.RequestType);
            object? answer = operation.IsSlow(request)
                ? await Server.SlowWork.Run(() => operation.Answer(request, client)).ConfigureAwait(false)
                : operation.Answer(request, client);
            return !operation.IsAnswered ? null : answer == null ? [] : Codec.Serialize(answer);
        }
        catch (Exception error)
        {
            Log($"the code {message.HandlerCode} failed: {error}");
            return [];
        }
    }

    private async Task Accept()
    {
        while (!isDisposed)
        {
            try
            {
                var socket = await listener.AcceptSocketAsync().ConfigureAwait(false);
                socket.NoDelay = true;
                socket.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.KeepAlive, true);
                // Not on this thread: a busy connection would keep all new ones waiting.
                _ = Task.Run(() => Serve(new Connection(socket)));
            }
            catch (Exception error) when (error is SocketException or ObjectDisposedException or InvalidOperationException)
            {
                if (!isDisposed)
                    await Task.Delay(10).ConfigureAwait(false);
            }
        }
    }

    private async Task Serve(Connection connection)
    {
        ClientSession? session = null;
        connections[connection] = 0;
        try
        {
            if (Server.Mishaps?.Next(Name, Mishaps.Connecting) is { } mishap && !mishap.LetsIn(connection.Abort))
            {
                // A line that is open but dead: whatever comes is lost.
                await connection.Run(static _ => Task.CompletedTask).ConfigureAwait(false);
                return;
            }
            await connection.Run(message =>
            {
                if (ProtocolParser.UnpackMessageType(message.MessageType) == MessageType.Handshake)
                {
                    if (session != null)
                        throw new CodecException("A handshake comes first, and once.");
                    session = Resume(message);
                    session.Attach(connection, message);
                    return Task.CompletedTask;
                }
                if (session == null)
                {
                    session = new ClientSession(this);
                    session.Attach(connection, null);
                }
                return session.Receive(message);
            }).ConfigureAwait(false);
        }
        catch (Exception error)
        {
            Log($"a connection ended with an error: {error}");
        }
        finally
        {
            connections.TryRemove(connection, out _);
            if (session?.Detach(connection) == true)
                session.End();
            else if (session != null && !isDisposed)
                _ = session.WaitForReturn(LongestAbsence);
        }
    }

    /// <summary>An id that is not known here gets a new session, by which the client learns that the old one is over.</summary>
    private ClientSession Resume(Message handshake)
    {
        if (handshake.Payload is { Length: > 0 } id && lastingSessions.TryGetValue(Encoding.ASCII.GetString(id), out var known) && known.Id != null)
            return known;
        if (lastingSessions.Count >= MostSessions)
            throw new CodecException("There are too many sessions.");
        var made = new ClientSession(this);
        string key = Convert.ToHexString(RandomNumberGenerator.GetBytes(16));
        made.Begin(Encoding.ASCII.GetBytes(key));
        lastingSessions[key] = made;
        made.WhenEnded(() => lastingSessions.TryRemove(key, out _));
        return made;
    }
}
