using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Threading;
using System.Threading.Tasks;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

/// <summary>Tests that a single client cannot use up the server's time or memory.</summary>
public sealed class OverloadTests : IDisposable
{
    private const int LargeAnswer = 800_000;

    private static readonly Serializer codec = new();

    private readonly TestWorld world = new();

    public void Dispose() => world.Dispose();

    private TestClient ConnectWithSession(ref byte[]? id)
    {
        var client = new TestClient(world.Server.WorldPort);
        client.Write(MessageType.Handshake, 0, 0, id);
        id = client.Read()!.Payload!;
        return client;
    }

    private static bool Eventually(Func<bool> condition) => SpinWait.SpinUntil(condition, Hang.Limit);

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void New_login_ends_the_players_disconnected_session(bool isForced)
    {
        byte[]? id = null;
        long player;
        using (var first = ConnectWithSession(ref id))
            player = first.Login(TestClient.Guest("ann"))!.loginId;
        Assert.True(Eventually(() => !world.Server.World.IsOnline(player)));
        using var second = new TestClient(world.Server.WorldPort);
        Assert.Equal(GWLoginStatus.LOGIN_SUCCESS, second.Login(TestClient.Guest("ann"), isForced)!.status);

        var resumed = id;
        using var ghost = ConnectWithSession(ref resumed);
        Assert.NotEqual(id, resumed);
        Assert.Equal(SimpleStatus.Failed,
            ghost.Ask<SimpleResponse>(MessageCodeZL.CHANGE_AVATAR, new ChangeAvatarRequest { avatarId = 2 })!.status);
    }

    [Fact]
    public void Sessions_before_the_last_login_are_removed_from_memory()
    {
        var (first, session) = LogIn();
        var (second, _) = LogIn();
        LogIn();
        first.Dispose();
        second.Dispose();
        Assert.True(Eventually(() =>
        {
            GC.Collect();
            return !session.IsAlive;
        }));

        (TestPlayer Player, WeakReference Session) LogIn()
        {
            var ann = world.Join("ann");
            return (ann, new WeakReference(world.Server.World.PresenceOf(ann.Id)!.Session));
        }
    }

    [Fact]
    public void Address_with_the_most_disconnected_sessions_loses_those_without_a_login_first()
    {
        Absence Disconnected(string address, bool isLoggedIn)
        {
            var session = new ClientSession(null!, IPAddress.Parse(address));
            if (isLoggedIn)
                session.NoteLogin();
            session.Detach(null!);
            return session.Absence!;
        }

        Absence[] absences =
        [
            Disconnected("10.0.0.1", false), Disconnected("10.0.0.2", true), Disconnected("10.0.0.2", false),
            Disconnected("10.0.0.2", true),
        ];
        Assert.Equal([absences[2]], FrameServer.Excess(absences, 3));
    }

    [Fact]
    public void Slow_requests_do_not_delay_a_new_login()
    {
        using var release = new ManualResetEventSlim();
        world.Server.Executing += (_, _, transactionId) => _ = transactionId == 77 && release.Wait(2 * Hang.Limit);
        var busy = new[] { "127.0.0.2", "127.0.0.3" }.Select(home => new TestClient(world.Server.WorldPort, home: home)).ToList();
        busy.ForEach(client => client.Write(MessageType.Request, 77, HandlerCode.GET_SERVER_TIME));
        world.Join("ann");
        release.Set();
        busy.ForEach(client => client.Dispose());
    }

    [Fact]
    public async Task Password_hashing_does_not_hold_the_world_lock()
    {
        world.Join("ann");
        var slow = TestClient.Guest("ann", "wrong");
        var guessers = Enumerable.Range(0, 24).Select(_ => new TestClient(world.Server.WorldPort)).ToList();
        var guesses = Task.WhenAll(
            guessers.Select(client => Task.Factory.StartNew(() => client.Login(slow)!.status, TaskCreationOptions.LongRunning)));
        int free = 0, taken = 0;
        for (; !guesses.IsCompleted; Thread.Sleep(1))
        {
            if (!Monitor.TryEnter(world.Server.Database.Gate))
            {
                taken++;
            }
            else
            {
                Monitor.Exit(world.Server.Database.Gate);
                free++;
            }
        }
        Assert.All(await guesses, status => Assert.Equal(GWLoginStatus.LOGIN_FAILED, status));
        Assert.True(free >= taken, $"free {free} times, taken {taken} times");
        guessers.ForEach(client => client.Dispose());
    }

