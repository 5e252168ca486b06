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
        Server = server;
        Name = name;
        Codec = codec;
        this.serverType = serverType;
        operations = Operation.Of(serverType);
        listener = new Listener(endPoint, new ConnectionLimiter(server.Options, Limits.Connections, Limits.LoginTimeout), Serve);
        sweeper = new Timer(_ => server.Guard("closing expired sessions", CloseAbsentSessions), null, 1000, 1000);
    }

    public GameServer Server { get; }
    public string Name { get; }
    public MessageCodec Codec { get; }
    public int Port => listener.Port;

    /// <param name="cause">The address whose clients have caused the line.</param>
    public void Log(string line, IPAddress cause) => Server.Log($"{Name}: {line}", cause);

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
            client.LogClientError($"unknown request code {message.HandlerCode}");
            return [];
        }
        Turn? turn = null;
        try
        {
            // Slow logins have their own queue, and only their content shows them. No decoded request is kept while it waits,
            // because its objects can take up much more memory than the message. Long requests wait there without being decoded.
            var isSlowLogin = client.Caller is { IsLoggedIn: false }
                && (message.Payload is { Length: > Limits.BytesOfUsualLogin } || operation.IsSlow(Decode()));
            turn = await TakeTurn(client, isSlowLogin).ConfigureAwait(false);
            if (turn == null)
                return NotExecuted(client, message);
            Server.OnExecuting(Name, message);
            if (serverType == ServerType.Gameworld)
                Server.World.FollowClock();
            var request = Decode();
            if (operation.WhenReady(request, client) is { IsCompleted: false } ready)
            {
                turn.Dispose();
                await ready.ConfigureAwait(false);
                turn = await TakeTurn(client, isSlowLogin).ConfigureAwait(false);
                if (turn == null)
                    return NotExecuted(client, message);
            }
            var answer = operation.IsSlow(request)
                ? await Server.Hashing.Run(() => operation.Answer(request, client)).ConfigureAwait(false)
                : operation.Answer(request, client);
            var serialized = answer == null ? [] : Codec.Serialize(answer);
            turn.Bytes = (message.Payload?.Length ?? 0) + serialized.Length;
            return operation.IsAnswered ? serialized : null;
        }
        catch (CodecException error)
        {
            client.LogClientError($"invalid request with code {message.HandlerCode}: {error.Message}");
            return [];
        }
        catch (Exception error)
        {
            Server.LogFailure($"{Name}: request with code {message.HandlerCode}", error, client.Address);
            return [];
        }
        finally
        {
            turn?.Dispose();
        }

        object Decode() => Codec.Deserialize(message.Payload ?? [], operation.RequestType);
    }

    private async Task<Turn?> TakeTurn(ClientSession client, bool isSlowLogin)
    {
        if (client.Caller is not { } caller)
            return Turn.Free;
        var turn = await caller.TakeTurn(isSlowLogin).ConfigureAwait(false);
        if (turn is { IsLate: true })
            NoteDelay(caller);
        return turn;
    }

    /// <summary>The client has left. It may repeat the request on a new connection.</summary>
    private static byte[]? NotExecuted(ClientSession client, Message message)
    {
        client.Forget(message.TransactionId);
        return null;
    }

    private async Task Serve(ClientConnection caller)
    {
        var connection = new Connection(caller, Server);
        ClientSession? session = null;
        connections[connection] = 0;
        caller.IsWaiting = false;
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
                if (ProtocolParser.UnpackMessageType(message.MessageType) == MessageType.Handshake)
                {
                    if (session != null)
                        throw new CodecException("A handshake comes first, and once.");
                    session = Resume(message, connection);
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
                if (wait <= TimeSpan.Zero)
                    return;
                NoteDelay(caller);
                await Task.Delay(wait).ConfigureAwait(false);
            }).ConfigureAwait(false);
        }
        catch (Exception error)
        {
            Log($"connection closed after an error: {error}", caller.AddressQuota.Address);
        }
        finally
        {
            connections.TryRemove(connection, out _);
            if (session?.Detach(connection) == true)
                session.End();
        }
    }

    private void NoteDelay(ClientConnection caller)
    {
        if (caller.AddressQuota.IsFirstDelay())
            Log($"rate limit exceeded by {caller.Address}, requests are delayed", caller.AddressQuota.Address);
    }

    /// <summary>Closes sessions whose client has been away for too long, and some if there are too many.</summary>
    private void CloseAbsentSessions()
    {
        var absences = lastingSessions.Select(entry => entry.Value.Absence).OfType<Absence>().ToList();
        var timeout = Environment.TickCount64 - Limits.SessionResumeTimeout.TotalMilliseconds;
        foreach (var absence in absences.Where(one => one.Since < timeout).Concat(Excess(absences, Limits.AbsentSessions)))
            absence.Session.CloseUnlessBack(absence);
    }

    /// <summary>
    /// Returns the sessions above the limit. The address with the most of them loses some: first those without a login, then the
    /// oldest.
    /// </summary>
    internal static IEnumerable<Absence> Excess(IReadOnlyCollection<Absence> absences, int limit) => absences.Count <= limit
        ? []
        : absences.OrderByDescending(absence => absence.Session.IsLoggedIn).ThenByDescending(absence => absence.Since)
            .GroupBy(absence => absence.Session.Address).SelectMany(ofAddress => ofAddress.Index())
            .OrderBy(absence => absence.Index).Skip(limit).Select(absence => absence.Item);

    /// <summary>
    /// Continues the session with the id in the handshake. If it is unknown, a new one is returned, which tells the client that
    /// the old one has ended.
    /// </summary>
    private ClientSession Resume(Message handshake, Connection connection)
    {
        if (handshake.Payload is { Length: > 0 } id && lastingSessions.TryGetValue(Encoding.ASCII.GetString(id), out var known)
            && known.Attach(connection, handshake))
        {
            return known;
        }
        var made = new ClientSession(this, connection.ClientConnection.AddressQuota.Address);
        var key = Convert.ToHexString(RandomNumberGenerator.GetBytes(16));
        made.Begin(Encoding.ASCII.GetBytes(key));
        lastingSessions[key] = made;
        made.WhenEnded(() => lastingSessions.TryRemove(key, out _));
        made.Attach(connection, handshake);
        return made;
    }
}
