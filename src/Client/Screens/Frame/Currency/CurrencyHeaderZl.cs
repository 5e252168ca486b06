/*
 * Copies the wallet's hard and soft currency into two counters, once at start and again on every
 * WalletModel.ModelUpdated event.
 */
namespace Gloamcraft.Client;

/// <summary>Two small counters that show the current wallet.</summary>
public sealed class CurrencyHeaderZl : NGroup
{
    [Authored(Required = true)] private CurrencyGroupZL goldCurrencyButton;
    [Authored(Required = true)] private CurrencyGroupZL premiumCurrencyButton;

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(WalletModel.Instance, WalletModel.ModelUpdated, UpdateHeader);
        UpdateHeader();
    }

    private void UpdateHeader()
    {
        // Reads Amount, whereas ApplicationHeaderController.FillData shows AmountWithReservations.
        premiumCurrencyButton.Amount = WalletModel.Instance.HardCurrency.Amount;
        goldCurrencyButton.Amount = WalletModel.Instance.SoftCurrency.Amount;
    }
}
