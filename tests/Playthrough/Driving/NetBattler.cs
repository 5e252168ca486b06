using System.Buffers.Binary;
using System.Text;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Playthrough;

/// <summary>
/// Plays an online battle with the client's own sessions and simulator, and casts cards by a script. Only the first one in a
/// process can use the datagram channel, because it is a singleton.
/// </summary>
internal sealed class NetBattler(GameServer server, string name, bool usesDatagrams) : IPlayerActionScheduler
{
    private readonly Session world = new();
    private readonly List<RemoteAction> unconfirmed = [];
    private readonly HashCodeStreamWriterZl hasher = new();
    private readonly int firstLane = name.Length;
    private BattleServerTicket? ticket;
    private BattleInfo? info;
    private WizardLoginResponse? state;
    private long lastTime = -Tick.LockStepTickSize;

    public Session Session { get; private set; } = new();
    public BattleSimulator? Battle { get; private set; }

    /// <summary>The hash of the state after each tick, by the tick's number.</summary>
    public SortedDictionary<long, int> Hashes { get; } = [];
    public List<RemoteTick> Ticks { get; } = [];
    public int TicksByDatagram { get; private set; }
    public int TicksBySession { get; private set; }
    public bool StayedConsistent { get; private set; } = true;
    public bool IsFinished { get; private set; }
    public int Entries { get; private set; }

    /// <summary>Whether the player casts cards.</summary>
    public bool Casts { get; init; } = true;

    /// <summary>While this is true, the player sends nothing and ignores all ticks.</summary>
    public bool IsUnresponsive { get; set; }

    public void Login()
    {
        world.Subscribe(MessageCodeZL.BATTLE_TICKET_BROADCAST, (_, pushed) => ticket = (BattleServerTicket?)pushed);
        world.SubscribeForSessionEvents((code, _) =>
        {
            if (code == SessionEventCode.Connected)
                world.Send(HandlerCode.GAMEWORLD_LOGIN_OR_REGISTER, Request(), OnLogin);
        });
        world.Connect("127.0.0.1", server.WorldPort, new SessionSettings(), new SerializationStrategyZL(), true);
    }

    public void ScheduleAction(RemoteAction action) => unconfirmed.Add(action);

    public void ScheduleInteraction(Interaction interaction)
    {
    }

    /// <summary>Does the next step: enters the battle, reconnects, or reports to the server.</summary>
    public void Act()
    {
        if (ticket == null || IsFinished || IsUnresponsive)
            return;
        if (!Session.IsConnected)
        {
            if (Session.CurrentHost == null)
                Enter();
            return;
        }
        if (Battle == null)
            return;
        var acknowledgement = new LastTickAckRequest { tickTime = lastTime };
        acknowledgement.remoteActions.AddRange(unconfirmed);
        Send(UdpMessages.TickACK, MessageCodeZL.ACK_TICK, acknowledgement);
    }

    public void Leave()
    {
        world.Disconnect();
        Session.Disconnect();
        if (usesDatagrams)
            UdpSession.Instance.Disconnect();
    }

    private GWLoginRequest Request() => new()
    {
        loginInfo = new SocialNetworkLoginInfo
        {
            snType = SocialNetworkType.GUEST,
            snId = name,
            validationData = Encoding.UTF8.GetBytes(name),
        },
    };

    private void OnLogin(int code, object? message)
    {
        state = new Serializer().Deserialize<WizardLoginResponse>(((GWLoginResponse)message!).customPayload);
        if (usesDatagrams)
        {
            LoginModel.Instance.UserId = state.userInfo!.userId;
            LoginModel.Instance.Secret = state.secret;
        }
        world.Send(MessageCodeZL.FIND_BATTLE, new FindBattleRequest { wizardType = WizardType.Paragon });
    }

    private void Enter()
    {
        Entries++;
        Battle = null;
        Session = new Session();
        var place = ticket!.server!;
        if (usesDatagrams)
        {
            UdpSession.Instance.SubscribeForBattleBroadcast((_, tick) => Take((TickFinishedBroadcast)tick!, true));
            UdpSession.Instance.Connect(place.address!, place.udpPort);
        }
        Session.Subscribe(MessageCodeZL.TICK_BROADCAST, (_, tick) => Take((TickFinishedBroadcast)tick!, false));
        Session.SubscribeForSessionEvents((code, _) =>
        {
            if (code == SessionEventCode.Connected)
            {
                Session.Send(
                    MessageCodeZL.BATTLE_SERVER_LOGIN,
                    new BattleServerLoginRequest
                    {
                        userId = state!.userInfo!.userId,
                        battleId = ticket.battleId,
                        secret = state.secret,
                    }, OnEntered);
            }
        });
        Session.Connect(place.address!, place.port, new SessionSettings(), new SerializationStrategyZL(), false);
    }

