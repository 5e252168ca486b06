using System.Linq;

namespace Gloamcraft.Server;

/// <summary>Raised after a battle was recorded. The id of a bot is 0.</summary>
internal sealed record BattleRecorded(Transaction Transaction, long Left, long Right, long Bytes);

/// <summary>
/// Deletes recorded battles when no player can find them any more. If the disk space is used up, those of the players with the
/// largest recordings are deleted first.
/// </summary>
[StoredAs("Recordings")]
internal sealed class Recordings : Feature, IListener<BattleRecorded>, IListener<AccountDeleted>
{
    private const string Size = "length(summary) + length(recording)";

    private readonly Dictionary<long, long> bytesOfPlayer = [];
    private long bytes;

    public override void Start(Transaction transaction) => transaction.Database.Read(
        $"SELECT leftPlayer, rightPlayer, {Size} FROM battles",
        row =>
        {
            Count(row.GetInt64(0), row.GetInt64(1), row.GetInt64(2));
            return true;
        });

    public void Handle(BattleRecorded recorded)
    {
        var transaction = recorded.Transaction;
        foreach (var player in new[] { recorded.Left, recorded.Right }.Where(player => player != 0))
        {
            // One battle has just left the player's history. Those before it are kept for their other players.
            HistoryOf(player, Limits.RecordingsOfPlayer, 1).ForEach(battle => DeleteIfUnseen(transaction, battle));
        }
        transaction.Afterwards(() => Count(recorded.Left, recorded.Right, recorded.Bytes));
        if (bytes + recorded.Bytes > (long)Server.Options.MegabytesOfRecordings << 20)
        {
            var heaviest = bytesOfPlayer.MaxBy(player => player.Value).Key;
            Delete(transaction, "number IN (SELECT number FROM battles WHERE $id IN (leftPlayer, rightPlayer) ORDER BY number "
                + FormattableString.Invariant($"LIMIT {Limits.RecordingsAtOnce})"), heaviest);
        }
    }

    /// <summary>Keeps battles that an opponent can still find, including this player's actions.</summary>
    public void Handle(AccountDeleted deleted) =>
        HistoryOf(deleted.Player.Id, 0, -1).ForEach(battle => DeleteIfUnseen(deleted.Player.Transaction, battle));

    private List<(long Number, long Other)> HistoryOf(long player, int from, int count) => Server.Database.Read(
        "SELECT number, leftPlayer + rightPlayer - $player FROM battles WHERE leftPlayer = $player OR rightPlayer = $player "
        + "ORDER BY number DESC LIMIT $count OFFSET $from",
        row => (row.GetInt64(0), row.GetInt64(1)), ("player", player), ("from", from), ("count", count));

    /// <summary>Deletes a battle that one player cannot find any more, unless the other player can.</summary>
    private void DeleteIfUnseen(Transaction transaction, (long Number, long Other) battle)
    {
        if (transaction.Find(battle.Other) == null
            || !HistoryOf(battle.Other, 0, Limits.RecordingsOfPlayer).Exists(seen => seen.Number == battle.Number))
        {
            Delete(transaction, "number = $id", battle.Number);
        }
    }

    private void Delete(Transaction transaction, string which, long id)
    {
        var deleted = transaction.Database.Read(
            $"DELETE FROM battles WHERE {which} RETURNING leftPlayer, rightPlayer, {Size}",
            row => (Left: row.GetInt64(0), Right: row.GetInt64(1), Bytes: row.GetInt64(2)), ("id", id));
        transaction.Afterwards(() => deleted.ForEach(battle => Count(battle.Left, battle.Right, -battle.Bytes)));
    }

    private void Count(long left, long right, long change)
    {
        bytes += change;
        foreach (var player in new[] { left, right }.Where(player => player != 0))
        {
            var changed = bytesOfPlayer.GetValueOrDefault(player) + change;
            if (changed > 0)
                bytesOfPlayer[player] = changed;
            else
                bytesOfPlayer.Remove(player);
        }
    }
}
