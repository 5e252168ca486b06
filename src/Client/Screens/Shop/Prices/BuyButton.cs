using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>A button with a price. It shows either an amount with the icon of its currency or a text from the store.</summary>
public class BuyButton : ButtonZl
{
    [Authored(Required = true)] private NComponent priceLabel = null!;

    /// <summary>If true, the price is red while the player cannot pay it.</summary>
    [Authored] private bool highlightMissingCurrency;

    /// <summary>Replaces the colour of the label if <see cref="ignoreDefaultColor"/> is set.</summary>
    [Authored] private Color32 labelColor = Color.White;
    [Authored] private bool ignoreDefaultColor;

    private Price price;
    private Color? defaultColor;

    public NComponent PriceLabel => priceLabel;

    /// <summary>If both prices are set, gems are shown. An empty price changes nothing.</summary>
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

    /// <summary>Used for prices in real money.</summary>
    public void SetPrice(string? text) => priceLabel.Label!.Text = text;

    public void RefreshUI()
    {
        var label = priceLabel.Label!;
        // This is read only once, because the label may already be red in later calls.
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