    private void OnEntered(int code, object? message)
    {
        // The battle may be over.
        if (((BattleServerLoginResponse)message!).battleFound is not { } found)
        {
            ticket = null;
            return;
        }
        info = found.battle!;
        var rules = SettingsProvider.DefaultProvider.OnlineBattleSettings!;
        var left = Side(info.leftPlayer!, rules);
        var right = Side(info.rightPlayer!, rules);
        Battle = new BattleSimulator(
            new BattleInitializationData(info.id!, info.type, left, right, rules, found.pastTicks, 0, false), null, this);
        rules.MapSettings!.InstantiateAll(Battle);
        lastTime = -Tick.LockStepTickSize;
        Ticks.Clear();
        Play(found.pastTicks);
        Session.Send(MessageCodeZL.SUBSCRIBE_TO_BATTLE);
    }

    private PlayerInitializationData Side(BattleParticipantInfo participant, BattleMechanicsSettings rules) =>
        new(participant, rules, state!.userInfo!.userId);

    private void Take(TickFinishedBroadcast broadcast, bool byDatagram)
    {
        if (Battle == null || IsUnresponsive)
            return;
        unconfirmed.RemoveAll(action =>
            action.actionId <= (action.owner == CreepOwner.LeftPlayer
                ? broadcast.leftPlayerLastActionId
                : broadcast.rightPlayerLastActionId));
        var before = Ticks.Count;
        Play(broadcast.ticks);
        if (byDatagram)
            TicksByDatagram += Ticks.Count - before;
        else
            TicksBySession += Ticks.Count - before;
    }

    private void Play(List<RemoteTick> ticks)
    {
        foreach (var tick in ticks)
        {
            if (tick.time != lastTime + Tick.LockStepTickSize || Battle!.BattleHasEnded)
                continue;
            lastTime = tick.time;
            Ticks.Add(tick);
            StayedConsistent &= tick.currentStateConsistent;
            for (var step = 0; step < Tick.DiscreteTicksInLockStepTick && !Battle.BattleHasEnded; step++)
            {
                Battle.Tick(step == 0 ? Tick.LockStepTick(tick) : Tick.FillerTick(tick, step));
                if (Battle.NumberOfTicksDone % BattleLogicSerialization.NuberOfTicksToSkipWhenCheckingForOutOfSync == 0)
                    ReportState();
            }
            if (Battle.BattleHasEnded)
            {
                Session.Send(
                    MessageCodeZL.FINISH_BATTLE, new FinishBattleRequest { winner = Battle.Controller.Winner },
                    (_, _) => IsFinished = true);
            }
        }
    }

    private void ReportState()
    {
        hasher.Reset();
        hasher.Write(Battle!.Controller);
        // After a reconnect, the same ticks must lead to the same state again.
        StayedConsistent &= !Hashes.TryGetValue(Battle.NumberOfTicksDone, out var before) || before == hasher.CurrentHash;
        Hashes[Battle.NumberOfTicksDone] = hasher.CurrentHash;
        if (Battle.ReconnectMode)
            return;
        var hash = new byte[sizeof(int)];
        BinaryPrimitives.WriteInt32LittleEndian(hash, hasher.CurrentHash);
        Send(UdpMessages.SaveTickHash, MessageCodeZL.SAVE_TICK_HASH,
            new SaveTickHashRequest { tickTime = Battle.NumberOfTicksDone, hashCode = hash });
        if (Casts)
            Cast();
    }

    private void Send(byte datagramCode, int handlerCode, object message)
    {
        if (usesDatagrams && UdpSession.Instance.IsAlive)
            UdpSession.Instance.SendMessage(datagramCode, message);
        else
            Session.Send(handlerCode, message);
    }

    /// <summary>Casts the most expensive affordable card, in each lane in turn.</summary>
    private void Cast() =>
        MostExpensiveCard.Cast(Battle!, Battle!.UserPlayer!, (int)(Battle.NumberOfTicksDone / 20 + firstLane) % 3);
}
