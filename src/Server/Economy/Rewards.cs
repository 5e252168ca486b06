/*
 * Builds rewards in the shapes that Inventory.Grant accepts, setting the type together with the
 * field that is read for it. The player owns nothing until the result is granted.
 */
using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Creates the kinds of rewards that a client can show.</summary>
internal static class Rewards
{
    /// <summary>
    /// Must stay above ItemKinds: static fields are initialized in textual order, and ItemKinds
    /// reads this one.
    /// </summary>
    public static readonly UpgradeCurrencyClass[] ItemClasses =
        [UpgradeCurrencyClass.Void, UpgradeCurrencyClass.Realm, UpgradeCurrencyClass.Arcana];

    /// <summary>
    /// Three classes times three tiers give nine kinds. Wallets grants 0 of each to create the
    /// wallet's entries.
    /// </summary>
    public static readonly (UpgradeCurrencyClass Class, UpgradeCurrencyTier Tier)[] ItemKinds =
    [
        .. from itemClass in ItemClasses
        from tier in new[] { UpgradeCurrencyTier.Small, UpgradeCurrencyTier.Medium, UpgradeCurrencyTier.Large }
        select (itemClass, tier),
    ];

    public static Reward Gold(int amount) => new() { type = RewardType.Currency, currencies = new() { softCurrency = amount } };

    public static Reward Gems(int amount) => new() { type = RewardType.Currency, currencies = new() { hardCurrency = amount } };

    public static Reward Cards(SpellType card, int copies) =>
        new() { type = RewardType.Spell, spellType = (int)card, spellCount = copies };

    public static Reward Items(UpgradeCurrencyClass itemClass, UpgradeCurrencyTier tier, int amount) =>
        new()
        {
            type = RewardType.UpgradeItem,
            upgradeCurrency = new() { upgradeClass = itemClass, tier = tier, amount = amount },
        };
}
