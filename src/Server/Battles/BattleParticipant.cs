using System.Linq;
using System.Net;
using Gloamcraft.Battle;

namespace Gloamcraft.Server;

/// <summary>One side of a battle, and the connection to its player. Guarded by the battle's lock.</summary>
internal sealed class BattleParticipant(OnlineBattle battle, CreepOwner side, long playerId)
{
    /// <summary>If a datagram is not acknowledged for so many milliseconds, it has probably been lost.</summary>
    private const long LostAfter = 600;

    /// <summary>Stands for the time of an acknowledgement that was sent with a new action, while no tick had arrived.</summary>
    private const long NoTick = -1;

    // Boxed, because a login changes it without the battle's lock.
    private volatile object? secret;

    public OnlineBattle Battle => battle;
    public BattleParticipant Opponent => this == battle.Left ? battle.Right : battle.Left;
    public CreepOwner Side => side;

    /// <summary>The player's id, or 0 for a bot, which the opponent's client plays.</summary>
    public long PlayerId => playerId;

    public bool IsBot => playerId == 0;

    /// <summary>The secret of the player's last login. It is needed to enter the battle.</summary>
    public long? Secret
    {
        get => secret as long?;
        set => secret = value;
    }

    /// <summary>The address from which the player has logged in. It is unknown after a restart of the server.</summary>
    public IPAddress? Address { get; set; }

    public ClientSession? Session { get; private set; }

    /// <summary>Whether the client has asked to enter the battle.</summary>
    public bool HasArrived { get; set; }

    /// <summary>Whether the client has loaded the battle and accepts ticks. After a reconnect, it has to load it again.</summary>
    public bool IsReady { get; set; }

    /// <summary>Whether the client has ever loaded the battle.</summary>
    public bool HasLoaded { get; set; }

    /// <summary>
    /// The time of the last tick that the client has confirmed. Initially it is one tick's length before the first.
    /// </summary>
    public long AcknowledgedTime { get; private set; } = -OnlineBattle.TickSize;

    /// <summary>The time of the last message from the player.</summary>
    public long LastSeen { get; set; }

    public long LastActionId { get; set; }
    public long LastInteractionId { get; set; }
    public int ActionBytes { get; set; }
    public CreepOwner? ReportedWinner { get; set; }
    public List<QuestEvent> QuestProgress { get; set; } = [];
    public List<RemoteAction> Scheduled { get; } = [];

    /// <summary>The address from which the client sends datagrams.</summary>
    public EndPoint? EndPoint { get; set; }
    public long LastDatagram { get; set; } = long.MinValue / 2;

    /// <summary>Limits the number of datagrams from the client.</summary>
    public required TokenBucket Datagrams { get; init; }

    /// <summary>Limits how often the client logs in to the battle.</summary>
    public required TokenBucket Entries { get; init; }

    /// <summary>Limits how often the client can report the battle's end.</summary>
    public required TokenBucket Reports { get; init; }

    private long? secretAtEntry;
    private long lastProgress;

    public bool IsConnected => Session is { IsConnected: true };

    /// <summary>
    /// Whether the client is connected, or can still resume its session. After a new login, the former client does not return.
    /// </summary>
    public bool IsReachable => Session is { HasEnded: false } && secretAtEntry == Secret;

    /// <summary>Whether the client will not see the battle's end, so that it does not compute the rewards or losses.</summary>
    public bool MissesTheEnd => !IsReachable && ReportedWinner == null;

    /// <summary>Whether the client does not know the rewards or losses. A new login replaces what it had computed.</summary>
    public bool LacksTheResult => MissesTheEnd || secretAtEntry != Secret;

    public void Enter(ClientSession session, long pastTicksUntil, long now)
    {
        if (Session != session)
            Session?.Close();
        Session = session;
        secretAtEntry = Secret;
        IsReady = false;
        AcknowledgedTime = pastTicksUntil;
        lastProgress = LastSeen = now;
    }

    /// <summary>
    /// Acknowledgements that arrive out of order are ignored. But a late datagram of an earlier battle may have confirmed ticks
    /// that the client never got. If the client repeats a lower time for a while, that time is used, because the battle would
    /// otherwise stop.
    /// </summary>
    public void Acknowledge(long tickTime, long now)
    {
        if (tickTime is NoTick || tickTime == AcknowledgedTime || tickTime < AcknowledgedTime && !IsBehind(now))
            return;
        AcknowledgedTime = tickTime;
        lastProgress = now;
    }

    /// <summary>Restores the actions of a tick from before the restart. Actions that were announced may still be due.</summary>
    public void RestoreActions(RemoteTick tick)
    {
        foreach (var action in tick.immediateActions.Where(action => action.owner == side))
        {
            LastActionId = Math.Max(LastActionId, action.actionId);
            Scheduled.Add(action);
        }
        Scheduled.RemoveAll(action => tick.actions.Exists(played => played.owner == side && played.actionId == action.actionId));
        foreach (var interaction in tick.interactions.Where(interaction => interaction.owner == side))
            LastInteractionId = Math.Max(LastInteractionId, interaction.id);
    }

    /// <summary>Whether datagrams seem to reach the client. If it is false, ticks are sent over the session as well.</summary>
    public bool TakesDatagrams(long now) => EndPoint != null && now - LastDatagram < LostAfter;

    public bool IsBehind(long now) => now - lastProgress > LostAfter;
}
