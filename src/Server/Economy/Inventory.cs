/*
 * Takes currency and upgrade items from a player, and adds rewards and experience. Pay checks a
 * whole cost before it deducts anything, while Grant passes each reward to Give, which adds to the
 * wallet or the card collection. Both reach item counts through ItemsOf, and gains go through Sum,
 * which rejects negative amounts and caps the total. Experience has its own path, which can end in
 * a LevelGained event.
 */
using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Charges players and grants them rewards. No other code may change what a player owns.</summary>
internal static class Inventory
{
    /// <summary>Charges all of the cost or nothing. If the player cannot pay, the whole transaction is refused.</summary>
    public static bool Pay(this Player player, CurrencyTransaction cost)
    {
        var wallet = player.Wallet;
        // Entries of the same kind are added up first, so that a cost cannot pass by being split:
        // two entries of 3 against 5 held count as 6 and are refused.
        var items = cost.upgradeCurrencies.GroupBy(item => (item.upgradeClass, item.tier))
            .Select(kind => (Held: ItemsOf(wallet, kind.First()), Amount: kind.Sum(item => item.amount))).ToList();
        // Subtracting a negative price would add to the wallet, so it is refused like one that is
        // too high.
        if (cost.softCurrency < 0 || cost.hardCurrency < 0 || cost.upgradeCurrencies.Exists(item => item.amount < 0)
            || cost.softCurrency > wallet.softCurrency || cost.hardCurrency > wallet.hardCurrency
            || items.Exists(item => item.Amount > item.Held.amount))
        {
            player.Transaction.Refuse();
            return false;
        }
        // Every check has passed by now, so no part of the cost can be taken without the rest.
        wallet.softCurrency -= cost.softCurrency;
        wallet.hardCurrency -= cost.hardCurrency;
        items.ForEach(item => item.Held.amount -= item.Amount);
        return true;
    }

    public static bool PayGold(this Player player, int amount) => player.Pay(new CurrencyTransaction { softCurrency = amount });

    public static bool PayGems(this Player player, int amount) => player.Pay(new CurrencyTransaction { hardCurrency = amount });

    /// <summary>Grants cards, currency and items. Returns the rewards that are not empty, for the answer.</summary>
    public static List<Reward> Grant(this Player player, params IEnumerable<Reward> rewards) =>
        [.. rewards.Where(reward => Give(player, reward))];

    /// <summary>Grants experience, up to the highest enabled level. The client must add the same amount itself.</summary>
    public static void GrantExperience(this Player player, int amount)
    {
        // This only records the bonus. It is paid at a later login through AddExperience, which
        // must not call this method, or the bonus would earn a bonus.
        VipBonus.AddPendingExperience(player, amount);
        player.AddExperience(amount);
    }

    /// <summary>Adds experience without the VIP bonus.</summary>
    public static void AddExperience(this Player player, int amount)
    {
        var info = player.Info;
        var levels = player.Transaction.Mechanics.LevelSettings;
        var formerLevel = info.level;
        info.experience = Sum(info.experience, amount);
        // Without level settings, the experience has no cap here and the level stays as it was.
        info.experience = levels?.CapExperience(info.experience) ?? info.experience;
        info.level = levels?.ConvertExperienceToLevel(info.experience) ?? formerLevel;
        // One event covers all levels gained at once. Listeners compare the former level with the
        // new one, so the level must be set before this.
        if (info.level > formerLevel)
            player.Transaction.Raise(new LevelGained(player, formerLevel));
    }

    private static bool Give(Player player, Reward reward)
    {
        var wallet = player.Wallet;
        switch (reward)
        {
            case { type: RewardType.Currency, currencies: { } money }:
                wallet.softCurrency = Sum(wallet.softCurrency, money.softCurrency);
                wallet.hardCurrency = Sum(wallet.hardCurrency, money.hardCurrency);
                return money.softCurrency > 0 || money.hardCurrency > 0;
            case { type: RewardType.UpgradeItem, upgradeCurrency: { } items }:
                // The entry is created even for an amount of 0. Wallets.Initialize relies on that,
                // although such a reward is left out of the answer.
                var held = ItemsOf(wallet, items);
                held.amount = Sum(held.amount, items.amount);
                return items.amount > 0;
            // Without this case, a reward of no copies would still unlock the card.
            case { type: RewardType.Spell, spellCount: 0 }:
                return false;
            case { type: RewardType.Spell }:
                var card = player.Card(reward.spellType) ?? Unlock(player, reward.spellType);
                card.count = Sum(card.count, reward.spellCount);
                return true;
            default:
                throw new ArgumentException($"Cards, currency and items can be granted, but not {reward.type}.", nameof(reward));
        }
    }

    /// <summary>Adds the card to the collection, without a copy.</summary>
    public static UserCardInfo Unlock(this Player player, int spellType)
    {
        player.State.cards.Add(new UserCardInfo { spellType = spellType, isNew = true });
        player.Info.cardsObtained = player.State.cards.Count;
        return player.State.cards[^1];
    }

    /// <summary>
    /// Returns the wallet's own entry, not a copy, so callers change the wallet through it. A
    /// missing kind is added with amount 0.
    /// </summary>
    private static UpgradeCurrency ItemsOf(Wallet wallet, UpgradeCurrency kind)
    {
        var held = wallet.upgradeCurrencies.Find(item => item.upgradeClass == kind.upgradeClass && item.tier == kind.tier);
        if (held == null)
            wallet.upgradeCurrencies.Add(held = new UpgradeCurrency { upgradeClass = kind.upgradeClass, tier = kind.tier });
        return held;
    }

    private static int Sum(int held, int gain)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(gain);
        // Added as long, so that 2,147,483,000 + 1,000 stops at 2,147,483,647 instead of wrapping
        // to a negative number.
        return (int)Math.Min((long)held + gain, int.MaxValue);
    }
}
