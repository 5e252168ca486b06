using System.Linq;

namespace Gloamcraft.Server;

/// <summary>A battle has been kept, with so many bytes. A bot is player 0.</summary>
internal sealed record BattleRecorded(Transaction Transaction, long Left, long Right, long Bytes);

/// <summary>Recorded battles stay for as long as one of their players can find them, and while there is room.</summary>
internal sealed class Recordings : Feature, IListener<BattleRecorded>, IListener<AccountDeleted>
{
    private const string Size = "length(summary) + length(recording)";

    private long bytes;

    public override void Start(Transaction transaction) =>
        bytes = transaction.Database.Read($"SELECT ifnull(sum({Size}), 0) FROM battles", row => row.GetInt64(0)).Single();

    public void Hear(BattleRecorded recorded)
    {
        var transaction = recorded.Transaction;
        foreach (var player in new[] { recorded.Left, recorded.Right }.Where(player => player != 0))
        {
            foreach (var (number, other) in OldOnesOf(player, transaction.Database))
            {
                if (other == 0 || OldOnesOf(other, transaction.Database).Exists(old => old.Number == number))
                    Delete(transaction, "number = $id", number);
            }
        }
        transaction.Afterwards(() => bytes += recorded.Bytes);
        if (bytes + recorded.Bytes > (long)Server.Options.MegabytesOfRecordings << 20)
            Delete(transaction, "number IN (SELECT number FROM battles ORDER BY number LIMIT $id)", Limits.RecordingsAtOnce);
    }

    /// <summary>Those that an opponent can still find stay, with all that this one did there.</summary>
    public void Hear(AccountDeleted deleted) => Delete(deleted.Player.Transaction,
        "$id IN (leftPlayer, rightPlayer) AND NOT EXISTS "
        + "(SELECT 1 FROM players WHERE id <> $id AND id IN (leftPlayer, rightPlayer))", deleted.Player.Id);

    private static List<(long Number, long Other)> OldOnesOf(long player, Database database) => database.Read(
        "SELECT number, leftPlayer + rightPlayer - $player FROM battles WHERE leftPlayer = $player OR rightPlayer = $player "
        + "ORDER BY number DESC LIMIT -1 OFFSET $kept",
        row => (row.GetInt64(0), row.GetInt64(1)), ("player", player), ("kept", Limits.RecordingsOfPlayer));

    private void Delete(Transaction transaction, string which, long id)
    {
        var freed = transaction.Database.Read(
            $"DELETE FROM battles WHERE {which} RETURNING {Size}", row => row.GetInt64(0), ("id", id)).Sum();
        transaction.Afterwards(() => bytes -= freed);
    }
}
