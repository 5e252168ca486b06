/*
 * Runs the shared UdpSession against a UdpClient on the loopback address that plays the battle
 * server. The constructor logs in as user 5 with secret 77, connects and waits for the first ping.
 * Receive hands a test the datagram and the client's address, which it needs for its answers.
 * Session and login are singletons, so Dispose disconnects and clears them for the next test.
 */
using System.Linq;
using System.Net;
using System.Net.Sockets;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models.Tests;

public class UdpSessionTests : IDisposable
{
    private static readonly Serializer Codec = new();

    private readonly Stage stage = new();
    /// <summary>
    /// Port 0 lets the system pick a free port, which the constructor reads back for Connect.
    /// </summary>
    private readonly UdpClient server = new(new IPEndPoint(IPAddress.Loopback, 0));
    private readonly List<long> ticks = [];

    public UdpSessionTests()
    {
        LoginModel.Instance.UserId = 5;
        LoginModel.Instance.Secret = 77;
        UdpSession.Instance.SubscribeForBattleBroadcast((code, tick) =>
            ticks.Add(((TickFinishedBroadcast)tick!).broadcastTimestamp));
        UdpSession.Instance.Connect("127.0.0.1", ((IPEndPoint)server.Client.LocalEndPoint!).Port);
        // Waiting leaves the ping queued, so the first Receive of a test returns it.
        stage.Until(() => server.Available > 0, "a ping");
        UdpSession.Instance.ResetConnectionStats();
    }

    public void Dispose()
    {
        UdpSession.Instance.Disconnect();
        LoginModel.Instance.UserId = 0;
        LoginModel.Instance.Secret = 0;
        server.Dispose();
        stage.Dispose();
    }

    private (UdpMessage Message, IPEndPoint Client) Receive()
    {
        stage.Until(() => server.Available > 0, "a datagram");
        IPEndPoint? client = null;
        var datagram = server.Receive(ref client);
        return (new UdpMessage(datagram), client);
    }

    /// <summary>
    /// The number travels as broadcastTimestamp and ends up in ticks, which shows which datagrams
    /// were accepted.
    /// </summary>
    private static byte[] Tick(int number, long userId = 5, long secret = 77) => new UdpMessage(
        UdpMessages.BattleBroadcast, userId, secret, Codec.Serialize(new TickFinishedBroadcast { broadcastTimestamp = number }))
            .ToByteArray();

    [Fact]
    public void Datagrams_from_others_than_the_battles_server_are_dropped()
    {
        var (ping, client) = Receive();
        Assert.Equal((UdpMessages.UdpPing, 5L, 77L), (ping.messageCode, ping.userId, ping.secret));
        // Six unwanted datagrams follow, yet the count is expected to rise by five, so one of them
        // disappears uncounted.
        var dropped = UdpSession.Instance.DroppedDatagrams;
        using (var stranger = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0)))
            stranger.Send(Tick(1), client);
        server.Send(Tick(2, secret: 78), client);
        server.Send(Tick(3, userId: 6), client);
        server.Send(new byte[16], client);
        server.Send([], client);
        server.Send([.. Tick(4)[..17], 0xFF, 0xFF], client);
        // The valid tick goes last: an accepted predecessor would stand before the 5 in ticks.
        server.Send(Tick(5), client);
        stage.Until(() => ticks.Count > 0);
        Assert.Equal([5], ticks);
        Assert.Equal(dropped + 5, UdpSession.Instance.DroppedDatagrams);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Pongs_keep_the_connection_alive_and_silence_causes_a_reconnect()
    {
        for (var i = 0; i < 3; i++)
        {
            var (ping, client) = Receive();
            var pong = ping.ToByteArray();
            server.Send(pong, client);
            server.Send(pong, client);
            // When this arrives, no repeated pong is left that could interrupt the silence below.
            server.Send(Tick(i), client);
        }
        stage.Until(() => ticks.Count == 3);
        // Six pongs and three ticks were sent, but neither a repeated pong nor a tick is counted.
        Assert.Equal(3, UdpSession.Instance.ConnStats!.PacketsReceived);
        Assert.True(UdpSession.Instance.IsAlive);
        // This ping stays unanswered and tells the present port, to compare with the one after the
        // reconnect.
        var before = Receive().Client;
        stage.Step(1);
        Assert.False(UdpSession.Instance.IsAlive);
        stage.Until(() => UdpSession.Instance.ConnStats!.ConnectionLostCnt == 1);
        // The new connection uses another port.
        stage.Until(() => Receive().Client.Port != before.Port);

        // Dispose disconnects once more after this, so Disconnect must tolerate a second call.
        UdpSession.Instance.Disconnect();
        var sent = UdpSession.Instance.ConnStats!.PacketsSent;
        stage.Step(frames: 10);
        Assert.Equal(sent, UdpSession.Instance.ConnStats!.PacketsSent);
    }

    [Fact]
    public void Connection_statistics()
    {
        var stats = new ConnectionStats();
        foreach (long latency in new[] { 10, 30, 1000 })
            stats.OnPacketReceived(latency);
        for (var i = 0; i < 12; i++)
            stats.OnPacketSent();
        // Three of twelve packets came back, so 1 - 3/12 is lost.
        Assert.Equal(0.75, stats.PackageDrop);
        Assert.Equal(
            [1, 1, 0, 0, 0, 0, 0, 1], [.. Enumerable.Select(stats.LatencyStats, bucket => bucket.SampleSize)]);
        var pair = new ConnectionStats.MeanLatency(0);
        Assert.Equal((0, 0), (pair.Mean, pair.StdDev));
        pair.Add(10);
        pair.Add(30);
        // Both values lie 10 from the mean; the deviation divides by the count 2, as dividing by 1
        // would give 14.1.
        Assert.Equal((20, 10, 10, 30), (pair.Mean, pair.StdDev, pair.Min, pair.Max));
    }
}
