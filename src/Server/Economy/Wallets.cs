using System.Linq;

namespace Gloamcraft.Server;

/// <summary>
/// Keeps the wallet's other data: an entry for each kind of item, and how much gold battles can still pay today.
/// </summary>
[StoredAs("Wallets")]
internal sealed class Wallets : Feature, IListener<LevelGained>
{
    /// <summary>Grants the amount, or what is left of today's limit. Returns what was granted.</summary>
    public static int GrantBattleGold(Player player, int amount)
    {
        BeginDayIfDue(player);
        var gold = Math.Min(amount, player.Wallet.remainingDailySoftCurrency);
        player.Wallet.remainingDailySoftCurrency -= gold;
        player.Grant(Rewards.Gold(gold));
        return gold;
    }

    /// <summary>Adds an entry for every kind of item. If a push leaves a kind out, the client keeps its old count.</summary>
    public override void Initialize(Player player) =>
        player.Grant(Rewards.ItemKinds.Select(kind => Rewards.Items(kind.Class, kind.Tier, 0)));

    public override long CatchUp(Player player)
    {
        BeginDayIfDue(player);
        return player.Wallet.nextSoftCurrencyCapResetTimestamp;
    }

    public void Handle(LevelGained gained)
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
