using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>A button that shows a price: an amount with the icon of its currency, or the store's own text.</summary>
public class BuyButton : ButtonZl
{
    [Authored(Required = true)] private NComponent priceLabel = null!;

    /// <summary>Whether the price turns red while the wallet cannot pay it.</summary>
    [Authored] private bool highlightMissingCurrency;

    /// <summary>With <see cref="ignoreDefaultColor"/> it stands in for the label's own colour.</summary>
    [Authored] private Color32 labelColor = Color.White;
    [Authored] private bool ignoreDefaultColor;

    private Price price;
    private Color? defaultColor;

    public NComponent PriceLabel => priceLabel;

    /// <summary>Gems win over gold. An empty price changes nothing.</summary>
    public void SetPrice(CurrencyTransaction prices)
    {
        if (prices.hardCurrency > 0)
            SetPrice(CurrencyType.Hard, prices.hardCurrency);
        else if (prices.softCurrency > 0)
            SetPrice(CurrencyType.Soft, prices.softCurrency);
    }

    public void SetPrice(CurrencyType currency, int amount)
    {
        price = new Price(currency, amount);
        RefreshUI();
    }

    /// <summary>For prices in real money.</summary>
    public void SetPrice(string? text) => priceLabel.Label!.Text = text;

    public void RefreshUI()
    {
        var label = priceLabel.Label!;
        // Taken once only: later the label may be red.
        defaultColor ??= ignoreDefaultColor ? labelColor : label.Color;
        label.Text = $"{price.Amount.ToAmountString()} {LabelZL.GetCurrencyPlaceholder(price.Type)}";
        var isAffordable = !highlightMissingCurrency || price.CanAfford();
        label.Color = isAffordable ? defaultColor.Value : Game.GeneralSettings!.MissingCurrencyColor;
        priceLabel.Alpha = 1f;
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (highlightMissingCurrency)
            SafeSubscribe(WalletModel.Instance, WalletModel.ModelUpdated, OnWalletUpdated);
    }

    private void OnWalletUpdated()
    {
        if (price.IsPopulated)
            RefreshUI();
    }
}
