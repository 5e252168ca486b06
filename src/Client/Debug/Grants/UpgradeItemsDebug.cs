using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

public static class UpgradeItemsDebug
{
    private const string Prefix = "UpgradeItems.";

    [ExecutableCommand(Prefix)]
    public static void Give(int amount, UpgradeCurrencyTier tier, UpgradeCurrencyClass upgradeClass) =>
        Send([new UpgradeCurrency { amount = amount, tier = tier, upgradeClass = upgradeClass }]);

    [ExecutableCommand(Prefix)]
    public static void GiveAll(int amount) => Send(
        from itemClass in Enum.GetValues<UpgradeCurrencyClass>()
        from tier in Enum.GetValues<UpgradeCurrencyTier>()
        where itemClass != UpgradeCurrencyClass.UndefinedClass && tier != UpgradeCurrencyTier.UndefinedTier
        select new UpgradeCurrency { amount = amount, tier = tier, upgradeClass = itemClass });

    [ExecutableCommand(Prefix)]
    public static string LogInventory() => string.Concat(WalletModel.Instance.AllUpgradeItems.Select(item => $"{item}\n"));

    [ExecutableCommand(Prefix)]
    public static void SmallUpgrade() => OpenCard()?.StartSmallUpgrade();

    [ExecutableCommand(Prefix)]
    public static void CardInfoPopupRefresh() => OpenCard()?.Refresh();

    private static void Send(IEnumerable<UpgradeCurrency> items)
    {
        var transaction = new CurrencyTransaction();
        transaction.upgradeCurrencies.AddRange(items);
        Handlers.ProcessTransaction.Tell(transaction);
    }

    /// <summary>Searches the whole scene, because the console may be in front of the popup.</summary>
    private static CardInfoRenderer? OpenCard()
    {
        var card = SceneObject.FindComponent<CardInfoPopup>()?.CardInfoRenderer;
        if (card is null)
            EngineLog.Error("Card Info Popup is not openede!");
        return card;
    }
}
