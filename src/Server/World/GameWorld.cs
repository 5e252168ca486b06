using System.Collections.Concurrent;
using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>The players of the one game world.</summary>
internal sealed class GameWorld(GameServer server, Database database)
{
    private const int WorldId = 1;

    private static readonly Serializer codec = new();

    /// <summary>Everybody who was needed since the start: two battles must never change two copies of one player.</summary>
    private readonly ConcurrentDictionary<long, Player> players = new();

    /// <summary>Anything but LOGIN keeps players out.</summary>
    public OSLoginStatus Status { get; set; } = OSLoginStatus.LOGIN;

    public bool AcceptsRegistrations { get; set; } = true;

    public GameworldInfo Info => new() { id = WorldId, address = server.PublicAddress, port = server.WorldPort };

    public IEnumerable<Player> Online => players.Values.Where(player => player.IsOnline);

    public Player? Find(long id)
    {
        if (players.TryGetValue(id, out var known))
            return known;
        var read = database.Read("SELECT state, wallet FROM players WHERE id = $id",
            row => new Player(codec.Deserialize<WizardLoginResponse>((byte[])row[0]), codec.Deserialize<Wallet>((byte[])row[1])), ("id", id));
        return read.Count == 0 ? null : players.GetOrAdd(id, read[0]);
    }

    /// <summary>The player of an account, who is made when there is none yet.</summary>
    public Player FindOrCreate(long id, string name)
    {
        if (Find(id) is { } found)
            return found;
        var player = players.GetOrAdd(id, NewPlayer.Create(id, name, server.Mechanics));
        Save(player);
        return player;
    }

    public void Save(Player player)
    {
        lock (player)
        {
            database.Execute(
                "INSERT INTO players (id, name, rating, state, wallet) VALUES ($id, $name, $rating, $state, $wallet) "
                + "ON CONFLICT (id) DO UPDATE SET name = $name, rating = $rating, state = $state, wallet = $wallet",
                ("id", player.Id), ("name", player.Info.name), ("rating", player.Info.rating),
                ("state", codec.Serialize(player.State)), ("wallet", codec.Serialize(player.Wallet)));
        }
    }
}
