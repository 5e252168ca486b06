using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Threading;
using System.Threading.Tasks;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

/// <summary>Tests that a client which exceeds its limits has to wait, and that others don't.</summary>
public sealed class AddressQuotaTests : IDisposable
{
    private const string Elsewhere = "127.0.0.9";

    /// <summary>The clock of the rate limits stands still, so a slow machine does not allow more requests.</summary>
    private readonly TestWorld world = new(options => options with
    {
        RateLimitFactor = 1,
        PlayersOfAddress = 1,
        BattleTime = new SteppedTime(TestWorld.Beginning),
    });

    private readonly Socket unconnected = new(SocketType.Stream, ProtocolType.Tcp);

    public void Dispose()
    {
        unconnected.Dispose();
        world.Dispose();
    }

    private ClientConnection Client() =>
        new(unconnected, new AddressQuota(world.Server.Options, IPAddress.Loopback), _ => { });

    private static Socket Listen(out int port)
    {
        var listener = new Socket(SocketType.Stream, ProtocolType.Tcp);
        listener.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        listener.Listen();
        port = ((IPEndPoint)listener.LocalEndPoint!).Port;
        return listener;
    }

    [Fact]
    public void New_connection_replaces_the_oldest_without_login_and_players_stay_connected()
    {
        using var ann = new TestClient(world.Server.WorldPort, home: Elsewhere);
        Assert.Equal(GWLoginStatus.REGISTRATION_SUCCESS, ann.Login(TestClient.Guest("ann"))!.status);
        var strangers = Enumerable.Range(0, 30).Select(_ => new TestClient(world.Server.WorldPort, home: Elsewhere)).ToList();

        using var ben = new TestClient(world.Server.WorldPort, home: Elsewhere);
        Assert.Equal(GWLoginStatus.REGISTRATION_SUCCESS, ben.Login(TestClient.Guest("ben"))!.status);
        Assert.Null(strangers[0].Read());
        Assert.NotNull(ann.Ask<GetServerTimeResponse>(HandlerCode.GET_SERVER_TIME, new GetServerTimeRequest()));
        strangers.ForEach(stranger => stranger.Dispose());
    }

    [Fact]
    public void Connection_without_login_times_out_and_a_logged_in_one_stays_open()
    {
        using var listener = Listen(out var port);
        using TestClient player = new(port), stranger = new(port);
        var limiter = new ConnectionLimiter(new ServerOptions(), 10, TimeSpan.FromMilliseconds(-1));
        var known = limiter.TryAdmit(listener.Accept())!;
        known.NoteLogin();
        limiter.TryAdmit(listener.Accept())!.IsWaiting = false;

        limiter.DisconnectIdleAnonymous();

        Assert.Null(stranger.Read());
        known.Socket.Send(ProtocolParser.Pack((byte)MessageType.PING, 1, 1, null));
        Assert.NotNull(player.Read());
    }

    [Fact]
    public void When_a_port_is_full_a_connection_of_the_address_with_most_of_them_is_closed()
    {
        using var listener = Listen(out var port);
        var limiter = new ConnectionLimiter(new ServerOptions(), 5, TimeSpan.FromMinutes(10));
        using var download = new TestClient(port);
        var served = Admit();
        var crowd = Enumerable.Range(0, 10).Select(_ => new TestClient(port, home: Elsewhere)).ToList();
        crowd.ForEach(_ => Admit());

        Assert.Null(crowd[0].Read());
        served.Socket.Send(ProtocolParser.Pack((byte)MessageType.PING, 1, 1, null));
        Assert.NotNull(download.Read());
        crowd.ForEach(client => client.Dispose());

        ClientConnection Admit()
        {
            var connection = limiter.TryAdmit(listener.Accept())!;
            connection.IsWaiting = false;
            return connection;
        }
    }

    /// <param name="isSlow">What most connections do: wait for a slow login, wait for another request, or nothing.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    [InlineData(null)]
    public void Many_connections_of_one_kind_do_not_replace_others_of_their_address(bool? isSlow)
    {
        using var listener = Listen(out var port);
        var limiter = new ConnectionLimiter(new ServerOptions { PlayersOfAddress = 1 }, 1000, TimeSpan.FromMinutes(10));
        var clients = new List<TestClient>();
        var others = new bool?[] { true, false, null }.Where(kind => kind != isSlow).Select(Admit).ToList();
        for (var i = 0; i < 3 * Limits.ConnectionsOfPlayer; i++)
            Admit(isSlow);

        Assert.All(others, connection => Assert.False(connection.HasLeft));
        clients.ForEach(client => client.Dispose());

        ClientConnection Admit(bool? isSlow)
        {
            clients.Add(new TestClient(port));
            var connection = limiter.TryAdmit(listener.Accept())!;
            connection.IsWaiting = isSlow != null;
            if (isSlow is { } slow)
                _ = connection.TakeTurn(slow);
            return connection;
        }
    }

