using System.Linq;
using System.Threading;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

/// <summary>Tests that injected faults happen once, and that no request is executed twice because of them.</summary>
public sealed class FaultInjectorTests : IDisposable
{
    private const int Code = HandlerCode.GET_SERVER_TIME;

    private readonly FaultInjector faults = new();
    private readonly List<int> executed = [];
    private readonly List<string> log = [];
    private readonly GameServer server;

    public FaultInjectorTests()
    {
        server = GameServer.Start(new ServerOptions { Mechanics = new NoMechanics(), FaultInjector = faults, Log = log.Add });
        server.Executing += (_, code, transactionId) =>
        {
            lock (executed)
                executed.Add(transactionId);
        };
    }

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData(FaultKind.Lose, "7 pong", "8")]
    [InlineData(FaultKind.LoseAnswer, "7 pong", "7 8")]
    [InlineData(FaultKind.Cut, "end", "8")]
    [InlineData(FaultKind.CutAfter, "end", "7 8")]
    [InlineData(FaultKind.Delay, "7 time", "7 8")]
    [InlineData(FaultKind.Repeat, "7 time, 7 time", "7 8")]
    [InlineData(FaultKind.Refuse, "7 refusal", "8")]
    public void Injected_fault_affects_one_request_and_the_next_is_answered(FaultKind kind, string expected, string executions)
    {
        faults.Plan("world", Code, kind);
        using var client = new TestClient(server.WorldPort);
        client.Write(MessageType.Request, 7, Code);
        client.Write(MessageType.PING, 7, 0);
        var seen = new List<string>();
        while (seen.Count < expected.Split(',').Length)
        {
            var frame = client.Read();
            seen.Add(frame == null ? "end"
                : frame.MessageType == (byte)MessageType.PING ? $"{frame.TransactionId} pong"
                : $"{frame.TransactionId} {(frame.Payload!.Length > 0 ? "time" : "refusal")}");
        }
        Assert.Equal(expected, string.Join(", ", seen));
        using var next = new TestClient(server.WorldPort);
        next.Write(MessageType.Request, 8, Code);
        Assert.Equal(8, next.Read()!.TransactionId);
        Assert.Equal(executions, string.Join(' ', executed));
        Assert.Equal(
            [new("world", FaultInjector.Connecting), new("world", Code), new("world", FaultInjector.Connecting),
                new ServerStep("world", Code)], faults.Steps);
    }

    [Fact]
    public void Offer_due_while_the_connection_is_lost_is_pushed_after_the_reconnect()
    {
        using var world = new TestWorld();
        byte[] id;
        long player;
        using (var first = new TestClient(world.Server.WorldPort))
        {
            first.Write(MessageType.Handshake, 0, 0);
            id = first.Read()!.Payload!;
            player = TestClient.StateIn(first.Login(TestClient.Guest("ann"))).userInfo!.userId;
        }
        Assert.True(SpinWait.SpinUntil(() => !world.Server.World.IsOnline(player), Hang.Limit));
        world.Server.World.Transact(transaction =>
        {
            var ann = transaction.Find(player)!;
            ann.Info.arenaLevel++;
            world.Server.Features.CatchUp(ann);
        });

        using var again = new TestClient(world.Server.WorldPort);
        again.Write(MessageType.Handshake, 1, 0, id);
        again.Write(MessageType.Request, 1, Code);
        var offers = 0;
        while (again.Read() is { } frame && frame.MessageType != (byte)MessageType.Response)
            offers += frame.HandlerCode == Handlers.PaymentOfferBroadcast.Code ? 1 : 0;
        // One push came with the login, and one with this request.
        Assert.Equal(2, offers);
    }

    [Fact]
    public void Resumed_session_gets_the_answers_and_pushes_that_it_missed()
    {
        byte[] id;
        using (var first = new TestClient(server.WorldPort))
        {
            first.Write(MessageType.Handshake, 0, 0);
            id = first.Read()!.Payload!;
            Assert.NotEmpty(id);
            faults.Plan("world", HandlerCode.GAMEWORLD_LOGIN_OR_REGISTER, FaultKind.CutAfter);
            var login = new GWLoginRequest { loginInfo = TestClient.Guest("cut") };
            first.Write(MessageType.Request, 1, HandlerCode.GAMEWORLD_LOGIN_OR_REGISTER, new Serializer().Serialize(login));
            Assert.Null(first.Read());
        }
        for (var attempt = 0; attempt < 2; attempt++)
        {
            using var again = new TestClient(server.WorldPort);
            again.Write(MessageType.Handshake, 2, 0, id);
            Assert.Equal(id, again.Read()!.Payload);
            // The client never confirmed the pushes that follow a login.
            int[] pushes = [MessageCodeZL.WALLET_BROADCAST, Handlers.PaymentOfferBroadcast.Code, HandlerCode.MAILS_BROADCAST];
            Assert.Equal(pushes, pushes.Select(_ => again.Read()!.HandlerCode).ToArray());
            again.Write(MessageType.Request, 1, HandlerCode.GAMEWORLD_LOGIN_OR_REGISTER, [0xFF]);
            // Pushes may arrive twice, because the server repeats those that were sent with the lost answer. Others are caused by
            // timers.
            var answer = again.Read()!;
            while (answer.MessageType == (byte)MessageType.Broadcast)
                answer = again.Read()!;
            Assert.Equal(
                (1, GWLoginStatus.REGISTRATION_SUCCESS),
                (answer.TransactionId, new Serializer().Deserialize<GWLoginResponse>(answer.Payload).status));
        }
        Assert.Equal([1], executed);

        using var stranger = new TestClient(server.WorldPort);
        stranger.Write(MessageType.Handshake, 0, 0, [.. id.Select(one => (byte)(one ^ 1))]);
        Assert.NotEqual(id, stranger.Read()!.Payload);
        stranger.Write(MessageType.Request, 1, 31000);
        Assert.Empty(stranger.Read()!.Payload!);
        Assert.Contains("world: 127.0.0.1: unknown request code 31000", log);
    }

    [Fact]
    public void Repeating_a_request_whose_answer_is_no_longer_stored_ends_the_session()
    {
        byte[] id;
        using (var first = new TestClient(server.WorldPort))
        {
            first.Write(MessageType.Handshake, 0, 0);
            id = first.Read()!.Payload!;
            for (var request = 1; request <= Limits.RememberedRequests + 1; request++)
            {
                first.Write(MessageType.Request, request, Code);
                Assert.Equal(request, first.Read()!.TransactionId);
            }
        }
        using var again = new TestClient(server.WorldPort);
        again.Write(MessageType.Handshake, 0, 0, id);
        Assert.Equal(id, again.Read()!.Payload);
        again.Write(MessageType.Request, 2, Code);
        Assert.Equal(2, again.Read()!.TransactionId);
        again.Write(MessageType.Request, 1, Code);
        Assert.Null(again.Read());
        Assert.Single(executed, 1);

        using var anew = new TestClient(server.WorldPort);
        anew.Write(MessageType.Handshake, 0, 0, id);
        Assert.NotEqual(id, anew.Read()!.Payload);
    }

    [Fact]
    public void Answer_that_was_delayed_during_a_reconnect_does_not_overtake_earlier_ones()
    {
        faults.Plan(new("world", Code), new Fault(FaultKind.Delay) { Time = TimeSpan.FromSeconds(2) });
        using var first = new TestClient(server.WorldPort);
        first.Write(MessageType.Handshake, 0, 0);
        var id = first.Read()!.Payload!;
        first.Write(MessageType.Request, 7, Code);
        Assert.True(SpinWait.SpinUntil(() => faults.Steps.Contains(new("world", Code)), Hang.Limit));

        using var again = new TestClient(server.WorldPort);
        again.Write(MessageType.Handshake, 0, 0, id);
        Assert.Equal(id, again.Read()!.Payload);
        again.Write(MessageType.Request, 6, Code);
        again.Write(MessageType.Request, 7, Code);

        Assert.Equal([6, 7], new[] { again.Read()!.TransactionId, again.Read()!.TransactionId });
    }
}
