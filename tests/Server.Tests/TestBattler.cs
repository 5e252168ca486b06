using System.Net;
using System.Net.Sockets;
using System.Threading;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

/// <summary>A client at the game world and in a battle that processes ticks like a real one.</summary>
internal sealed class TestBattler : IDisposable
{
    private static readonly Serializer codec = new();

    private readonly int battlePort;
    private readonly int datagramPort;
    private readonly string home;
    private readonly TestClient world;
    private readonly WizardLoginResponse state;
    private readonly UdpClient? datagrams;
    private readonly Timer? pinger;
    private BattleServerTicket? ticket;
    private TestClient? battle;
    private int? entry;

    public TestBattler(GameServer server, string name, bool useDatagrams)
        : this(server.WorldPort, server.BattlePort, server.DatagramPort, name, useDatagrams)
    {
    }

    public TestBattler(
        int worldPort, int battlePort, int datagramPort, string name, bool useDatagrams, string home = "127.0.0.1")
    {
        this.battlePort = battlePort;
        this.datagramPort = datagramPort;
        this.home = home;
        world = new TestClient(worldPort, home: home);
        state = TestClient.StateIn(world.Login(TestClient.Guest(name)));
        if (useDatagrams)
        {
            datagrams = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
            datagrams.Client.ReceiveTimeout = Hang.Limit;
            pinger = new Timer(_ => Ping(), null, 0, 200);
        }
    }

    public List<RemoteTick> Ticks
    {
        get
        {
            TakeEntry();
            return field;
        }
    } = [];

    public List<RemoteAction> Unconfirmed { get; } = [];

    /// <summary>Whether the session in the battle continues after a lost connection.</summary>
    public bool CanResume { get; init; }

    /// <summary>The battle's description. The server sends it when the opponent has come as well.</summary>
    public BattleInfo Info
    {
        get
        {
            TakeEntry();
            return field;
        }
        private set;
    } = new();

    public CreepOwner Side => Info.leftPlayer!.userInfo!.userId == Id ? CreepOwner.LeftPlayer : CreepOwner.RightPlayer;
    public long Id => state.userInfo!.userId;
    public string ActiveBattle => state.activeBattle!;
    public Gloamcraft.Protocol.UserInfo Profile => state.userInfo!;
    public List<BattleHistoryInfo> HistoryAtLogin => state.battleHistory;

    public void Dispose()
    {
        world.Dispose();
        battle?.Dispose();
        pinger?.Dispose();
        datagrams?.Dispose();
    }

    public BattleStatus Seek() => world.Ask<FindBattleResponse>(MessageCodeZL.FIND_BATTLE, new FindBattleRequest())!.status;

    /// <summary>Asks to enter the battle that the login has named.</summary>
    public void Return() =>
        Expect(
            world.Ask<SimpleResponse>(
                MessageCodeZL.RECONNECT_TO_BATTLE, new ReconnectToBattleRequest { battleId = ActiveBattle }) != null,
            "there is no battle to go back to");

    /// <summary>Both players seek an opponent, find each other, and enter the battle.</summary>
    public void Meet(TestBattler other)
    {
        Expect(Seek() == other.Seek(), "only one of the players has joined the queue");
        Enter();
        other.Enter();
    }

    public void Enter()
    {
        Arrive();
        Load();
    }

    public void Load() => battle!.Send(MessageCodeZL.SUBSCRIBE_TO_BATTLE, new BattleLoadedRequest());

    /// <summary>Enters the battle without loading it, so it does not begin yet.</summary>
    public void Arrive()
    {
        ticket ??= world.WaitFor<BattleServerTicket>(MessageCodeZL.BATTLE_TICKET_BROADCAST);
        battle?.Dispose();
        battle = new TestClient(battlePort, home: home);
        if (CanResume)
        {
            battle.Write(MessageType.Handshake, 0, 0);
            battle.Read();
        }
        entry = battle.Send(MessageCodeZL.BATTLE_SERVER_LOGIN, Login());
    }

    /// <summary>Enters the battle on a separate connection, whose answers are never read.</summary>
    public TestClient EnterWithoutReading()
    {
        var line = new TestClient(battlePort, home: home, readsLittle: true);
        line.Write(MessageType.Request, 0, MessageCodeZL.BATTLE_SERVER_LOGIN, codec.Serialize(Login()));
        return line;
    }

    public bool WasPushed(int code) => world.TakePushes().Exists(push => push.HandlerCode == code);

