/*
 * Stands in for the servers that a client meets while logging in. LoginServers starts two
 * AnsweringServers and a SettingsServer that tells the client their ports, and its fields decide
 * what the answers contain. Each AnsweringServer accepts on a background thread and gives every
 * connection a thread of its own, where Serve cuts the bytes into messages and Handle passes them
 * to the answer function. Tests and server threads share the fields and the request lists.
 */
using System.Net;
using System.Net.Sockets;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client.Tests;

/// <summary>
/// An account server and game worlds over real sockets. A test changes what they answer: nothing, a refusal, or a closed
/// connection.
/// </summary>
internal sealed class LoginServers : IDisposable
{
    public readonly AnsweringServer Overseer;
    public readonly AnsweringServer Gameworld;
    public readonly SettingsServer Settings;

    /// <summary>
    /// Both statuses are read at each request, so a test can change them between two logins.
    /// </summary>
    public OSLoginStatus OverseerStatus = OSLoginStatus.REGISTER;
    public GWLoginStatus GameworldStatus = GWLoginStatus.REGISTRATION_SUCCESS;
    public readonly WizardLoginResponse Game = new()
    {
        status = WizardLoginResponse.LoginStatus.LoginSuccess,
        secret = 99,
        userInfo = new UserInfo { userId = 7, name = "Merlin" },
        tutorialsProgress = new TutorialsProgress { numCompletedBattles = 6 },
    };
    /// <summary>
    /// When set, these bytes are sent in place of the serialized Game, whatever they contain.
    /// </summary>
    public byte[]? GamePayload;
    /// <summary>
    /// Server threads add to the two lists while holding a lock on the list itself; a test that
    /// reads during traffic needs the same lock.
    /// </summary>
    public readonly List<OSLoginRequest> OverseerRequests = [];
    public readonly List<GWLoginRequest> GameworldRequests = [];

    /// <summary>
    /// The settings contain the account server's port, so that server is started first. The text in
    /// moreSettings follows a finished JSON member and must begin with a comma.
    /// </summary>
    public LoginServers(string moreSettings = "")
    {
        Overseer = new AnsweringServer(AnswerOverseer);
        Gameworld = new AnsweringServer(AnswerGameworld);
        Settings = new SettingsServer((200, $$"""
            { "Locations": { "OverseerAddress": "127.0.0.1", "OverseerPort": {{Overseer.Port}} }{{moreSettings}} }
            """));
        ServerAddresses.SettingsUrl = Settings.Url;
    }

    /// <summary>
    /// Created at the first read and then kept, so a test can add or replace worlds. Answers other
    /// than REGISTER use the first entry, so the list must not be empty for them.
    /// </summary>
    public List<GameworldInfo> Worlds => field ??= [World(Gameworld.Port)];

    public static GameworldInfo World(int port) => new() { id = port, address = "127.0.0.1", port = port };

    public void Dispose()
    {
        // The address is static and would otherwise still point to the stopped server in later
        // tests.
        ServerAddresses.SettingsUrl = "";
        Overseer.Dispose();
        Gameworld.Dispose();
        Settings.Dispose();
    }

    /// <summary>
    /// REGISTER offers the worlds to choose from; every other status names just the first one.
    /// </summary>
    private object? AnswerOverseer(int code, object? request)
    {
        lock (OverseerRequests)
            OverseerRequests.Add((OSLoginRequest)request!);
        var response = new OSLoginResponse { status = OverseerStatus };
        if (OverseerStatus == OSLoginStatus.REGISTER)
            response.availableGameworlds.AddRange(Worlds);
        else
            response.gameworld = Worlds[0];
        return response;
    }

    private object? AnswerGameworld(int code, object? request)
    {
        // Besides logins, only the question for the server's time is answered. For other codes
        // null is returned, which Handle treats as silence.
        if (request is not GWLoginRequest login)
            return code == HandlerCode.GET_SERVER_TIME ? new GetServerTimeResponse { serverTime = TimeUtils.ToEpochTimestamp(DateTime.UtcNow) } : null;
        lock (GameworldRequests)
            GameworldRequests.Add(login);
        var response = new GWLoginResponse
        {
            status = GameworldStatus, loginId = 1234, languageCode = "en_US", customPayload = GamePayload ?? new Serializer().Serialize(Game),
        };
        response.loginInfoList.Add(new SocialNetworkLoginInfo { snType = SocialNetworkType.VORHALE_LOGIN_ID, snId = "1234", validationData = "sesame"u8.ToArray() });
        return response;
    }
}

/// <summary>Answers every request as its function says; nothing means silence.</summary>
internal sealed class AnsweringServer : IDisposable
{
    /// <summary>
    /// Port 0 lets the system pick a free port, so several servers can run at once. The real number
    /// is known only after Start.
    /// </summary>
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly Func<int, object?, object?> answer;
    private readonly List<Socket> connections = [];

    public AnsweringServer(Func<int, object?, object?> answer)
    {
        this.answer = answer;
        listener.Start();
        Port = ((IPEndPoint)listener.LocalEndpoint).Port;
        new Thread(Accept) { IsBackground = true }.Start();
    }

    public int Port { get; }
    public int Accepted { get; private set; }

    /// <summary>The next requests are heard but not answered.</summary>
    public volatile bool IsSilent;

    /// <summary>Connections are closed at the next request.</summary>
    public volatile bool HangsUp;

    /// <summary>
    /// Closes the open connections but leaves the listener running, so a client can connect again.
    /// A thread waiting in Receive gets an exception, which ends its Serve.
    /// </summary>
    public void CutAll()
    {
        lock (connections)
        {
            foreach (var connection in connections)
                connection.Close();
            connections.Clear();
        }
    }

    public void Dispose()
    {
        // The listener stops before the connections are cut, which makes the waiting AcceptSocket
        // throw and so ends the accept loop.
        listener.Stop();
        CutAll();
    }

    private void Accept()
    {
        try
        {
            while (true)
            {
                var socket = listener.AcceptSocket();
                lock (connections)
                    connections.Add(socket);
                Accepted++;
                new Thread(() => Serve(socket)) { IsBackground = true }.Start();
            }
        }
        catch (Exception error) when (error is SocketException or InvalidOperationException)
        {
            // The test is over.
        }
    }

    private void Serve(Socket socket)
    {
        // TCP keeps no message borders: one Receive can bring half a message or several. Each
        // connection therefore has its own parser that keeps the rest, and the inner loop empties
        // it before more is read.
        var parser = new ProtocolParser();
        var buffer = new byte[8192];
        try
        {
            int count;
            while ((count = socket.Receive(buffer)) > 0)
            {
                parser.AppendBytes(buffer.AsSpan(0, count));
                while (parser.Unpack() is { } message)
                    Handle(socket, message);
            }
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            // The client has gone.
        }
    }

    /// <summary>
    /// The two switches act at different points. HangsUp closes the connection before the answer
    /// function runs, so the request isn't recorded; IsSilent only holds back the reply, so the
    /// request is.
    /// </summary>
    private void Handle(Socket socket, Message message)
    {
        if (HangsUp)
        {
            socket.Close();
            return;
        }
        var type = HandlerTypes.RequestFromHandlerCode(message.HandlerCode);
        object? response = answer(message.HandlerCode, type == null ? null : new Serializer().Deserialize(message.Payload!, type));
        // The reply repeats the request's transaction id and handler code, which tie it to that
        // request.
        if (!IsSilent && response != null)
            socket.Send(ScriptedPeer.Connection.Frame(MessageType.Response, message.TransactionId, message.HandlerCode, response));
    }
}
