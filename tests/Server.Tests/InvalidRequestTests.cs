using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

/// <summary>Tests that the server survives any data from unknown clients.</summary>
public sealed class InvalidRequestTests : IDisposable
{
    private readonly List<string> log = [];
    private readonly GameServer server;

    public InvalidRequestTests() =>
        server = GameServer.Start(new ServerOptions { Mechanics = new NoMechanics(), Log = Note, RateLimitFactor = 1000 });

    public void Dispose() => server.Dispose();

    private void Note(string line)
    {
        lock (log)
            log.Add(line);
    }

    private (int Type, int Port)[] Servers =>
    [
        (ServerType.Overseer, server.AccountPort), (ServerType.Gameworld, server.WorldPort),
        (ServerTypeZL.WizardBattleServer, server.BattlePort),
        (ServerType.Chat, server.ChatPort), (ServerType.VorhaleAnalytics, server.AnalyticsPort),
    ];

    /// <summary>
    /// Returns an empty message, random bytes, and messages with a single field, which is empty or has the largest number.
    /// </summary>
    private static List<byte[]> Payloads()
    {
        var noise = new byte[300];
        new Random(7).NextBytes(noise);
        var fields = Enumerable.Range(1, 15).ToList();
        return
        [
            [], noise[..3], noise, .. fields.Select(field => new[] { (byte)(field << 3 | 2), (byte)0 }),
            .. fields.Select(field => (byte[])[(byte)(field << 3), .. Enumerable.Repeat((byte)255, 9), 1]),
        ];
    }

    private static TestClient Join(int type, int port)
    {
        var client = new TestClient(port);
        if (type == ServerType.Gameworld)
            client.Login(TestClient.Guest("player"), true);
        return client;
    }

    [Fact]
    public void Every_request_with_invalid_content_is_answered_or_refused()
    {
        var id = 1000;
        foreach (var (type, port) in Servers)
        {
            var client = Join(type, port);
            foreach (var code in Operation.Of(type).Keys)
            {
                foreach (var payload in Payloads())
                {
                    // Send both messages at once, because the first may end the connection.
                    client.WriteBytes([
                        .. ProtocolParser.Pack((byte)MessageType.Request, id++, code, payload),
                        .. ProtocolParser.Pack((byte)MessageType.PING, id++, 0, null),
                    ]);
                    Message? answer;
                    do
                        answer = client.Read();
                    while (answer != null && answer.MessageType != (byte)MessageType.PING);
                    if (answer != null)
                        continue;
                    client.Dispose();
                    client = Join(type, port);
                }
            }
            client.Dispose();
        }
        // The codec rejects invalid messages. No other error may occur.
        Assert.DoesNotContain(log, line => line.Contains("failed") || line.Contains("   at "));
    }

    [Theory]
    [InlineData("FFFFFFFF 00")]
    [InlineData("00000001 00")]
    [InlineData("00000007 03 00000000 0000 00000007 03 00000000 0000")]
    [InlineData("474554202F20485454502F312E310D0A")]
    public void Client_with_another_protocol_is_disconnected_and_others_are_served(string bytes)
    {
        foreach (var (_, port) in Servers)
        {
            using var stranger = new TestClient(port);
            stranger.WriteBytes(Convert.FromHexString(bytes.Replace(" ", "")));
            stranger.EndWriting();
            while (stranger.Read() is { } answer)
                Assert.NotEqual((byte)MessageType.Response, answer.MessageType);
            using var player = new TestClient(port);
            player.Write(MessageType.PING, 1, 0);
            Assert.Equal(1, player.Read()!.TransactionId);
        }
    }
}
