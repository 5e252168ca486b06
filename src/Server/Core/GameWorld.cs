using System.Collections.Concurrent;
using System.Diagnostics;
using System.Linq;
using System.Threading;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using Microsoft.Data.Sqlite;

namespace Gloamcraft.Server;

/// <summary>The game world: its transactions, the players who are online, and its timer.</summary>
internal sealed class GameWorld(GameServer server) : IDisposable
{
    private const int WorldId = 1;
    private const int LongestPause = 200;
    private const long ClockJump = 3 * UnixTime.Second;

    private readonly ConcurrentDictionary<long, Presence> present = new();
    private readonly ManualResetEventSlim isDisposed = new(false, spinCount: 0);
    private readonly Feature[] ticking =
        [.. server.Features.All.Where(feature => Features.Overrides(feature, nameof(Feature.Tick)))];
    private bool isInTransaction;
    private long lastTick;

    /// <summary>With any value except LOGIN, players cannot log in.</summary>
    public OSLoginStatus Status { get; set; } = OSLoginStatus.LOGIN;

    public bool AcceptsRegistrations { get; set; } = true;

    public GameworldInfo Info => new() { id = WorldId, address = server.PublicAddress, port = server.WorldPort };

    public Presence? PresenceOf(long player) => present.GetValueOrDefault(player);

    public bool IsOnline(long player) => PresenceOf(player) is { Session.IsConnected: true };

    /// <summary>Whether the player is online, or will probably be back in a moment.</summary>
    public bool IsOnlineOrReconnecting(long player) => PresenceOf(player) is { Session.Absence: null or { IsShort: true } };

    /// <summary>Whether a push can reach the player, immediately or after a reconnect.</summary>
    public bool CanReceivePushes(long player) => PresenceOf(player) != null;

    /// <summary>
    /// Whether the player is online on another device. A new login on the same device means that the old connection is dead or
    /// the game was restarted, even if the server has not noticed it yet.
    /// </summary>
    public bool IsOnlineElsewhere(long player, string device) =>
        IsOnline(player) && (device.Length == 0 || PresenceOf(player)?.Device != device);

    public AvailabilityStatus AvailabilityOf(long player) =>
        PresenceOf(player) is { Session.IsConnected: true } presence ? presence.Availability : AvailabilityStatus.Offline;

    /// <summary>Runs a transaction that no request has caused. Never call this while a battle is locked.</summary>
    public void Transact(Action<Transaction> change) => Transact(transaction =>
    {
        change(transaction);
        return true;
    });

    public T Transact<T>(Func<Transaction, T> change, ClientSession? asker = null)
    {
        lock (server.Database.Gate)
        {
            if (isInTransaction)
                throw new InvalidOperationException("A transaction is already under way; use that one.");
            var begun = Stopwatch.GetTimestamp();
            try
            {
                var transaction = new Transaction(server);
                var result = Run(transaction, change);
                if (!transaction.IsRefused)
                    transaction.Publish(asker);
                return result;
            }
            finally
            {
                asker?.Caller?.Share.ChargeWorldTime(Stopwatch.GetElapsedTime(begun));
            }
        }
    }

    /// <summary>Makes this the player's only session.</summary>
    public void Enter(Player player, Presence presence)
    {
        var id = player.Id;
        var session = presence.Session;
        var former = PresenceOf(id);
        if (former != null)
            LogOut(player);
        player.Transaction.Afterwards(() =>
        {
            present[id] = presence;
            session.PlayerId = id;
            session.NoteLogin();
            server.Battles.ParticipantOf(id)?.Secret = presence.Secret;
            former?.Session.Push(Handlers.LoggedInElsewhere.Code, new SimpleRequest());
            former?.Session.Close();
            session.WhenEnded(() => server.Guard("logout", () => Leave(id, session)));
        });
    }

    /// <summary>Ends the session of an online player. The client shows a message and offers to log in again.</summary>
    public void AskToLogInAgain(Player player)
    {
        if (PresenceOf(player.Id) is { } presence)
            player.Transaction.Afterwards(presence.Session.Close);
    }

    public void Start() => new Thread(RunTimer) { IsBackground = true, Name = "World" }.Start();

    public void Dispose() => isDisposed.Set();

    /// <summary>Updates the world before a request if the clock has jumped, for example after the machine has slept.</summary>
    public void FollowClock()
    {
        if (server.Now - Interlocked.Read(ref lastTick) >= ClockJump)
            TickIfDue();
    }

    private T Run<T>(Transaction transaction, Func<Transaction, T> change)
    {
        var usual = SettingsProvider.UseOnThisThread(server.Mechanics);
        isInTransaction = true;
        try
        {
            using var stored = server.Database.Begin();
            var result = change(transaction);
            if (transaction is { IsRefused: false, IsReadOnly: false })
            {
                transaction.Save();
                stored.Commit();
            }
            return result;
        }
        catch (SqliteException error) when (server.Database.WhyNotSaved(error) is { } reason)
        {
            server.Options.NotSaved?.Invoke();
            throw new NotSavedException(reason, error);
        }
        finally
        {
            transaction.IsOpen = isInTransaction = false;
            SettingsProvider.UseOnThisThread(usual);
        }
    }

    private void Leave(long id, ClientSession session)
    {
        lock (server.Database.Gate)
        {
            if (PresenceOf(id)?.Session != session)
                return;
            present.TryRemove(id, out _);
            With(id, LogOut);
        }
    }

    public void LogOut(Player player)
    {
        server.MatchMaker.Leave(player);
        foreach (var feature in server.Features.All)
            feature.Logout(player);
    }

    private void RunTimer()
    {
        while (!isDisposed.Wait(server.KeepsRealTime ? LongestPause : 1))
        {
            server.Guard("matchmaking", server.MatchMaker.Step);
            TickIfDue();
        }
    }

    /// <summary>
    /// Uses many small transactions, so that a failure affects only one of them, and requests can run in between.
    /// </summary>
    public void TickIfDue()
    {
        lock (ticking)
        {
            var now = server.Now;
            if (Math.Abs(now - lastTick) < UnixTime.Second)
                return;
            foreach (var feature in ticking)
                server.Guard($"timer of {feature.GetType().Name}", () => Tick(feature, now));
            // If the clock was set back, the stored times may be too late.
            foreach (var (id, presence) in present)
            {
                if (presence.Session.IsConnected && (now >= presence.NextCatchUp || now < lastTick))
                    CatchUp(id, presence);
            }
            Interlocked.Exchange(ref lastTick, now);
        }
    }

    /// <summary>
    /// Features rely on their order. If the clock jumps during a tick, the remaining features wait for the next tick, in which
    /// the earlier ones process the time first.
    /// </summary>
    private void Tick(Feature feature, long begun) => Transact(transaction =>
    {
        if (transaction.Now - begun < UnixTime.Minute)
            feature.Tick(transaction);
    });

    private void CatchUp(long id, Presence presence) => server.Guard($"timer of player {id}", () => With(id, player =>
    {
        var next = server.Features.CatchUp(player);
        player.Transaction.Afterwards(() => presence.NextCatchUp = next);
    }));

    private void With(long id, Action<Player> change) => Transact(transaction =>
    {
        if (transaction.Find(id) is { } player)
            change(player);
    });
}
