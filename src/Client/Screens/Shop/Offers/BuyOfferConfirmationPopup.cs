using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Asks for confirmation before an offer is bought for gold or gems. Shows the chest of the offer.</summary>
public class BuyOfferConfirmationPopup : ChestPopup
{
    private const string PopupPath = "UIPrefabs/Popups/BuyOfferConfirmationPopup";
    private const float GlowDelay = 0.6f;

    [Authored(Required = true)] private BuyButton BuyButton;
    [Authored(Required = true)] private NGroup CardsGroup;
    [Authored(Required = true)] private NGroup GoldGroup;
    [Authored(Required = true)] private NGroup GemsGroup;
    [Authored(Required = true)] private NComponent ContainsLabel;
    [Authored(Required = true)] private NComponent DescriptionLabel;

    private SpecialOfferWrapper offer = null!;

    /// <summary>The deal that is sold here. When it has been bought, the offer itself changes to its next deal.</summary>
    private long dealId;
    private bool isBuying;

    private CurrencyItemInfo Price => offer.Price!;

    public static BuyOfferConfirmationPopup Open(SpecialOfferWrapper offer) =>
        new MenuScope().Backdrop().CurrenciesOnly().Open<BuyOfferConfirmationPopup>(PopupPath, popup => popup.Initialize(offer));

    /// <summary>Returns true if an open popup will show the contents of this deal.</summary>
    public static bool WaitsFor(long dealId) =>
        PopupManager.Instance.OpenedPopups.Any(
            open => open.GetComponent<BuyOfferConfirmationPopup>() is { isBuying: true } popup && popup.dealId == dealId);

    /// <summary>The popup can be closed during a purchase, which then continues, but not during the reveal.</summary>
    public override void PerformDefaultAction()
    {
        if (!IsRevealing)
            Close(forceClose: true);
    }

    protected override void Subscribe()
    {
        base.Subscribe();
        SafeSubscribe(BuyButton, MouseEvents.OnClick, OnBuyButtonClicked);
        SafeSubscribe(ShopOffersModel.Instance, ShopOffersModel.SpecialOfferBought, OnOfferBought);
    }

    protected override void PopupShown()
    {
        base.PopupShown();
        SpawnChest(hideKeys: false);
    }

    protected override void OnClose()
    {
        base.OnClose();
        if (!IsRevealing)
            AnalyticsZlTracker.SendSpecialOfferAction(offer, "cancel purchase");
    }

    private static void ShowAmount(NGroup plate, int amount)
    {
        plate.MainLabel!.Label!.Text = amount.ToAmountString();
        plate.VisibleEnabledAndIncludeInLayout = amount > 0;
    }

    private void Initialize(SpecialOfferWrapper sold)
    {
        offer = sold;
        dealId = offer.DealId;
        var chest = offer.ClientConfig?.ChestItemInfo;
        if (chest != null)
            PlaceChest(ChestUtil.GetTemplatePath(chest.ChestType));
        TitleLabel!.Label!.Text = offer.Localizations?.ConfirmPopupTitle ?? "";
        DescriptionLabel.Label!.Text = offer.Localizations?.ConfirmPopupDescription ?? "";
        ContainsLabel.Label!.Text = offer.Localizations?.ConfirmPopupContains ?? "";
        ShowAmount(CardsGroup, chest?.CardsCount ?? 0);
        ShowAmount(GoldGroup, offer.GoldReward);
        ShowAmount(GemsGroup, offer.GemReward);
        CardsGroup.Parent!.ForceResize();
        BuyButton.SetPrice(Price.CurrencyItemType, Price.Amount);
        BuyButton.GlowIfEnabled(GlowDelay, Price.CurrencyItemType);
        AnalyticsZlTracker.SendSpecialOfferAction(offer, "open");
    }

    private void OnBuyButtonClicked()
    {
        AnalyticsZlTracker.SendSpecialOfferAction(offer, "start purchase");
        if (!WalletModel.Instance.GetCurrency(Price.CurrencyItemType).CanAfford(Price.Amount, showPopup: true))
            return;
        MenuScope.Of(this).FreezeWallet();
        BuyButton.Enabled = CloseButton!.Enabled = false;
        chest3D?.OpenChest();
        isBuying = true;
        SafeSubscribe(ShopOffersModel.Instance, ShopOffersModel.BuyingFailed, () => Close(forceClose: true));
        ShopOffersModel.Instance.Purchase(offer);
    }

    private void OnOfferBought(EventArgs args)
    {
        var bought = (SpecialOfferBoughtEvent)args;
        if (bought.PaymentRewards.dealId != dealId)
            return;
        // The deal was bought in an earlier popup, which was closed before the server answered. Its chest opens after this one.
        if (!isBuying)
        {
            Close(forceClose: true);
            return;
        }
        ShopOffersModel.Instance.OnOfferBought(dealId);
        Reveal(bought.AllRewards);
    }
}
