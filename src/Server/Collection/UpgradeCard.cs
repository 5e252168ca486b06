using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Raised after a card was upgraded.</summary>
internal sealed record CardUpgraded(Player Player, UserCardInfo Card);

/// <summary>Upgrades a card to its next level. This costs copies, items and gold, and gems for missing gold.</summary>
internal sealed class UpgradeCard() : PlayerOperation<UpgradeCardRequest, UpgradeCardResponse>(Handlers.UpgradeCard)
{
    protected override UpgradeCardResponse? Answer(UpgradeCardRequest request, Player player, Transaction transaction)
    {
        if (player.Card(request.spell) is not { } stored || new SpellDefinition(stored) is not { HaveEnoughCards: true } card)
            return null;
        var cost = CostOf(card, request.currency, transaction.Mechanics);
        if (cost == null || !IsExpected(cost, request) || !player.Pay(cost))
            return null;
        var experience = card.LevelUp();
        stored.level = card.Level;
        stored.subLevel = card.SubLevel;
        stored.count = card.Count;
        player.GrantExperience(experience);
        transaction.Raise(new CardUpgraded(player, stored));
        return new UpgradeCardResponse { status = SimpleStatus.Success, gainedXp = experience, transaction = cost };
    }

    private static CurrencyTransaction? CostOf(SpellDefinition card, CurrencyType currency, SettingsProvider mechanics)
    {
        CurrencyTransaction? cost = currency switch
        {
            CurrencyType.Soft => new() { softCurrency = card.GoldUpgradeCost },
            CurrencyType.Hard => new() { hardCurrency = mechanics.EconomySettings!.GoldToGems(card.GoldUpgradeCost) },
            _ => null,
        };
        cost?.upgradeCurrencies.AddRange(card.UpgradeCurrencyCost);
        return cost;
    }

    /// <summary>Whether the price is the one that the player has seen.</summary>
    private static bool IsExpected(CurrencyTransaction cost, UpgradeCardRequest request) =>
        request.expectedPrice == cost.softCurrency + cost.hardCurrency
        && request.expectedUpgradeCurrencies.Select(Plain).SequenceEqual(cost.upgradeCurrencies.Select(Plain));

    private static (UpgradeCurrencyClass, UpgradeCurrencyTier, int) Plain(UpgradeCurrency items) =>
        (items.upgradeClass, items.tier, items.amount);
}
