namespace Gloamcraft.Client;

/// <summary>A dialog that sells one thing for gems, once.</summary>
public abstract class GemPurchasePopup : Popup
{
    [Authored(Required = true)] protected BuyButton buyButton;

    protected abstract int PriceInGems { get; }

    /// <summary>In the names of its sounds.</summary>
    protected abstract string SoundName { get; }
    protected virtual float GlowDelay => 0f;

    /// <summary>The player may walk away from a purchase that runs: it goes on.</summary>
    public override void PerformDefaultAction() => Close(forceClose: true);

    /// <summary>The wallet can pay, and the buttons are shut.</summary>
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
