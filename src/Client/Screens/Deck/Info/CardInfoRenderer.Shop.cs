using System.Collections;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

// Buys the card's offer from the shop, or leads to the shop for a card that is only lent.
public partial class CardInfoRenderer
{
    private const float BuyDingDelay = 0.25f;

    [Authored(Required = true)] private NComponent linkToShopGroup;
    [Authored(Required = true)] private NComponent linkToShopLabel;

    /// <summary>Replaces the button when the offer has been bought.</summary>
    [Authored(Required = true)] private NComponent boughtGroup;

    public SpellOfferInfo? SpellOfferInfo { get; set; }

    /// <summary>If the player does not have enough gems, the button stays enabled and shows where to get more.</summary>
    private bool CanTryToBuy =>
        SpellOfferInfo is { bought: false } offer && !Shown.IsMaxedOut && !ShopModel.Instance.IsBeingBought(offer.offerId)
        && (offer.GetProperCurrencyType() == CurrencyType.Hard || CanAffordBuyOffer(showPopup: false));

    public bool CanAffordBuyOffer(bool showPopup) => ShopModel.Instance.CanAffordSpellOffer(SpellOfferInfo!, showPopup);

    public void StartBuyCard()
    {
        AudioSystem.PostEvent("UI_SHOP_BUY_SPELL_RELEASE");
        if (!CanAffordBuyOffer(showPopup: true))
            return;
        ShopModel.Instance.BuySpellOffer(SpellOfferInfo!);
        upgradeButton.Enabled = false;
    }

    /// <summary>
    /// Closes all popups one after the other. A deck editor with an incomplete deck cannot be closed, and the navigation
    /// stops there.
    /// </summary>
    private static IEnumerator GoToShop()
    {
        MainMenuController.Instance!.NavigateToShop();
        while (PopupManager.Instance.TopPopupAddon is { } top)
        {
            top.Close(forceClose: true);
            if (top is EditDeckController { MustCompleteDeckBeforeClosing: true })
                yield break;
            while (top.Alive())
                yield return null;
        }
        MainMenuController.Instance.NavigateToShop();
    }

    private void FillBuy()
    {
        var offer = SpellOfferInfo!;
        HideCosts();
        cardTitleLabel.Label!.Text = $"{Settings!.Title} x{offer.spellCount.ToStringLookup()}";
        ShowPrice(new Price(offer.GetProperCurrencyType(), offer.Cost()), "buy_spell_popup_buy_button", CanTryToBuy);
    }

    private void FillTemporaryCard()
    {
        FillJustLooking();
        upgradeButton.SetBlue(true);
        upgradeButton.VisibleAndEnabled = true;
        foreach (var part in GuiUtil.GetNComponentsInChildren(upgradeButton))
            part.VisibleAndEnabled = false;
        linkToShopGroup.Visible = linkToShopLabel.VisibleAndEnabled = true;
    }

    private void OnBuyingSpell()
    {
        if (SpellOfferInfo != null)
            Refresh();
    }

    /// <summary>The response may belong to another card whose popup the player has already closed.</summary>
    private void OnBoughtSpell(EventArgs args)
    {
        var answer = (BuySpellOfferEventArgs)args;
        if (SpellOfferInfo is not { } offer || answer.SpellOfferInfo.offerId != offer.offerId)
        {
            Refresh();
            return;
        }
        if (answer.BuyStatus == BuyStatus.SuccessBuy)
        {
            animator.BuyAnimation(Refresh);
            cardRendererOwnedLabel.InvokeAfterSeconds(BuyDingDelay, () => cardRendererOwnedLabel.Ding(offer.spellCount));
        }
        else
        {
            SpellOfferInfo = answer.SpellOfferInfo;
            Refresh();
        }
        upgradeButton.Enabled = false;
    }
}