    [Fact]
    public async Task Waiting_password_logins_do_not_delay_others_from_the_same_address()
    {
        TestClient Connect() => new(world.Server.WorldPort);
        using TestClient first = Connect(), guesser = Connect(), second = Connect();
        var device = first.Login(TestClient.Guest("ann"))!.loginInfoList.First(
            identity => identity.snType == SocialNetworkType.VORHALE_LOGIN_ID);
        using var release = new ManualResetEventSlim();
        var hashing = Enumerable.Range(0, Environment.ProcessorCount)
            .Select(_ => world.Server.Hashing.Run(() => release.Wait(2 * Hang.Limit))).ToList();
        var hasGuessed = new TaskCompletionSource();
        world.Server.Executing += (_, _, _) => hasGuessed.TrySetResult();

        var guess = Task.Run(() => guesser.Login(TestClient.Guest("ann", "wrong")));
        await hasGuessed.Task;
        Assert.Equal(GWLoginStatus.LOGIN_SUCCESS, second.Login(device, true)!.status);

        release.Set();
        await Task.WhenAll(hashing);
        Assert.Equal(GWLoginStatus.LOGIN_FAILED, (await guess)!.status);
    }

    /// <summary>If many were decoded at the same time, clients of all addresses would wait.</summary>
    [Fact]
    public void Long_requests_before_the_login_are_decoded_in_their_turn()
    {
        var hadTurn = false;
        world.Server.Executing += (_, _, _) => hadTurn = true;
        using var stranger = new TestClient(world.Server.WorldPort);
        var invalid = new byte[Limits.BytesOfUsualLogin + 1];
        stranger.Write(MessageType.Request, 0, HandlerCode.GET_USER_IDS, invalid);
        Assert.NotNull(stranger.Read());
        Assert.True(hadTurn);
    }

    [Fact]
    public void Connections_with_large_incomplete_requests_are_closed_while_players_are_served()
    {
        var half = ProtocolParser.Pack((byte)MessageType.Request, 1, 1, new byte[250_000])[..240_000];
        var strangers = Enumerable.Range(0, 100).Select(_ => new Socket(SocketType.Stream, ProtocolType.Tcp)).ToList();
        foreach (var stranger in strangers)
        {
            stranger.Connect(IPAddress.Loopback, world.Server.WorldPort);
            stranger.Send(half, SocketFlags.None, out _);
        }
        Assert.True(Eventually(() => strangers.Count(stranger => stranger.Poll(0, SelectMode.SelectRead)) > 60));
        world.Join("ann");
        strangers.ForEach(stranger => stranger.Dispose());
    }

    [Fact]
    public void Requests_of_a_client_that_reads_no_answers_wait_until_it_does()
    {
        const int requests = 400;
        var ann = world.Join("ann");
        var question = new GetUserInfoRequest();
        question.userIds.Add(ann.Id);
        ann.Change(player => player.Info.clanName = new string('x', 200_000));
        var executed = 0;
        world.Server.Executing += (_, _, _) => Interlocked.Increment(ref executed);
        for (var i = 0; i < requests; i++)
            ann.Client.Write(MessageType.Request, 1000 + i, MessageCodeZL.GET_USER_INFO, codec.Serialize(question));
        for (var answers = 0; answers < requests;)
        {
            // All answers together have ninety megabytes. The socket buffers hold only a few, so the server must wait for the
            // client.
            Assert.InRange(executed - answers, 0, requests / 4);
            if (ann.Client.Read()!.MessageType == (byte)MessageType.Response && ++answers == 1)
                Thread.Sleep(300);
        }
    }

    [Fact]
    public void Unread_answers_of_one_address_do_not_disconnect_other_players()
    {
        var question = AskForLargeAnswer(world.Join("ann"));
        var strangers = Enumerable.Range(0, 60).Select(number =>
        {
            var stranger = new TestClient(world.Server.WorldPort, home: "127.0.0.9", readsLittle: true);
            stranger.Login(TestClient.Guest($"stranger{number}"));
            // The first answers fit into the buffers of the sockets.
            stranger.WriteBytes([.. Enumerable.Range(100, 8).SelectMany(id => ProtocolParser.Pack(
                (byte)MessageType.Request, id, MessageCodeZL.GET_USER_INFO, codec.Serialize(question)))]);
            return stranger;
        }).ToList();

        Assert.Single(world.Join("ben").Ask<GetUserInfoResponse>(MessageCodeZL.GET_USER_INFO, question).userInfo);
        Assert.Contains(strangers, stranger => stranger.WaitForAnswer<GetUserInfoResponse>(107) == null);
        strangers.ForEach(stranger => stranger.Dispose());
    }

