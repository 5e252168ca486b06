using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Grants gold, gems and items for free. It always counts as a cheat, whatever reason the request gives, because no screen of the
/// game uses it.
/// </summary>
internal sealed class GrantCurrency()
    : PlayerOperation<CurrencyTransaction, ProcessTransactionResponse>(Handlers.ProcessTransaction)
{
    public override bool IsCheat => true;

    protected override ProcessTransactionResponse? Answer(CurrencyTransaction request, Player player, Transaction transaction)
    {
        if (request.upgradeCurrencies.Exists(items =>
            items.amount < 0 || !Rewards.ItemKinds.Contains((items.upgradeClass, items.tier))))
        {
            return null;
        }
        player.Grant(Rewards.Gold(Math.Max(0, request.softCurrency)), Rewards.Gems(Math.Max(0, request.hardCurrency)));
        player.Grant(request.upgradeCurrencies.Select(items => Rewards.Items(items.upgradeClass, items.tier, items.amount)));
        // A negative amount is taken from the player.
        var isPaid = player.PayGold(-Math.Min(0, request.softCurrency)) && player.PayGems(-Math.Min(0, request.hardCurrency));
        return isPaid ? new ProcessTransactionResponse { success = true } : null;
    }
}
