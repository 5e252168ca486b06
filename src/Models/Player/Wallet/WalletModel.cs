using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>Gold, gems and upgrade items. The amounts change only through pushes from the server.</summary>
public class WalletModel : BaseWizardModel<WalletModel>
{
    private static readonly UpgradeCurrencyClass[] ShownClasses =
        [UpgradeCurrencyClass.Realm, UpgradeCurrencyClass.Void, UpgradeCurrencyClass.Arcana];

    private static readonly UpgradeCurrencyTier[] ShownTiers =
        [UpgradeCurrencyTier.Small, UpgradeCurrencyTier.Medium, UpgradeCurrencyTier.Large];

    private readonly List<UpgradeItem> upgradeItems = [];

    /// <summary>Gold.</summary>
    public WizardingResource SoftCurrency { get; } = new(CurrencyType.Soft);

    /// <summary>Gems.</summary>
    public WizardingResource HardCurrency { get; } = new(CurrencyType.Hard);

    /// <summary>The gold that the player can still earn from battles today.</summary>
    public int GoldCapRemaining { get; private set; }

    /// <summary>In server time.</summary>
    public long GoldCapTimeReset { get; private set; }

    /// <summary>All nine upgrade items, in display order.</summary>
    public List<UpgradeItem> AllUpgradeItems =>
        [.. from itemClass in ShownClasses from tier in ShownTiers select GetUpgradeItem(itemClass, tier)];

    public static Reason MakeReason(ReasonType type, string? item) => new() { type = type, item = item ?? "" };

    public override void SubscribeAll()
    {
        World.Subscribe(MessageCodeZL.WALLET_BROADCAST, OnWallet);
        SoftCurrency.Subscribe(UserResourceEvent.ReservationUpdated, DispatchModelUpdated);
        HardCurrency.Subscribe(UserResourceEvent.ReservationUpdated, DispatchModelUpdated);
    }

    public override void Clear()
    {
        base.Clear();
        SoftCurrency.Clear();
        HardCurrency.Clear();
        upgradeItems.Clear();
    }

    public WizardingResource GetCurrency(CurrencyType type) => type switch
    {
        CurrencyType.Soft => SoftCurrency,
        CurrencyType.Hard => HardCurrency,
        _ => throw new ArgumentOutOfRangeException(nameof(type)),
    };

    /// <summary>If the player has none of this kind yet, an entry with amount 0 is created.</summary>
    public UpgradeItem GetUpgradeItem(UpgradeCurrencyClass itemClass, UpgradeCurrencyTier tier)
    {
        foreach (var held in upgradeItems)
        {
            if (held.ItemClass == itemClass && held.Tier == tier)
                return held;
        }
        upgradeItems.Add(new UpgradeItem(itemClass, tier));
        return upgradeItems[^1];
    }

    public UpgradeItem GetUpgradeItem(UpgradeCurrency kind) => GetUpgradeItem(kind.upgradeClass, kind.tier);

    public List<UpgradeItem> GetUpgradeItems(UpgradeCurrencyClass itemClass) =>
        upgradeItems.FindAll(item => item.ItemClass == itemClass);

    /// <summary>Shows at most one popup. Gold is checked first.</summary>
    public bool CanAfford(CurrencyTransaction? price, bool showPopup) =>
        price == null
        || SoftCurrency.CanAfford(Math.Max(0, price.softCurrency), showPopup)
        && HardCurrency.CanAfford(Math.Max(0, price.hardCurrency), showPopup);

    public bool CanAfford(UpgradeItem price) =>
        GetUpgradeItem(price.ItemClass, price.Tier).AmountWithReservations >= price.Amount;

    public bool CanAfford(IEnumerable<UpgradeItem> prices) => prices.All(CanAfford);

    public void Reserve(IEnumerable<UpgradeItem> prices)
    {
        foreach (var price in prices)
            GetUpgradeItem(price.ItemClass, price.Tier).Reserve(price.Amount);
        DispatchModelUpdated();
    }

    public void RemoveFromReservation(IEnumerable<UpgradeCurrency> prices)
    {
        foreach (var price in prices)
            GetUpgradeItem(price).RemoveFromReservation(price.amount);
        DispatchModelUpdated();
    }

    /// <summary>Requests the currency from the server. The result arrives with the next wallet update.</summary>
    public void Give(CurrencyType type, int gain, ReasonType reason, string? reasonItem)
    {
        if (gain == 0)
            return;
        var isGold = GetCurrency(type) == SoftCurrency;
        Handlers.ProcessTransaction.Tell(new CurrencyTransaction
        {
            softCurrency = isGold ? gain : 0,
            hardCurrency = isGold ? 0 : gain,
            reason = MakeReason(reason, reasonItem),
        });
    }

    public void Spend(CurrencyType type, int amount, ReasonType reason, string? reasonItem) =>
        Give(type, -amount, reason, reasonItem);

    private void OnWallet(int handlerCode, object? message)
    {
        var wallet = (Wallet)message!;
        SoftCurrency.Amount = wallet.softCurrency;
        HardCurrency.Amount = wallet.hardCurrency;
        foreach (var items in wallet.upgradeCurrencies)
            GetUpgradeItem(items).Amount = items.amount;
        GoldCapTimeReset = wallet.nextSoftCurrencyCapResetTimestamp;
        GoldCapRemaining = wallet.remainingDailySoftCurrency;
        DispatchModelUpdated();
    }
}
