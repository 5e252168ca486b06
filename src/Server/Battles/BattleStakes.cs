using System.Text.Json.Serialization;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>The rewards and losses of a matchmade battle: rating, gold and a chest. Other battles have none.</summary>
[StoredAs("BattleStakes")]
internal sealed class BattleStakes : Feature, IListener<BattleArranged>, IListener<BattleSettled>
{
    private const double UsualEloDivider = 400;
    private const int NoSlot = -1;

    /// <summary>Changes the rating by the same rule as the client changes its own copy.</summary>
    public static void AddRating(Player player, int change)
    {
        var info = player.Info;
        var formerArena = info.arenaLevel;
        info.rating = Math.Max(0, info.rating + change);
        info.userStats!.highestRating = Math.Max(info.userStats.highestRating, info.rating);
        if (change != 0 && player.Transaction.Mechanics.ArenaSettings is { } arenas)
            info.arenaLevel = arenas.ArenaAfterChange(formerArena, info.rating);
        if (info.arenaLevel != formerArena)
            player.Transaction.Raise(new ArenaChanged(player, formerArena));
    }

    public void Handle(BattleArranged arranged)
    {
        var player = arranged.Player;
        var battle = arranged.Battle;
        if (battle.type != BattleType.Multiplayer)
            return;
        var (stake, opponent) = arranged.Participant == battle.leftPlayer
            ? (battle.leftPlayerBonuses!, battle.rightPlayer!)
            : (battle.rightPlayerBonuses!, battle.leftPlayer!);
        StakeRating(stake, player.Info.rating - opponent.userInfo!.rating);
        // The client shows these numbers after the battle. Nobody can lose more trophies than he has.
        stake.loseRatingChange = Math.Max(stake.loseRatingChange, -player.Info.rating);
        stake.loseRatingChangeOvertime = Math.Max(stake.loseRatingChangeOvertime, -player.Info.rating);
        stake.winGold = PlainGold(player) + VipBonus.GoldOnTop(player, PlainGold(player));
        // This is set even if all slots are full, because the client shows which chest was missed.
        stake.winChest = NextChest(player);
        // The client adds the chest when it shows the end, and the server a little later. Until then, the player may open others.
        stake.winChest?.slot = ChestSlots.LowestFree(player) ?? NoSlot;
    }

    public void Handle(BattleSettled settled)
    {
        if (settled.Battle.type != BattleType.Multiplayer)
            return;
        var player = settled.Player;
        var stake = settled.Stake;
        if (settled.HasWon)
            PayWinner(player, stake);
        Count(player.Info, settled.HasWon);
        AddRating(player, (settled.HasWon, settled.WasOvertime) switch
        {
            (true, false) => stake.winRatingChange,
            (true, true) => stake.winRatingChangeOvertime,
            (false, false) => stake.loseRatingChange,
            (false, true) => stake.loseRatingChangeOvertime,
        });
    }

    private static void Count(UserInfo info, bool hasWon)
    {
        var stats = info.userStats!;
        stats.totalBattlesPlayed++;
        stats.battlesWon += hasWon ? 1 : 0;
        (stats.streak, info.consecutiveLosses) = hasWon ? (stats.streak + 1, 0) : (0, info.consecutiveLosses + 1);
    }

    private static void PayWinner(Player player, BattleInfo.BattleBonuses stake)
    {
        player.Info.lastWinTimestamp = player.Now;
        var gold = Wallets.GrantBattleGold(player, stake.winGold);
        player.State.vipInfo!.goldSurplus += Math.Max(0, gold - PlainGold(player));
        if (stake.winChest is { slot: not NoSlot } chest && ChestSlots.Add(player, chest) != null)
            player.Record<ChestSequence>().Kept++;
    }

    private static int PlainGold(Player player) =>
        player.Transaction.Mechanics.ArenaSettings?.GetrArenaInfo(player.Info.arenaLevel)?.WinGold ?? 0;

    private static ChestInfo? NextChest(Player player)
    {
        var mechanics = player.Transaction.Mechanics;
        if (mechanics.ChestSettings?.chestTypeSequence is not { Count: > 0 } sequence)
            return null;
        var type = Enum.Parse<ChestType>(sequence[player.Record<ChestSequence>().Kept % sequence.Count]);
        return Chests.Describe(mechanics, type, Math.Max(1, player.Info.arenaLevel));
    }

    private void StakeRating(BattleInfo.BattleBonuses stake, int lead)
    {
        var rules = Server.Mechanics.MatchMakingSettings ?? new();
        var chance = 1 / (1 + Math.Pow(10, -lead / (rules.eloDivider > 0 ? rules.eloDivider : UsualEloDivider)));
        stake.winRatingChange = Math.Max(1, (int)Math.Round(rules.eloK * (1 - chance)));
        stake.loseRatingChange = -(int)Math.Round(rules.eloK * chance / Math.Max(1, rules.loosingDivider));
        stake.winRatingChangeOvertime = Math.Max(1, InOvertime(stake.winRatingChange, rules.overtimeRatingModifierWinner));
        stake.loseRatingChangeOvertime = InOvertime(stake.loseRatingChange, rules.overtimeRatingModifierLooser);
    }

    private static int InOvertime(int change, float modifier) => modifier == 0 ? change : (int)Math.Round(change * modifier);

    /// <summary>The position in the fixed sequence of chests. It advances only if the player gets the chest.</summary>
    [StoredAs("BattleStakes.ChestSequence")]
    private sealed class ChestSequence
    {
        [JsonPropertyName("Kept")] public int Kept;
    }
}
