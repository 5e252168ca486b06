using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>A battle that was running when its server ended.</summary>
/// <param name="Moment">The time of its last entry in the journal.</param>
internal sealed record UnfinishedBattle(BattleInfo Info, long Left, long Right, List<RemoteTick> Ticks, long Moment);

/// <summary>Stores the ticks of running battles, so that they survive a crash or restart of the server.</summary>
[StoredAs("BattleJournal")]
internal sealed class BattleJournal : Feature
{
    public override string[] Migrations =>
    [
        """
        CREATE TABLE battlesUnderWay (
            id TEXT PRIMARY KEY, leftPlayer INTEGER NOT NULL, rightPlayer INTEGER NOT NULL, info BLOB NOT NULL,
            moment INTEGER NOT NULL) WITHOUT ROWID;
        CREATE TABLE ticksUnderWay (
            battle TEXT NOT NULL REFERENCES battlesUnderWay (id) ON DELETE CASCADE, number INTEGER NOT NULL, ticks BLOB NOT NULL,
            moment INTEGER NOT NULL, PRIMARY KEY (battle, number)) WITHOUT ROWID;
        """,
    ];

    public void Begin(Transaction transaction, BattleInfo info, long left, long right) => transaction.Database.Execute(
        "INSERT INTO battlesUnderWay VALUES ($id, $left, $right, $info, $moment)",
        ("id", info.id), ("left", left), ("right", right), ("info", Server.Codec.Serialize(info)), ("moment", transaction.Now));

    /// <param name="number">The number of the first of these ticks.</param>
    public void Continue(Transaction transaction, string battle, int number, byte[] ticks) =>
        transaction.Database.Execute(
            // The battle may have ended in the meantime.
            "INSERT INTO ticksUnderWay SELECT id, $number, $ticks, $moment FROM battlesUnderWay WHERE id = $battle",
            ("battle", battle), ("number", number), ("ticks", ticks), ("moment", transaction.Now));

    public void End(Transaction transaction, string battle) =>
        transaction.Database.Execute("DELETE FROM battlesUnderWay WHERE id = $battle", ("battle", battle));

    public List<UnfinishedBattle> Read(Transaction transaction) => transaction.Database.Read(
        "SELECT id, leftPlayer, rightPlayer, info, moment FROM battlesUnderWay",
        row =>
        {
            var ticks = new List<RemoteTick>();
            var moment = row.GetInt64(4);
            transaction.Database.Read(
                "SELECT ticks, moment FROM ticksUnderWay WHERE battle = $battle ORDER BY number",
                part =>
                {
                    ticks.AddRange(Server.Codec.Deserialize<TickFinishedBroadcast>((byte[])part[0]).ticks);
                    return moment = part.GetInt64(1);
                },
                ("battle", row.GetString(0)));
            var info = Server.Codec.Deserialize<BattleInfo>((byte[])row[3]);
            return new UnfinishedBattle(info, row.GetInt64(1), row.GetInt64(2), ticks, moment);
        });
}