    public void Cut() => battle!.Dispose();

    /// <summary>Waits for the next ticks and confirms them.</summary>
    public void Follow()
    {
        TakeEntry();
        var broadcast = datagrams == null
            ? Entered.WaitFor<TickFinishedBroadcast>(MessageCodeZL.TICK_BROADCAST)
            : ReceiveDatagram();
        var confirmed = Side == CreepOwner.LeftPlayer ? broadcast.leftPlayerLastActionId : broadcast.rightPlayerLastActionId;
        Unconfirmed.RemoveAll(action => action.actionId <= confirmed);
        Take(broadcast.ticks);
        Acknowledge();
    }

    public void Acknowledge() => Acknowledge(Ticks.Count == 0 ? -200 : Ticks[^1].time);

    public void Acknowledge(long tickTime)
    {
        var request = new LastTickAckRequest { tickTime = tickTime };
        request.remoteActions.AddRange(Unconfirmed);
        if (datagrams == null)
            Entered.Ask<SimpleResponse>(MessageCodeZL.ACK_TICK, request);
        else
            Send(UdpMessages.TickACK, request);
    }

    public void SendHash(int ticks, int hash)
    {
        var request = new SaveTickHashRequest { tickTime = ticks, hashCode = BitConverter.GetBytes(hash) };
        if (datagrams == null)
            Entered.Ask<SimpleResponse>(MessageCodeZL.SAVE_TICK_HASH, request);
        else
            Send(UdpMessages.SaveTickHash, request);
    }

    public void Finish(CreepOwner winner) =>
        Expect(
            Entered.Ask<FinishBattleResponse>(MessageCodeZL.FINISH_BATTLE, new FinishBattleRequest { winner = winner }) != null,
            "no answer to the end");

    public void Surrender() => Entered.Ask<SimpleResponse>(MessageCodeZL.SURRENDER, new SurrenderRequest());

    public GetBattleHistoryResponse History() =>
        world.Ask<GetBattleHistoryResponse>(MessageCodeZL.GET_BATTLE_HISTORY, new GetBattleHistoryRequest())!;

    public void AskForAvailability() =>
        world.Ask<GetUsersAvailabilityResponse>(Handlers.GetUsersAvailability.Code, new GetUsersAvailabilityRequest());

    public void ReportAvailability() =>
        world.Ask<SimpleResponse>(Handlers.SetUsersAvailability.Code, new SetUsersAvailabilityRequest());

    private BattleServerLoginRequest Login() => new() { userId = Id, battleId = ticket!.battleId, secret = state.secret };

    private static void Expect(bool condition, string otherwise)
    {
        if (!condition)
            throw new InvalidOperationException(otherwise);
    }

    /// <summary>The connection to the battle, after the answer to its login was read.</summary>
    private TestClient Entered
    {
        get
        {
            TakeEntry();
            return battle!;
        }
    }

    private void TakeEntry()
    {
        if (entry is not { } request)
            return;
        entry = null;
        var answer = battle!.WaitForAnswer<BattleServerLoginResponse>(request);
        Expect(answer?.status == SimpleStatus.Success, "the battle lets nobody in");
        Info = answer!.battleFound!.battle!;
        Take(answer.battleFound.pastTicks);
    }

    private void Take(List<RemoteTick> ticks)
    {
        foreach (var tick in ticks)
        {
            if (tick.time == (Ticks.Count == 0 ? 0 : Ticks[^1].time + 200))
                Ticks.Add(tick);
        }
    }

    private void Ping()
    {
        try
        {
            Send(UdpMessages.UdpPing, new UDPPing { id = 1 });
        }
        catch (Exception error) when (error is ObjectDisposedException or SocketException)
        {
            // The connection was closed.
        }
    }

    private void Send(byte code, object message) =>
        datagrams!.Send(
            new UdpMessage(code, Id, state.secret, codec.Serialize(message)).ToByteArray(), "127.0.0.1", datagramPort);

    private TickFinishedBroadcast ReceiveDatagram()
    {
        while (true)
        {
            IPEndPoint? sender = null;
            var message = new UdpMessage(datagrams!.Receive(ref sender));
            Expect(message.userId == Id && message.secret == state.secret, "a datagram for somebody else");
            if (message.messageCode == UdpMessages.BattleBroadcast)
                return codec.Deserialize<TickFinishedBroadcast>(message.Payload);
        }
    }
}
