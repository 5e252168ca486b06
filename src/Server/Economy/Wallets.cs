using System.Linq;

namespace Gloamcraft.Server;

/// <summary>What a wallet says beside its amounts: all kinds of items, and the gold that battles can still pay today.</summary>
internal sealed class Wallets : Feature, IListener<LevelGained>
{
    /// <summary>Takes from the day's rest what it has, up to the amount. Returns what was given.</summary>
    public static int GrantBattleGold(Player player, int amount)
    {
        BeginDayIfDue(player);
        var gold = Math.Min(amount, player.Wallet.remainingDailySoftCurrency);
        player.Wallet.remainingDailySoftCurrency -= gold;
        player.Grant(Rewards.Gold(gold));
        return gold;
    }

    /// <summary>A client keeps its count of a kind that a push leaves out.</summary>
    public override void Welcome(Player player) =>
        player.Grant(Rewards.ItemKinds.Select(kind => Rewards.Items(kind.Class, kind.Tier, 0)));

    public override void CatchUp(Player player) => BeginDayIfDue(player);

    public void Hear(LevelGained gained)
    {
        var player = gained.Player;
        player.Wallet.remainingDailySoftCurrency += Cap(player, player.Info.level) - Cap(player, gained.FormerLevel);
    }

    private static void BeginDayIfDue(Player player)
    {
        if (player.Now < player.Wallet.nextSoftCurrencyCapResetTimestamp)
            return;
        player.Wallet.nextSoftCurrencyCapResetTimestamp = UnixTime.StartOfNextDay(player.Now);
        player.Wallet.remainingDailySoftCurrency = Cap(player, player.Info.level);
    }

    private static int Cap(Player player, int level) =>
        (player.Transaction.Mechanics.BattleRewardSettings ?? new()).DailyGoldCap(level);
}
