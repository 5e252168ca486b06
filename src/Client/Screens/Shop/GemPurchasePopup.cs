namespace Gloamcraft.Client;

/// <summary>A dialog that sells one item for gems. It closes after the purchase.</summary>
public abstract class GemPurchasePopup : Popup
{
    [Authored(Required = true)] protected BuyButton buyButton;

    protected abstract int PriceInGems { get; }

    /// <summary>Used in the names of its sounds.</summary>
    protected abstract string SoundName { get; }
    protected virtual float GlowDelay => 0f;

    /// <summary>The popup can be closed during a purchase, which then continues.</summary>
    public override void PerformDefaultAction() => Close(forceClose: true);

    /// <summary>Called after the price has been checked and the buttons have been disabled.</summary>
    protected abstract void Buy();

    protected override void Subscribe()
    {
        base.Subscribe();
        SafeSubscribe(buyButton, MouseEvents.OnPress, AudioUtil.OnPress($"UI_SHOP_BUY_{SoundName}_PRESS"));
        SafeSubscribe(buyButton, MouseEvents.OnClick, OnBuyButtonClicked);
        buyButton.SetPrice(CurrencyType.Hard, PriceInGems);
        buyButton.GlowIfEnabled(GlowDelay, CurrencyType.Hard);
    }

    private void OnBuyButtonClicked()
    {
        AudioSystem.PostEvent($"UI_SHOP_BUY_{SoundName}_RELEASE");
        if (!WalletModel.Instance.HardCurrency.CanAfford(PriceInGems, showPopup: true))
            return;
        buyButton.Enabled = CloseButton!.Enabled = false;
        Buy();
    }
}
