using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>What a matchmade battle wins and loses: rating, gold and a chest.</summary>
internal sealed class BattleStakes : Feature, IListener<BattleSettled>
{
    public void Hear(BattleSettled settled)
    {
        if (settled.Battle.type != BattleType.Multiplayer)
            return;
        var (player, stake) = (settled.Player, settled.Stake);
        var (info, stats) = (player.Info, player.Info.userStats ??= new UserStats());
        info.rating = Math.Max(0, info.rating + (settled.HasWon, settled.WasOvertime) switch
        {
            (true, false) => stake.winRatingChange,
            (true, true) => stake.winRatingChangeOvertime,
            (false, false) => stake.loseRatingChange,
            _ => stake.loseRatingChangeOvertime,
        });
        info.arenaLevel = Server.Mechanics.ArenaSettings?.GetLevel(info.rating) ?? info.arenaLevel;
        stats.highestRating = Math.Max(stats.highestRating, info.rating);
        stats.totalBattlesPlayed++;
        if (!settled.HasWon)
            return;
        stats.battlesWon++;
        info.lastWinTimestamp = player.Now;
        player.Grant(Rewards.Gold(stake.winGold));
        if (stake.winChest is { } chest && player.State.chests.TrueForAll(other => other.slot != chest.slot))
            player.State.chests.Add(chest);
    }
}
