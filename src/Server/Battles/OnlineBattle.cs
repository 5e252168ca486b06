using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// A battle between two players, or a player and a bot. The clients simulate it. The server sends the ticks, adds the players'
/// actions to them, and compares the resulting states. Lock the battle while you use it.
/// </summary>
internal sealed partial class OnlineBattle
{
    public const int TickSize = 200;

    /// <summary>
    /// How long a battle waits for its players, in milliseconds. Then a battle that had begun before a restart of the server
    /// continues without them.
    /// </summary>
    private const long LongestWait = 60_000;

    /// <summary>
    /// How long a player waits until the opponent has loaded the battle, in milliseconds. Then the battle begins, and the
    /// opponent gets all ticks later.
    /// </summary>
    private const long TimeToLoad = 10_000;

    /// <summary>
    /// If both players are away for so many milliseconds, the server simulates the rest of the battle without them.
    /// </summary>
    public const long LongestAbsence = 60_000;

    /// <summary>
    /// Overtime ends every battle within seven minutes. If nobody has reported that, the server checks it after this time.
    /// </summary>
    private const long LongestBattle = 10 * 60_000;

    private readonly GameServer server;
    private readonly List<RemoteTick> ticks = [];
    private readonly List<int> tickSizes = [];
    private readonly long created;
    private long nextTick;
    private long? firstIsReadyAt;
    private long lastWaitingNews;
    private CreepOwner surrendered;
    private List<RemoteAction> announced = [];
    private List<Interaction> interactions = [];
    private List<Emote> emotes = [];

    public OnlineBattle(GameServer server, BattleInfo info, long left, long right, long now)
    {
        this.server = server;
        Info = info;
        created = now;
        Left = Participant(CreepOwner.LeftPlayer, left);
        Right = Participant(CreepOwner.RightPlayer, right);

        BattleParticipant Participant(CreepOwner side, long player) => new(this, side, player)
        {
            LastSeen = now,
            Datagrams = Bucket(Limits.Datagrams),
            Entries = Bucket(Limits.BattleEntries),
            Reports = Bucket(Limits.BattleReports),
        };
        TokenBucket Bucket(RateLimit rate) => new(rate * server.Options.RateLimitFactor, server.Options.BattleTime);
    }

    public BattleInfo Info { get; }
    public BattleParticipant Left { get; }
    public BattleParticipant Right { get; }
    public bool HasStarted => nextTick != 0;

    /// <summary>Whether the match maker has brought two players together, and not a challenge.</summary>
    public bool IsBetweenStrangers => !Right.IsBot && Info.type is BattleType.Multiplayer or BattleType.LiveEventBattle;

    public bool HasEnded { get; private set; }

    /// <summary>The time at which <see cref="Step"/> has to be called again, by the battles' clock.</summary>
    public long NextStep { get; private set; }

    public IEnumerable<BattleParticipant> Players => Right.IsBot ? [Left] : [Left, Right];

    public BattleParticipant? ParticipantOf(long userId) => Players.FirstOrDefault(participant => participant.PlayerId == userId);

    public BattleServerLoginResponse Enter(BattleParticipant participant, ClientSession session, long now)
    {
        participant.Enter(session, (ticks.Count - 1) * (long)TickSize, now);
        var found = new BattleFoundBroadcast { status = BattleStatus.SuccessBattle, battle = Info };
        found.pastTicks.AddRange(ticks);
        return new BattleServerLoginResponse { status = SimpleStatus.Success, battleFound = found };
    }

    /// <summary>Does what has become due. A single thread calls this for all battles.</summary>
    public void Step(long now)
    {
        if (HasEnded)
        {
            FinishLeaving(now);
            return;
        }
        NextStep = now + server.BattleTickMillis;
        foreach (var participant in Players)
        {
            if (participant.IsConnected)
                participant.LastSeen = now;
        }
        if (ReplaceMissingPlayer(now))
            return;
        JudgeReports(now);
        if (!HasStarted)
            WaitForPlayers(now);
        else if (now >= nextTick)
            Tick(now);
    }

    private void WaitForPlayers(long now)
    {
        if (firstIsReadyAt == null && ticks.Count == 0 && Players.Any(participant => participant.IsReady))
            firstIsReadyAt = now;
        var left = (firstIsReadyAt + TimeToLoad ?? created + LongestWait) - now;
        // A battle that had begun before a restart continues without a player who has not returned, like any battle that a player
        // has left.
        if (Players.All(participant => participant.IsReady) || left <= 0 && (firstIsReadyAt != null || ticks.Count > 0))
        {
            nextTick = now;
            Tick(now);
            return;
        }
        if (left <= 0)
        {
            End(CreepOwner.UndefinedCreepOwner, false, now);
        }
        else if (now - lastWaitingNews >= 1000)
        {
            lastWaitingNews = now;
            foreach (var participant in Players.Where(participant => participant.IsReady))
            {
                participant.Session?.Push(
                    MessageCodeZL.WAITING_TIME_BROADCAST, new WaitingTimeLeftBroadcast { waitingTimeLeftMillis = left });
            }
        }
    }

    private void Tick(long now)
    {
        // After a pause of the whole machine the ticks continue from now on, because no client is ahead.
        nextTick = now - nextTick > 5 * TickSize ? now + server.BattleTickMillis : nextTick + server.BattleTickMillis;
        NextStep = nextTick;
        AddTick();
        foreach (var participant in Players)
            SendTicks(participant, now);
        if (ticks.Count * (long)TickSize > LongestBattle || Players.All(player => now - player.LastSeen > LongestAbsence))
            _ = PlayToItsEnd();
    }

    private void AddTick()
    {
        var time = ticks.Count * (long)TickSize;
        var tick = new RemoteTick
        {
            time = time,
            tickSize = TickSize,
            currentStateConsistent = StatesAgree,
            userSurrendered = surrendered,
        };
        TakeDue(Left, time, tick);
        TakeDue(Right, time, tick);
        tick.immediateActions.AddRange(announced);
        tick.interactions.AddRange(interactions);
        tick.emotes.AddRange(emotes);
        announced.Clear();
        interactions.Clear();
        emotes.Clear();
        Add(tick);
    }

    private void Add(RemoteTick tick)
    {
        ticks.Add(tick);
        tickSizes.Add(server.Codec.Serialize(tick).Length + 3);
    }

    private static void TakeDue(BattleParticipant participant, long time, RemoteTick tick)
    {
        for (var i = 0; i < participant.Scheduled.Count; i++)
        {
            if (participant.Scheduled[i].notBeforeTick > time)
                continue;
            tick.actions.Add(participant.Scheduled[i]);
            participant.Scheduled.RemoveAt(i--);
        }
    }
}
