using System.Collections.Concurrent;
using System.Linq;
using System.Threading;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>All battles that are going on. One thread keeps their time.</summary>
internal sealed class BattleHouse : IDisposable
{
    private const int ServerId = 1;

    /// <summary>How precisely the time is kept, in milliseconds.</summary>
    private const int LongestPause = 5;

    private readonly GameServer server;
    private readonly ConcurrentDictionary<string, OnlineBattle> battles = new();

    /// <summary>By the player, who can be in one battle only.</summary>
    private readonly ConcurrentDictionary<long, BattleSeat> seats = new();

    private readonly ManualResetEventSlim hasWork = new();
    private volatile bool isDisposed;

    public BattleHouse(GameServer server)
    {
        this.server = server;
        new Thread(KeepTime) { IsBackground = true, Name = "Battles", Priority = ThreadPriority.AboveNormal }.Start();
    }

    public IEnumerable<OnlineBattle> Running => battles.Values;

    private BattleServerInfo Place => new() { id = ServerId, address = server.PublicAddress, port = server.BattlePort, udpPort = server.DatagramPort };

    public void Dispose()
    {
        isDisposed = true;
        hasWork.Set();
    }

    public OnlineBattle? Find(string? id) => id != null && battles.TryGetValue(id, out var battle) ? battle : null;

    public BattleSeat? SeatOf(long userId) => seats.GetValueOrDefault(userId);

    /// <summary>The battle that the player can still go back to.</summary>
    public OnlineBattle? ActiveBattleOf(long userId) => SeatOf(userId) is { Battle.HasEnded: false } seat ? seat.Battle : null;

    /// <summary>Begins a battle and tells its players where it is. Without a right player the right side is a bot.</summary>
    public OnlineBattle Begin(BattleInfo info, Player left, Player? right)
    {
        info.server = Place;
        var battle = new OnlineBattle(server, info, left, right, server.Now);
        battles[info.id!] = battle;
        foreach (var player in right == null ? [left] : new[] { left, right })
        {
            seats[player.Id] = battle.SeatOf(player.Id)!;
            SendTicket(player, battle);
        }
        hasWork.Set();
        return battle;
    }

    public void SendTicket(Player player, OnlineBattle battle) => player.Push(
        MessageCodeZL.BATTLE_TICKET_BROADCAST, new BattleServerTicket { battleId = battle.Info.id, battleType = battle.Info.type, server = Place });

    /// <summary>A battle has been decided: rewards, history and recording.</summary>
    public void Settle(OnlineBattle battle, CreepOwner winner, bool wasOvertime, List<RemoteTick> ticks)
    {
        try
        {
            BattleResults.Settle(server, battle, winner, wasOvertime, ticks);
        }
        catch (Exception error)
        {
            server.Log($"battle {battle.Info.id} could not be settled: {error}");
        }
    }

    public void Forget(OnlineBattle battle)
    {
        battles.TryRemove(battle.Info.id!, out _);
        foreach (var seat in new[] { battle.Left, battle.Right })
        {
            if (seat.Player != null)
                seats.TryRemove(KeyValuePair.Create(seat.Player.Id, seat));
        }
    }

    private void KeepTime()
    {
        while (!isDisposed)
        {
            if (battles.IsEmpty && !server.MatchMaker.IsWaiting)
            {
                hasWork.Reset();
                if (battles.IsEmpty && !server.MatchMaker.IsWaiting && !isDisposed)
                    hasWork.Wait();
                continue;
            }
            long now = server.Now;
            Guard("matchmaking", () => server.MatchMaker.Step(now));
            foreach (var (id, battle) in battles)
            {
                if (battle.NextStep > now)
                    continue;
                lock (battle)
                    Guard(id, () => battle.Step(now));
            }
            Thread.Sleep(Math.Clamp(server.BattleTickMillis / 4, 1, LongestPause));
        }
    }

    /// <summary>One failure must not stop the time of all others.</summary>
    private void Guard(string what, Action step)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            server.Log($"{what}: {error}");
        }
    }

    public void Wake() => hasWork.Set();
}
