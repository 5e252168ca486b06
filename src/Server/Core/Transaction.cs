using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// An atomic change of the world. No other transaction runs at the same time. Players, records and the database can be changed
/// freely. If it is refused or throws, nothing is kept. Otherwise, everything is saved, and then messages are pushed.
/// </summary>
internal sealed class Transaction
{
    private readonly Dictionary<long, Player> players = [];
    private readonly List<(long Player, int Code, object Message)> pushes = [];
    private readonly List<Action> afterwards = [];

    internal Transaction(GameServer server)
    {
        Server = server;
        Now = server.Now;
        Records = new WorldRecords(this);
    }

    public GameServer Server { get; }

    /// <summary>Milliseconds since 1970. The value does not change during the transaction.</summary>
    public long Now { get; }

    public Random Random => Server.Options.Random;

    /// <summary>
    /// During the transaction this is also the default provider, so rules that are shared with the client can be used.
    /// </summary>
    public SettingsProvider Mechanics => Server.Mechanics;

    /// <summary>For a feature's own tables. Queries return players and records as they were before this transaction.</summary>
    public Database Database => Open.Server.Database;

    /// <summary>The records that belong to no single player.</summary>
    public WorldRecords Records { get; }

    public bool IsRefused { get; private set; }

    /// <summary>If this is true, changes are not saved.</summary>
    public bool IsReadOnly { get; set; }

    internal bool IsOpen { get; set; } = true;

    /// <summary>The answer that is sent although the transaction was refused.</summary>
    internal object? Refusal { get; private set; }

    internal Transaction Open => IsOpen ? this : throw new InvalidOperationException("The transaction is over.");

    public Player? Find(long id)
    {
        if (players.TryGetValue(id, out var known))
            return known;
        return PlayerRow.Read(Database, id) is { } row ? players[id] = new Player(this, id, row) : null;
    }

    /// <summary>Returns a player's public profile for reading, which is much faster than <see cref="Find"/>.</summary>
    public PublicProfile? FindProfile(long id) =>
        players.TryGetValue(id, out var known)
            ? new PublicProfile(known.Info, GuildAffairs.Of(known))
            : Feature<PublicProfileCache>().Find(id);

    /// <summary>Creates the player for an account, and lets every feature set its initial state.</summary>
    public Player CreatePlayer(long account, string name, bool isVeteran = false)
    {
        var player = new Player(this, account, PlayerRow.Insert(Database, account, name));
        players.Add(account, player);
        Server.Features.Initialize(player);
        foreach (var feature in isVeteran ? Server.Features.All : [])
            feature.MakeVeteran(player);
        return player;
    }

    public T Feature<T>() where T : Feature => Server.Features.Get<T>();

    /// <summary>Calls all features that listen to this event, immediately.</summary>
    public void Raise<TEvent>(TEvent happened)
    {
        foreach (var listener in Server.Features.All.OfType<IListener<TEvent>>())
            listener.Handle(happened);
    }

    /// <summary>Refuses the transaction: none of its changes are saved, and none of its messages are pushed.</summary>
    public void Refuse() => IsRefused = true;

    /// <summary>Refuses with an answer that explains why: <c>return transaction.Refuse(new Answer { ... })</c>.</summary>
    public TAnswer Refuse<TAnswer>(TAnswer answer) where TAnswer : class, IMessage
    {
        IsRefused = true;
        Refusal = answer;
        return answer;
    }

    /// <summary>
    /// Runs the action after everything is saved, still under the world's lock. Use it for changes of objects in memory.
    /// </summary>
    public void Afterwards(Action action) => Open.afterwards.Add(action);

    internal void Push(long player, int code, object message) => pushes.Add((player, code, message));

    internal void Save()
    {
        var walletPushes = 0;
        foreach (var player in players.Values)
        {
            var isPushed = pushes.Exists(push => push.Player == player.Id && push.Code == MessageCodeZL.WALLET_BROADCAST);
            if (player.Row.Save(Database) && !isPushed)
                pushes.Insert(walletPushes++, (player.Id, MessageCodeZL.WALLET_BROADCAST, player.Wallet));
            if (player.Row.HasChanged)
            {
                Feature<PublicProfileCache>().Forget(player.Id);
                Afterwards(() => Server.World.PresenceOf(player.Id)?.NextCatchUp = 0);
            }
        }
        Records.Save();
    }

    /// <param name="asker">The session that waits for an answer. Other pushes to it must not be sent before that answer.</param>
    internal void Publish(ClientSession? asker)
    {
        // Clients ignore pushes before the answer to their login.
        if (asker is { PlayerId: 0 })
            asker.HoldPushes();
        foreach (var action in afterwards)
            Server.Guard("action after a transaction", action);
        foreach (var push in pushes)
            Server.World.PresenceOf(push.Player)?.Session.Push(push.Code, push.Message);
        asker?.HoldPushes();
    }
}
