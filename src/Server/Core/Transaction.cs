using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// One change of the world, which happens as a whole or not at all, while nothing else does. Players, records and the database
/// are changed freely. What was refused or has thrown leaves nothing behind; otherwise all is saved, and then pushed.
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

    /// <summary>Milliseconds since 1970; the same from beginning to end.</summary>
    public long Now { get; }

    public Random Random => Server.Options.Random;

    /// <summary>Meanwhile it is the default provider as well, so the rules that the client shares can be asked.</summary>
    public SettingsProvider Mechanics => Server.Mechanics;

    /// <summary>For a feature's own tables. Queries see players and records as they were before this transaction.</summary>
    public Database Database => Open.Server.Database;

    /// <summary>What belongs to no single player.</summary>
    public WorldRecords Records { get; }

    public bool IsRefused { get; private set; }

    internal bool IsOpen { get; set; } = true;

    /// <summary>The one answer that may go out after a refusal.</summary>
    internal object? Refusal { get; private set; }

    internal Transaction Open => IsOpen ? this : throw new InvalidOperationException("The transaction is over.");

    public Player? Find(long id)
    {
        if (players.TryGetValue(id, out var known))
            return known;
        return PlayerRow.Read(Database, id) is { } row ? players[id] = new Player(this, id, row) : null;
    }

    /// <summary>To look at somebody only, which costs much less.</summary>
    public PublicProfile? Look(long id) =>
        players.TryGetValue(id, out var known)
            ? new PublicProfile(known.Info, GuildAffairs.Of(known))
            : Feature<PublicProfileCache>().Find(id);

    /// <summary>A new player for an account, welcomed by every feature.</summary>
    public Player CreatePlayer(long account, string name, bool isVeteran = false)
    {
        var player = new Player(this, account, PlayerRow.Insert(Database, account, name));
        players.Add(account, player);
        Server.Features.Welcome(player);
        foreach (var feature in isVeteran ? Server.Features.All : [])
            feature.MakeVeteran(player);
        return player;
    }

    public T Feature<T>() where T : Feature => Server.Features.Get<T>();

    /// <summary>Tells every feature that listens, now.</summary>
    public void Raise<TEvent>(TEvent happened)
    {
        foreach (var listener in Server.Features.All.OfType<IListener<TEvent>>())
            listener.Hear(happened);
    }

    /// <summary>Nothing of this transaction will be saved or pushed.</summary>
    public void Refuse() => IsRefused = true;

    /// <summary>A refusal that has something to say: <c>return transaction.Refuse(new Answer { ... })</c>.</summary>
    public TAnswer Refuse<TAnswer>(TAnswer answer) where TAnswer : class, IMessage
    {
        (IsRefused, Refusal) = (true, answer);
        return answer;
    }

    /// <summary>Runs once all is saved, still under the world's lock: the place to change what lives in memory.</summary>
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
                Feature<PublicProfileCache>().Forget(player.Id);
        }
        Records.Save();
    }

    /// <param name="asker">Who waits for an answer, which no later push may overtake.</param>
    internal void Publish(ClientSession? asker)
    {
        // Who logs in has no ear for pushes before the answer.
        if (asker is { PlayerId: 0 })
            asker.HoldPushes();
        foreach (var action in afterwards)
            Server.Guard("what follows a transaction", action);
        foreach (var push in pushes)
            Server.World.PresenceOf(push.Player)?.Session.Push(push.Code, push.Message);
        asker?.HoldPushes();
    }
}