    [Fact]
    public void Answers_that_are_stored_for_disconnected_clients_use_limited_memory()
    {
        const int clients = 60, bytesBetweenSizes = 2000;
        var ann = world.Join("ann");
        var sessions = Enumerable.Range(0, clients).Select(number =>
        {
            // The server closes the session with the largest answers, which must not be the connected one.
            var question = AskForLargeAnswer(ann, LargeAnswer + (clients - number) * bytesBetweenSizes);
            byte[]? id = null;
            using var client = ConnectWithSession(ref id);
            client.Login(TestClient.Guest($"guest{number}"));
            Assert.Single(client.Ask<GetUserInfoResponse>(MessageCodeZL.GET_USER_INFO, question)!.userInfo);
            return id;
        }).ToList();

        var kept = sessions.Count(id =>
        {
            var resumed = id;
            ConnectWithSession(ref resumed).Dispose();
            return id!.SequenceEqual(resumed!);
        });
        Assert.InRange(kept, 10, (int)(Limits.BytesKept / LargeAnswer));
    }

    /// <summary>Returns a request whose answer has this size in bytes.</summary>
    private static GetUserInfoRequest AskForLargeAnswer(TestPlayer about, int size = LargeAnswer)
    {
        about.Change(player => player.Info.clanName = new string('x', size));
        var question = new GetUserInfoRequest();
        question.userIds.Add(about.Id);
        return question;
    }

    [Fact]
    public void Unknown_fields_of_actions_are_removed_and_excess_actions_are_dropped()
    {
        world.Restart(options => options with { BattleTickMillis = 40 });
        using var ann = new TestBattler(world.Server, "ann", false);
        using var ben = new TestBattler(world.Server, "ben", false);
        ann.Meet(ben);
        for (var id = 1; id <= 120; id++)
        {
            SendLargeAction(ann, id);
            ben.Follow();
        }
        var relayed = ben.Ticks.SelectMany(tick => tick.immediateActions).ToList();
        Assert.InRange(relayed.Count, 1, 70);
        Assert.All(relayed, play => Assert.Null(play.GetExtensionObject(false) ?? play.location!.GetExtensionObject(false)));
    }

    [Fact]
    public void Client_that_reads_no_ticks_for_a_while_stays_connected()
    {
        // With the system's clock, the battle would end by itself while a busy machine still sends the actions.
        var time = new SteppedTime(TestWorld.Beginning);
        world.Restart(options => options with { BattleTime = time });
        using var ann = new TestBattler(world.Server, "ann", false);
        using var ben = new TestBattler(world.Server, "ben", false);
        ann.Meet(ben);
        var battle = world.Server.Battles.Running.Single();
        Assert.True(Eventually(() => battle.Players.All(player => player.IsReady)));
        // The server repeats ticks that ben does not confirm, in pieces of thirty kilobytes. Together they are much larger than
        // the socket buffers.
        for (var id = 1; id <= 800; id++)
        {
            NextTick();
            SendLargeAction(ann, id);
        }
        while (ben.Ticks.Count < 800)
        {
            NextTick();
            ben.Follow();
        }

        void NextTick() => time.Advance(TimeSpan.FromMilliseconds(OnlineBattle.TickSize));
    }

    /// <summary>
    /// Plays a card with the largest message that the server accepts, including a thousand bytes in the unknown field 99.
    /// </summary>
    private static void SendLargeAction(TestBattler battler, int id)
    {
        byte[] undeclared = [0x9A, 0x06, 0xE8, 0x07, .. new byte[1000]];
        var play = codec.Deserialize<RemoteAction>(undeclared);
        play.owner = battler.Side;
        play.actionId = id;
        play.location = codec.Deserialize<Location>(undeclared);
        play.initialTargets.AddRange(Enumerable.Repeat(-1L, 400));
        battler.Unconfirmed.Clear();
        battler.Unconfirmed.Add(play);
        battler.Follow();
    }

    [Fact]
    public void Web_server_listens_only_at_its_address_and_accepts_any_host_name()
    {
        world.Restart(options => options with { PublicAddress = "games.example" });
        var port = new Uri(world.Server.SettingsUrl).Port;
        Assert.Throws<SocketException>(() => new TcpClient("127.0.0.2", port));
        using var caller = new TcpClient("127.0.0.1", port);
        caller.GetStream().Write("GET /settings HTTP/1.1\r\nHost: games.example\r\n\r\n"u8);
        Assert.Contains("\"OverseerAddress\":\"games.example\"", new System.IO.StreamReader(caller.GetStream()).ReadToEnd());
    }
}
