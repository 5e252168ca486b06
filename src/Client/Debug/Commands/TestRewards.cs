using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Creates rewards for display that the server has not granted.</summary>
internal static class TestRewards
{
    public static Reward Money(int gold = 0, int gems = 0) =>
        new() { type = RewardType.Currency, currencies = new() { softCurrency = gold, hardCurrency = gems } };

    public static Reward Cards(SpellType card, int copies) =>
        new() { type = RewardType.Spell, spellType = (int)card, spellCount = copies };

    public static Reward Item(UpgradeCurrencyClass itemClass, UpgradeCurrencyTier tier) => new()
    {
        type = RewardType.UpgradeItem,
        currencies = new(),
        upgradeCurrency = new() { upgradeClass = itemClass, tier = tier, amount = 1 },
    };
}
