using System.Linq;
using System.Text.Json.Serialization;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>The ranking of all players by rating, and the ranking at the end of yesterday. Positions count from 0.</summary>
[StoredAs("Ranks")]
internal sealed class Ranks : Feature
{
    private const int NoPosition = -1;

    /// <summary>Among players with equal rating, the newer account comes first, as in the client's list of friends.</summary>
    private const string BestFirst = "ORDER BY rating DESC, id DESC";

    public override string[] Migrations =>
    [
        """
        CREATE INDEX playersByRating ON players (rating, id);
        CREATE TABLE formerRanks (id INTEGER PRIMARY KEY, position INTEGER NOT NULL);
        """,
    ];

    public static List<long> Best(Transaction transaction, int count) =>
        transaction.Database.Read($"SELECT id FROM players {BestFirst} LIMIT $count", row => row.GetInt64(0), ("count", count));

    public static int PositionOf(Player player) => player.Transaction.Database.Read(
        "SELECT count(*) FROM players WHERE (rating, id) > ($rating, $id)",
        row => row.GetInt32(0), ("rating", player.Info.rating), ("id", player.Id)).Single();

    public static int FormerPositionOf(long player, Transaction transaction) => transaction.Database.Read(
        "SELECT position FROM formerRanks WHERE id = $id", row => row.GetInt32(0), ("id", player)).SingleOrDefault(NoPosition);

    public override void Login(Player player, WizardLoginResponse answer) =>
        answer.userInfo!.previousGlobalPosition = FormerPositionOf(player.Id, player.Transaction);

    public override void Start(Transaction transaction) => Tick(transaction);

    public override void Tick(Transaction transaction)
    {
        var last = transaction.Records.Single<LastUpdate>();
        if (last.Day == UnixTime.StartOfDay(transaction.Now))
            return;
        last.Day = UnixTime.StartOfDay(transaction.Now);
        transaction.Database.Execute("DELETE FROM formerRanks");
        transaction.Database.Execute($"INSERT INTO formerRanks SELECT id, row_number() OVER ({BestFirst}) - 1 FROM players");
    }

    [StoredAs("Ranks.Noted")]
    internal sealed class LastUpdate
    {
        [JsonPropertyName("Day")] public long Day;
    }
}
