using System.Collections.Concurrent;
using System.Linq;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using System.Threading;
using System.Threading.Tasks;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Listens on one port and answers the requests of one of the servers.</summary>
internal sealed class FrameServer : IDisposable
{
    private readonly int serverType;
    private readonly Listener listener;
    private readonly Dictionary<int, Operation> operations;
    private readonly ConcurrentDictionary<string, ClientSession> lastingSessions = new();
    private readonly ConcurrentDictionary<Connection, byte> connections = new();
    private readonly Timer sweeper;
    private volatile bool isDisposed;

    public FrameServer(GameServer server, string name, int serverType, MessageCodec codec, IPEndPoint endPoint)
    {
        (Server, Name, Codec, this.serverType) = (server, name, codec, serverType);
        operations = Operation.Of(serverType);
        listener = new Listener(endPoint, new ConnectionLimiter(server.Options, Limits.Connections, Limits.LoginTimeout), Serve);
        sweeper = new Timer(_ => server.Guard("closing sessions", CloseAbsentSessions), null, 1000, 1000);
    }

    public GameServer Server { get; }
    public string Name { get; }
    public MessageCodec Codec { get; }
    public int Port => listener.Port;

    public void Log(string line) => Server.Log($"{Name}: {line}");

    public void Dispose()
    {
        isDisposed = true;
        listener.Dispose();
        foreach (var connection in connections.Keys)
            connection.Abort();
        sweeper.Dispose();
    }

    /// <summary>Executes a request and returns the serialised answer, or null if the client expects none.</summary>
    public async Task<byte[]?> Execute(ClientSession client, Message message)
    {
        if (!operations.TryGetValue(message.HandlerCode, out var operation))
        {
            client.Complain($"nobody answers the code {message.HandlerCode}");
            return [];
        }
        var turn = await TakeTurn(client).ConfigureAwait(false);
        try
        {
            Server.OnExecuting(Name, message);
            if (serverType == ServerType.Gameworld)
                Server.World.FollowClock();
            var request = Codec.Deserialize(message.Payload ?? [], operation.RequestType);
            if (operation.WhenReady(request, client) is { IsCompleted: false } ready)
            {
                turn?.Dispose();
                await ready.ConfigureAwait(false);
                turn = await TakeTurn(client).ConfigureAwait(false);
            }
            var answer = operation.IsSlow(request)
                ? await Server.Hashing.Run(() => operation.Answer(request, client)).ConfigureAwait(false)
                : operation.Answer(request, client);
            return !operation.IsAnswered ? null : answer == null ? [] : Codec.Serialize(answer);
        }
        catch (CodecException error)
        {
            client.Complain($"the code {message.HandlerCode} came with nonsense: {error.Message}");
            return [];
        }
        catch (Exception error)
        {
            Log($"the code {message.HandlerCode} failed: {error}");
            return [];
        }
        finally
        {
            turn?.Dispose();
        }
    }

    private static async Task<IDisposable?> TakeTurn(ClientSession client) =>
        client.Share is { } share ? await share.TakeTurn().ConfigureAwait(false) : null;

    private async Task Serve(ClientConnection caller)
    {
        var connection = new Connection(caller, Server);
        ClientSession? session = null;
        connections[connection] = 0;
        if (isDisposed)
            connection.Abort();
        try
        {
            if (Server.FaultInjector?.Next(Name, FaultInjector.Connecting) is { } fault && !fault.AllowsRequest(connection.Abort))
            {
                // The injected fault simulates a dead connection: it stays open, and everything that arrives is ignored.
                await connection.Run(static _ => Task.CompletedTask).ConfigureAwait(false);
                return;
            }
            await connection.Run(async message =>
            {
                if (session == null)
                    await caller.Share.TakeConnection().ConfigureAwait(false);
                if (ProtocolParser.UnpackMessageType(message.MessageType) == MessageType.Handshake)
                {
                    if (session != null)
                        throw new CodecException("A handshake comes first, and once.");
                    session = Resume(message, caller);
                    session.Attach(connection, message);
                    return;
                }
                if (session == null)
                {
                    session = new ClientSession(this, caller.AddressQuota.Address);
                    session.Attach(connection, null);
                }
                caller.IsWaiting = true;
                await session.Receive(message, connection).ConfigureAwait(false);
                caller.IsWaiting = false;
                var wait = connection.Charge(message);
                if (wait > TimeSpan.Zero)
                    await Delay(caller, wait).ConfigureAwait(false);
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
        }
    }

    private Task Delay(ClientConnection caller, TimeSpan wait)
    {
        if (caller.AddressQuota.IsFirstDelay())
            Log($"{caller.Address} asks for more than its share, and is served later");
        return Task.Delay(wait);
    }

    /// <summary>Closes sessions whose client has been away for too long, and some if there are too many.</summary>
    private void CloseAbsentSessions()
    {
        var absent = lastingSessions.Select(entry => entry.Value).Where(session => session.AbsentSince != null).ToList();
        var timeout = Environment.TickCount64 - Limits.SessionResumeTimeout.TotalMilliseconds;
        foreach (var session in absent.Where(one => one.AbsentSince < timeout).Concat(Excess(absent, Limits.AbsentSessions)))
            session.Close();
    }

    /// <summary>
    /// Returns the sessions above the limit. The address with the most of them loses some: first those without a login, then the
    /// oldest.
    /// </summary>
    internal static IEnumerable<ClientSession> Excess(IEnumerable<ClientSession> absent, int limit) => absent
        .OrderByDescending(session => (session.IsLoggedIn, session.AbsentSince))
        .GroupBy(session => session.Address).SelectMany(ofAddress => ofAddress.Index())
        .OrderBy(session => session.Index).Skip(limit).Select(session => session.Item);

    /// <summary>
    /// Returns the session with this id. If it is unknown, a new one is returned, which tells the client that the old one has
    /// ended.
    /// </summary>
    private ClientSession Resume(Message handshake, ClientConnection caller)
    {
        if (handshake.Payload is { Length: > 0 } id && lastingSessions.TryGetValue(Encoding.ASCII.GetString(id), out var known)
            && known.Id != null)
        {
            return known;
        }
        var made = new ClientSession(this, caller.AddressQuota.Address);
        var key = Convert.ToHexString(RandomNumberGenerator.GetBytes(16));
        made.Begin(Encoding.ASCII.GetBytes(key));
        lastingSessions[key] = made;
        made.WhenEnded(() => lastingSessions.TryRemove(key, out _));
        return made;
    }
}
