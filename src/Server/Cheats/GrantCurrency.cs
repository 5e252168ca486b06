using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Gold, gems and items for nothing. It is a cheat whatever reason is given: no screen of the game asks for it.
/// </summary>
internal sealed class GrantCurrency() : PlayerOperation<CurrencyTransaction,
ProcessTransactionResponse>(Handlers.ProcessTransaction)
{
    protected override bool IsCheat => true;

    protected override ProcessTransactionResponse? Answer(CurrencyTransaction request, Player player, Transaction transaction)
    {
        if (request.upgradeCurrencies.Exists(items =>
            items.amount < 0 || !Rewards.ItemKinds.Contains((items.upgradeClass, items.tier))))
        {
            return null;
        }
        player.Grant(Rewards.Gold(Math.Max(0, request.softCurrency)), Rewards.Gems(Math.Max(0, request.hardCurrency)));
        player.Grant(request.upgradeCurrencies.Select(items => Rewards.Items(items.upgradeClass, items.tier, items.amount)));
        // An amount below zero is taken.
        var isPaid = player.PayGold(-Math.Min(0, request.softCurrency)) && player.PayGems(-Math.Min(0, request.hardCurrency));
        return isPaid ? new ProcessTransactionResponse { success = true } : null;
    }
}
