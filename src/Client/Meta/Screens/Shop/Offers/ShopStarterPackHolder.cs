namespace Gloamcraft.Client;

/// <summary>The starter pack lists what it holds, and is bought without a further question.</summary>
public class ShopStarterPackHolder : SpecialOfferRendererBase
{
    private const float BuyingAlpha = 0.9f;

    [Authored(Required = true)] private NLocalizedLabel chestLabel;
    [Authored(Required = true)] private NComponent gemsLabel;
    [Authored(Required = true)] private NComponent goldLabel;
    [Authored] private NComponent? XValueLabel;

    protected override void UpdateLabels(SpecialOfferWrapper offer)
    {
        base.UpdateLabels(offer);
        if (offer.ClientConfig?.ChestItemInfo is { } chest)
            chestLabel.KeyTemplate = $"shop_starter_pack_chest_{(int)chest.ChestType}";
        chestLabel.Parent!.VisibleEnabledAndIncludeInLayout = offer.ClientConfig?.ChestItemInfo != null;
        ShowAmount(gemsLabel, offer.GemReward);
        ShowAmount(goldLabel, offer.GoldReward);
        chestLabel.Parent.Parent!.ForceResize();
        XValueLabel?.Label!.Text = offer.Localizations?.XValueLabel ?? "";
    }

    protected override void Buy(SpecialOfferWrapper offer)
    {
        if (offer.Price is { IsForRealMoney: false } price
            && !WalletModel.Instance.GetCurrency(price.CurrencyItemType).CanAfford(price.Amount, showPopup: true))
        {
            return;
        }
        AnalyticsZlTracker.SendSpecialOfferAction(offer, "start purchase");
        ApplicationHeaderController.Instance?.IgnoreWalletModel = true;
        Purchase(offer);
    }

    protected override void ShowBuying(bool isBuying)
    {
        base.ShowBuying(isBuying);
        (Enabled, Alpha) = isBuying ? (false, BuyingAlpha) : (true, 1f);
    }

    /// <summary>After a success it stays shut until the list is made anew.</summary>
    protected override void OnTransactionEvent(EventArgs args)
    {
        if (!IsBuying || args is not BuyGemsOfferEventArgs { SuccessBuy: false })
            return;
        base.OnTransactionEvent(args);
        AnalyticsZlTracker.SendSpecialOfferAction(Offer!, "cancel purchase");
    }

    /// <summary>The label's parent holds its icon too, and goes when there is nothing to count.</summary>
    private static void ShowAmount(NComponent label, int amount)
    {
        label.Label!.Text = amount.ToAmountString();
        label.Parent!.VisibleEnabledAndIncludeInLayout = amount > 0;
    }
}
