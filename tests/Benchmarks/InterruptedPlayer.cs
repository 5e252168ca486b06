using System.Linq;
using Gloamcraft.Protocol;
using Gloamcraft.Server.Tests;

namespace Gloamcraft.Benchmarks;

/// <summary>A player whose connection breaks after the login, and who wants to continue the session later.</summary>
internal sealed class InterruptedPlayer
{
    private readonly string home;
    private readonly byte[] session;
    private int returns;

    public InterruptedPlayer(string name, string home)
    {
        this.home = home;
        using var client = Connect(null, out session);
        client.Login(TestClient.Guest(name));
    }

    /// <summary>Reconnects, and breaks the connection again. Returns whether the session has continued.</summary>
    public bool Returns()
    {
        using var client = Connect(session, out var resumed);
        // The server would take a known id for the repetition of an earlier request.
        var id = ++returns;
        client.Write(MessageType.Request, id, HandlerCode.GET_SERVER_TIME);
        return resumed.SequenceEqual(session) && client.WaitForAnswer<GetServerTimeResponse>(id) != null;
    }

    private TestClient Connect(byte[]? former, out byte[] resumed)
    {
        var client = new TestClient(ServerProcess.WorldPort, home: home);
        client.Write(MessageType.Handshake, 0, 0, former);
        resumed = client.Read()?.Payload ?? [];
        return client;
    }
}
