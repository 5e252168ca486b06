using System.Linq;
using System.Net;
using Gloamcraft.Battle;

namespace Gloamcraft.Server;

/// <summary>One side of a battle, and the way to its player. Guarded by the battle's lock.</summary>
internal sealed class BattleParticipant(OnlineBattle battle, CreepOwner side, long playerId)
{
    /// <summary>Datagrams that were not acknowledged for so long have probably not arrived.</summary>
    private const long LostAfter = 600;

    /// <summary>In place of a time, when something was played and no tick has come since the last news.</summary>
    private const long NoTick = -1;

    // Boxed: a login changes it without the battle's lock.
    private volatile object? secret;

    public OnlineBattle Battle => battle;
    public CreepOwner Side => side;

    /// <summary>0 for a bot, who is played by the other side's client.</summary>
    public long PlayerId => playerId;

    public bool IsBot => playerId == 0;

    /// <summary>That of the player's last login. Nobody can enter without one.</summary>
    public long? Secret
    {
        get => secret as long?;
        set => secret = value;
    }

    /// <summary>Where the player has logged in from. Unknown after a restart of the server.</summary>
    public IPAddress? Address { get; set; }

    public ClientSession? Session { get; private set; }

    /// <summary>The client has asked to enter the battle.</summary>
    public bool HasArrived { get; set; }

    /// <summary>The client has built its battle and takes ticks.</summary>
    public bool IsReady { get; set; }

    /// <summary>The time of the last tick that the client is known to have; a tick's length before the first.</summary>
    public long AcknowledgedTime { get; private set; } = -OnlineBattle.TickSize;

    /// <summary>When the player was last seen.</summary>
    public long LastSeen { get; set; }

    public long LastActionId { get; set; }
    public long LastInteractionId { get; set; }
    public int PlayedBytes { get; set; }
    public CreepOwner? ReportedWinner { get; set; }
    public List<QuestEvent> QuestProgress { get; set; } = [];
    public List<RemoteAction> Scheduled { get; } = [];

    /// <summary>Where the client's datagrams come from.</summary>
    public EndPoint? EndPoint { get; set; }
    public long LastDatagram { get; set; } = long.MinValue / 2;

    /// <summary>How many the client may send.</summary>
    public required TokenBucket Datagrams { get; init; }

    private long lastProgress;

    public bool IsConnected => Session is { IsConnected: true };

    /// <summary>The client did not see the battle end, and so has not worked out what it brought or cost.</summary>
    public bool MissedTheEnd { get; set; }

    public void Enter(ClientSession session, long pastTicksUntil, long now)
    {
        if (Session != session)
            Session?.Close();
        Session = session;
        IsReady = false;
        AcknowledgedTime = pastTicksUntil;
        lastProgress = LastSeen = now;
    }

    /// <summary>
    /// News that was overtaken on its way says nothing. But a datagram of an earlier battle may have confirmed what the client
    /// never got: when it says so for a while, it is believed, or the battle would stand still.
    /// </summary>
    public void Acknowledge(long tickTime, long now)
    {
        if (tickTime is NoTick || tickTime == AcknowledgedTime || tickTime < AcknowledgedTime && !IsBehind(now))
            return;
        AcknowledgedTime = tickTime;
        lastProgress = now;
    }

    /// <summary>What its side has done in a tick of a former server. Plays that were announced may still be due.</summary>
    public void TakeBack(RemoteTick tick)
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

    /// <summary>Whether datagrams seem to reach the client; if in doubt, ticks go over the session as well.</summary>
    public bool TakesDatagrams(long now) => EndPoint != null && now - LastDatagram < LostAfter;

    public bool IsBehind(long now) => now - lastProgress > LostAfter;
}