    [Fact]
    public void Exceeding_the_shared_byte_limit_closes_the_largest_connection_of_the_largest_address()
    {
        var closed = new System.Collections.Concurrent.ConcurrentQueue<string>();
        var limit = new SharedByteLimit(100);
        SharedByteLimit.Use Use(string address, string name, int bytes)
        {
            var use = limit.Register(IPAddress.Parse(address), () => closed.Enqueue(name));
            use.Add(bytes);
            return use;
        }

        var alone = Use("10.0.0.1", "alone", 40);
        Use("10.0.0.2", "small", 25);
        Use("10.0.0.2", "large", 30);
        alone.Add(10);

        Assert.True(SpinWait.SpinUntil(() => !closed.IsEmpty, Hang.Limit));
        Assert.Equal(["large"], closed);
    }

    [Theory]
    [InlineData(32, 25)]
    [InlineData(64, 51)]
    public void Address_can_fill_a_part_of_the_log_that_grows_with_its_expected_players(int players, int written)
    {
        var lines = new List<string>();
        var log = new RateLimitedLog(lines.Add, players);
        for (var line = 0; line < 60; line++)
            log.Write(new string('x', Limits.CharactersOfLogLine), IPAddress.Loopback);
        log.Write("another", IPAddress.Parse(Elsewhere));

        Assert.Equal([$"{60 - written} log lines dropped (rate limit)", "another"], lines.Skip(written));
    }

    [Fact]
    public void Client_with_many_requests_does_not_delay_others_of_its_address()
    {
        var queue = new FairQueue();
        ClientConnection busy = Client(), busyToo = Client(), quiet = Client();

        var first = queue.Enter(busy);
        var second = queue.Enter(busyToo);
        queue.Leave(busy, TimeSpan.FromSeconds(1));
        var third = queue.Enter(busy);
        queue.Leave(busyToo, TimeSpan.FromSeconds(2));
        var last = queue.Enter(busyToo);
        var fourth = queue.Enter(quiet);
        queue.Leave(busy, TimeSpan.FromSeconds(1));
        Assert.Equal([true, true, true, true, false],
            new[] { first, second, third, fourth, last }.Select(turn => turn.IsCompleted).ToList());
    }

    [Fact]
    public void Clients_that_reconnect_for_each_request_do_not_keep_others_of_their_address_waiting()
    {
        var queue = new FairQueue();
        ClientConnection player = Client(), served = Client();
        queue.Enter(player);
        queue.Leave(player, TimeSpan.FromSeconds(1));

        queue.Enter(served);
        var turn = queue.Enter(player);
        for (var i = 0; i < 10 && !turn.IsCompleted; i++)
        {
            var next = Client();
            queue.Enter(next);
            queue.Leave(served, TimeSpan.FromSeconds(1));
            served = next;
        }
        Assert.True(turn.IsCompleted);
    }

    [Fact]
    public async Task Pause_after_a_large_request_counts_as_time_of_its_client()
    {
        var client = Client();
        client.NoteLogin();

        using (var turn = await client.TakeTurn(isSlowLogin: false))
            turn!.Bytes = 100 << 20;

        Assert.InRange(client.Due, Limits.LongestPause.TotalSeconds, Hang.Limit / 1000);
    }

    [Fact]
    public void Flood_of_connections_does_not_delay_others_at_the_address_afterwards()
    {
        for (var i = 0; i < 3 * Limits.Requests.AtOnce; i++)
        {
            using var stranger = new TestClient(world.Server.WorldPort, home: Elsewhere);
            stranger.Write(MessageType.PING, 0, 0);
        }
        using var ann = new TestClient(world.Server.WorldPort, home: Elsewhere);
        Assert.Equal(GWLoginStatus.REGISTRATION_SUCCESS, ann.Login(TestClient.Guest("ann"))!.status);
    }

    [Fact]
    public void Client_that_floods_requests_is_slowed_down_and_others_are_answered_meanwhile()
    {
        const int flood = 3000;
        var executed = 0;
        world.Server.Executing += (_, _, id) => _ = id >= flood && Interlocked.Increment(ref executed) > 0;
        using var stranger = new TestClient(world.Server.WorldPort, home: Elsewhere);
        for (var i = 0; i < flood; i++)
            stranger.Write(MessageType.Request, flood + i, HandlerCode.GET_SERVER_TIME);
        var ann = world.Join("ann");
        Assert.True(SpinWait.SpinUntil(
            () => world.Log.Any(line => line.Contains($"rate limit exceeded by {Elsewhere}:")), Hang.Limit));
        ann.Ask<GetServerTimeResponse>(HandlerCode.GET_SERVER_TIME, new GetServerTimeRequest());
        Assert.InRange(executed, Limits.Requests.AtOnce, flood / 2);
    }

    [Theory]
    [InlineData("laptop", GWLoginStatus.LOGIN_SUCCESS)]
    [InlineData("tablet", GWLoginStatus.PREVIOUS_SESSION_ACTIVE)]
    [InlineData("", GWLoginStatus.PREVIOUS_SESSION_ACTIVE)]
    public void Login_reports_an_active_session_only_from_another_device(string device, GWLoginStatus expected)
    {
        using var before = new TestClient(world.Server.WorldPort);
        before.Login(TestClient.Guest("ann"), device: "laptop");
        using var after = new TestClient(world.Server.WorldPort);
        Assert.Equal(expected, after.Login(TestClient.Guest("ann"), device: device)!.status);
    }
}
