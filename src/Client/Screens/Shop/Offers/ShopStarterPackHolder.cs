namespace Gloamcraft.Client;

/// <summary>Lists the contents of the starter pack.</summary>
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
        if (offer.ShouldBuyForRealMoney)
        {
            AnalyticsZlTracker.SendSpecialOfferAction(offer, "start purchase");
            ApplicationHeaderController.Instance?.IgnoreWalletModel = true;
        }
        base.Buy(offer);
    }

    protected override void ShowBuying(bool isBuying)
    {
        base.ShowBuying(isBuying);
        (Enabled, Alpha) = isBuying ? (false, BuyingAlpha) : (true, 1f);
    }

    /// <summary>After a successful purchase the button stays disabled until the list is created again.</summary>
    protected override void OnTransactionEvent(EventArgs args)
    {
        if (!IsBuying || args is not BuyGemsOfferEventArgs { SuccessBuy: false })
            return;
        base.OnTransactionEvent(args);
        AnalyticsZlTracker.SendSpecialOfferAction(Offer!, "cancel purchase");
    }

    /// <summary>Also hides the icon, which has the same parent as the label, if the amount is 0.</summary>
    private static void ShowAmount(NComponent label, int amount)
    {
        label.Label!.Text = amount.ToAmountString();
        label.Parent!.VisibleEnabledAndIncludeInLayout = amount > 0;
    }
}
