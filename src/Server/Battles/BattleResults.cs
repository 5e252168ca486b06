using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>What a battle leaves behind: ratings, gold and chests, and its recording.</summary>
internal static class BattleResults
{
    private const int PageSize = 10;

    private static readonly Serializer codec = new();

    public static void Settle(GameServer server, OnlineBattle battle, CreepOwner winner, bool wasOvertime, List<RemoteTick> ticks)
    {
        var info = battle.Info;
        var summary = new BattleHistoryInfo
        {
            battleId = info.id, winner = winner, leftPlayer = info.leftPlayer, rightPlayer = info.rightPlayer, battleEndTime = server.Now,
        };
        if (ticks.Count > 0 && winner != CreepOwner.UndefinedCreepOwner)
        {
            var recording = new GetReplayResponse { battleHistoryInfo = summary, status = SimpleStatus.Success, battleType = info.type };
            recording.allTicks.AddRange(ticks);
            // The others may still be on their way to a player.
            var last = recording.allTicks[^1] = (RemoteTick)codec.DeepClone(ticks[^1]);
            last.isLastTick = true;
            server.Database.Execute(
                "INSERT INTO battles (id, leftPlayer, rightPlayer, summary, recording) VALUES ($id, $left, $right, $summary, $recording)",
                ("id", info.id!), ("left", battle.Left.Player!.Id), ("right", battle.Right.Player?.Id ?? 0),
                ("summary", codec.Serialize(summary)), ("recording", codec.Serialize(recording)));
        }
        if (info.type != BattleType.Multiplayer || winner == CreepOwner.UndefinedCreepOwner)
            return;
        Reward(server, battle.Left.Player!, info.leftPlayerBonuses!, winner == CreepOwner.LeftPlayer, wasOvertime);
        if (battle.Right.Player != null)
            Reward(server, battle.Right.Player, info.rightPlayerBonuses!, winner == CreepOwner.RightPlayer, wasOvertime);
    }

    /// <summary>The player's battles, the last one first.</summary>
    public static List<BattleHistoryInfo> HistoryOf(GameServer server, long player, int offset) => server.Database.Read(
        "SELECT summary FROM battles WHERE leftPlayer = $player OR rightPlayer = $player ORDER BY number DESC LIMIT $count OFFSET $offset",
        row => codec.Deserialize<BattleHistoryInfo>((byte[])row[0]), ("player", player), ("count", PageSize), ("offset", Math.Max(0, offset)));

    public static GetReplayResponse? Recording(GameServer server, string battleId) => server.Database.Read(
        "SELECT recording FROM battles WHERE id = $id", row => codec.Deserialize<GetReplayResponse>((byte[])row[0]), ("id", battleId)).FirstOrDefault();

    private static void Reward(GameServer server, Player player, BattleInfo.BattleBonuses stake, bool hasWon, bool wasOvertime)
    {
        lock (player)
        {
            var (info, stats) = (player.Info, player.Info.userStats ??= new UserStats());
            info.rating = Math.Max(0, info.rating + (hasWon, wasOvertime) switch
            {
                (true, false) => stake.winRatingChange,
                (true, true) => stake.winRatingChangeOvertime,
                (false, false) => stake.loseRatingChange,
                _ => stake.loseRatingChangeOvertime,
            });
            info.arenaLevel = server.Mechanics.ArenaSettings?.GetLevel(info.rating) ?? info.arenaLevel;
            stats.highestRating = Math.Max(stats.highestRating, info.rating);
            stats.totalBattlesPlayed++;
            if (hasWon)
            {
                stats.battlesWon++;
                info.lastWinTimestamp = server.Now;
                player.Wallet.softCurrency += stake.winGold;
                if (stake.winChest is { } chest && player.State.chests.TrueForAll(other => other.slot != chest.slot))
                    player.State.chests.Add(chest);
            }
            server.World.Save(player);
            player.Push(MessageCodeZL.WALLET_BROADCAST, player.Wallet);
        }
    }
}
