using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// Offers to buy a missing amount for gems. There is no exchange rate, so the price cannot be paid, and no screen opens this
/// popup.
/// </summary>
public class BuyMissingCurrencyPopup : Popup
{
    private const int PriceForMissingCurrency = int.MaxValue;

    [Authored(Required = true)] private NLabel messageLabel;

    private CurrencyType missingCurrency;
    private int missingCurrencyAmount;
    private Action? onClose;

    public static BuyMissingCurrencyPopup Show(CurrencyType currency, int price, Action? onClose = null) =>
        new MenuScope().Backdrop().CurrenciesOnly().Open<BuyMissingCurrencyPopup>(
            "UIPrefabs/Wallet/BuyMissingCurrencyPopup", popup => popup.Initialize(currency, price, onClose));

    protected override void OnConfirmClicked()
    {
        base.OnConfirmClicked();
        var wallet = WalletModel.Instance;
        if (!wallet.HardCurrency.CanAfford(PriceForMissingCurrency, showPopup: true))
            return;
        wallet.Spend(CurrencyType.Hard, PriceForMissingCurrency, ReasonType.BuyMissingCurrency, "");
        wallet.Give(missingCurrency, missingCurrencyAmount, ReasonType.BuyMissingCurrency, "");
        SafeSubscribe(wallet, WalletModel.ModelUpdated, () => Close(forceClose: true));
    }

    protected override void OnCancelClicked()
    {
        base.OnCancelClicked();
        Close(forceClose: true);
    }

    protected override void OnClose()
    {
        base.OnClose();
        onClose?.Invoke();
    }

    private void Initialize(CurrencyType currency, int price, Action? closed)
    {
        missingCurrency = currency;
        onClose = closed;
        missingCurrencyAmount = price - WalletModel.Instance.GetCurrency(currency).Amount;
        TitleLabel!.Label!.Text = NLocalization.Get("buy_missing_currency_popup_title", [currency.GetHumanReadableName()]);
        messageLabel.Label!.Text = NLocalization.Get("buy_missing_currency_message");
        ConfirmButton!.MainLabel!.Label!.Text =
            PriceForMissingCurrency.ToAmountString() + " " + LabelZL.DiamondsCurrencyPlaceholder;
    }
}
