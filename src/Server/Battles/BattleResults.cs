using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Stores the recording of every battle, and raises the event that it is settled.</summary>
[StoredAs("BattleResults")]
internal sealed class BattleResults : Feature
{
    private const int PageSize = 10;

    private static readonly Serializer Codec = new();

    public override string[] Migrations =>
    [
        """
        CREATE TABLE IF NOT EXISTS battles (
            number INTEGER PRIMARY KEY, id TEXT NOT NULL UNIQUE, leftPlayer INTEGER NOT NULL, rightPlayer INTEGER NOT NULL,
            summary BLOB NOT NULL, recording BLOB NOT NULL);
        CREATE INDEX IF NOT EXISTS battlesOfLeft ON battles (leftPlayer);
        CREATE INDEX IF NOT EXISTS battlesOfRight ON battles (rightPlayer);
        """,
    ];

    public override void Login(Player player, WizardLoginResponse answer) => answer.battleHistory.AddRange(HistoryOf(player, 0));

    public static void Settle(
        Transaction transaction, OnlineBattle battle, CreepOwner winner, bool wasOvertime, List<RemoteTick> ticks)
    {
        if (winner == CreepOwner.UndefinedCreepOwner)
            return;
        if (ticks.Count > 0)
            Record(transaction, battle.Info, (battle.Left.PlayerId, battle.Right.PlayerId), winner, ticks);
        // The battle ended within its last tick.
        var paysWinner = BattleRewardRules.PaysWinner(battle.Info.type, (ticks.Count - 1) * OnlineBattle.TickSize);
        foreach (var participant in battle.Players)
        {
            if (transaction.Find(participant.PlayerId) is not { } player)
                continue;
            var hasWon = winner == participant.Side;
            if (!hasWon || paysWinner)
            {
                transaction.Raise(new BattleSettled(player, participant.Side, battle.Info, hasWon, wasOvertime, ticks)
                {
                    QuestProgress = participant.QuestProgress,
                });
            }
            // Somebody who surrenders at once costs the opponent as much time as somebody who does not come.
            if (battle.IsBetweenStrangers && (!participant.HasLoaded || !hasWon && !paysWinner))
                transaction.Server.MatchMaker.NoteMissedBattle(transaction, participant);
            // That client learns about its rating, chests and quests only by a new login. The player may have logged in since the
            // end, but that was too early.
            lock (battle)
            {
                if (participant.LacksTheResult)
                    transaction.Server.World.AskToLogInAgain(player);
            }
        }
    }

    /// <summary>Returns the player's battles, the last one first.</summary>
    public static List<BattleHistoryInfo> HistoryOf(Player player, int offset) => player.Transaction.Database.Read(
        "SELECT summary FROM battles WHERE leftPlayer = $player OR rightPlayer = $player "
        + "ORDER BY number DESC LIMIT $count OFFSET $offset",
        row => Codec.Deserialize<BattleHistoryInfo>((byte[])row[0]),
        ("player", player.Id), ("count", PageSize), ("offset", Math.Max(0, offset)));

    public static GetReplayResponse? Recording(Transaction transaction, string battleId) => transaction.Database.Read(
        "SELECT recording FROM battles WHERE id = $id",
        row => Codec.Deserialize<GetReplayResponse>((byte[])row[0]), ("id", battleId)).FirstOrDefault();

    public static void Record(
        Transaction transaction, BattleInfo info, (long Left, long Right) players, CreepOwner winner, List<RemoteTick> ticks)
    {
        var summary = new BattleHistoryInfo
        {
            battleId = info.id,
            winner = winner,
            leftPlayer = info.leftPlayer,
            rightPlayer = info.rightPlayer,
            battleEndTime = transaction.Now,
        };
        var recording = new GetReplayResponse
        {
            battleHistoryInfo = summary,
            status = SimpleStatus.Success,
            battleType = info.type,
        };
        recording.allTicks.AddRange(ticks);
        // The ticks after this one may not have reached the players.
        var last = recording.allTicks[^1] = (RemoteTick)Codec.DeepClone(ticks[^1]);
        last.isLastTick = true;
        var shown = Codec.Serialize(summary);
        var kept = Codec.Serialize(recording);
        transaction.Database.Execute(
            "INSERT INTO battles (id, leftPlayer, rightPlayer, summary, recording) "
            + "VALUES ($id, $left, $right, $summary, $recording)",
            ("id", info.id), ("left", players.Left), ("right", players.Right), ("summary", shown), ("recording", kept));
        transaction.Raise(new BattleRecorded(transaction, players.Left, players.Right, shown.Length + kept.Length));
    }
}
