using System.Net;
using System.Net.Sockets;
using System.Threading;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

/// <summary>A player at the game world and in a battle, who takes ticks as every client does.</summary>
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

    public TestBattler(GameServer server, string name, bool useDatagrams)
        : this(server.WorldPort, server.BattlePort, server.DatagramPort, name, useDatagrams)
    {
    }

    public TestBattler(
        int worldPort, int battlePort, int datagramPort, string name, bool useDatagrams, string home = "127.0.0.1")
    {
        (this.battlePort, this.datagramPort, this.home) = (battlePort, datagramPort, home);
        world = new TestClient(worldPort, home: home);
        state = TestClient.StateIn(world.Login(TestClient.Guest(name)));
        if (useDatagrams)
        {
            datagrams = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
            datagrams.Client.ReceiveTimeout = Hang.Limit;
            pinger = new Timer(_ => Ping(), null, 0, 200);
        }
    }

    public List<RemoteTick> Ticks { get; } = [];
    public List<RemoteAction> Unconfirmed { get; } = [];
    public BattleInfo Info { get; private set; } = new();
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

    /// <summary>Asks for the battle that the login has named.</summary>
    public void Return() =>
        Expect(
            world.Ask<SimpleResponse>(
                MessageCodeZL.RECONNECT_TO_BATTLE, new ReconnectToBattleRequest { battleId = ActiveBattle }) != null,
            "there is no battle to go back to");

    public void Enter()
    {
        ticket ??= world.WaitFor<BattleServerTicket>(MessageCodeZL.BATTLE_TICKET_BROADCAST);
        battle?.Dispose();
        battle = new TestClient(battlePort, home: home);
        var answer = battle.Ask<BattleServerLoginResponse>(MessageCodeZL.BATTLE_SERVER_LOGIN,
            new BattleServerLoginRequest { userId = Id, battleId = ticket.battleId, secret = state.secret })!;
        Expect(answer.status == SimpleStatus.Success, "the battle lets nobody in");
        Info = answer.battleFound!.battle!;
        Take(answer.battleFound.pastTicks);
        battle.Ask<BattleLoadedResponse>(MessageCodeZL.SUBSCRIBE_TO_BATTLE, new BattleLoadedRequest());
    }

    public bool WasPushed(int code) => world.TakePushes().Exists(push => push.HandlerCode == code);

    public void Cut() => battle!.Dispose();

    /// <summary>Waits for the next broadcast and answers it.</summary>
    public void Follow()
    {
        var broadcast = datagrams == null
            ? battle!.WaitFor<TickFinishedBroadcast>(MessageCodeZL.TICK_BROADCAST)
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
            battle!.Ask<SimpleResponse>(MessageCodeZL.ACK_TICK, request);
        else
            Send(UdpMessages.TickACK, request);
    }

    public void SendHash(int ticks, int hash)
    {
        var request = new SaveTickHashRequest { tickTime = ticks, hashCode = BitConverter.GetBytes(hash) };
        if (datagrams == null)
            battle!.Ask<SimpleResponse>(MessageCodeZL.SAVE_TICK_HASH, request);
        else
            Send(UdpMessages.SaveTickHash, request);
    }

    public void Finish(CreepOwner winner) =>
        Expect(
            battle!.Ask<FinishBattleResponse>(MessageCodeZL.FINISH_BATTLE, new FinishBattleRequest { winner = winner }) != null,
            "no answer to the end");

    public void Surrender() => battle!.Ask<SimpleResponse>(MessageCodeZL.SURRENDER, new SurrenderRequest());

    public GetBattleHistoryResponse History() =>
        world.Ask<GetBattleHistoryResponse>(MessageCodeZL.GET_BATTLE_HISTORY, new GetBattleHistoryRequest())!;

    private static void Expect(bool condition, string otherwise)
    {
        if (!condition)
            throw new InvalidOperationException(otherwise);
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
            // The last one.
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
