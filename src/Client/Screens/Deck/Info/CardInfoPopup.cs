using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using static Gloamcraft.Client.CardInfoRenderer;

namespace Gloamcraft.Client;

/// <summary>
/// Shows a card in large size with its statistics and available actions. This class is the frame around the content.
/// </summary>
public class CardInfoPopup : Popup
{
    private const string Folder = "UIPrefabs/EditDeck/SpellUpgrade/";
    private const string FirstUpgradeKey = "FirstCardUpgrade";
    private const float ReflectionDelay = 0.1f;

    [Authored(Required = true)] private CardInfoRenderer cardRenderer;
    [Authored(Required = true)] private NGroup cardRendererGroup;

    /// <summary>The player's number of the upgrade items that this card needs.</summary>
    [Authored(Required = true)] private NList currenciesList;

    /// <summary>The height without the row of costs and buttons.</summary>
    [Authored] private Dimension justLookingHeight;

    /// <summary>The height with a button, but without costs and the player's upgrade items.</summary>
    [Authored] private Dimension shopHeight;
    private SpellDefinition spellDefinition;

    public CardInfoRenderer CardInfoRenderer => cardRenderer;
    public ButtonZl UpgradeButton => cardRenderer.UpgradeButton;

    public static CardInfoPopup ShowUpgrade(SpellDefinition card, NComponent origin) =>
        Show(card, CardActionEnum.Upgrade, origin);

    public static CardInfoPopup ShowJustLooking(SpellDefinition card, NComponent origin) =>
        Show(card, CardActionEnum.None, origin);

    public static CardInfoPopup ShowBuy(SpellDefinition card, SpellOfferInfo offer, NComponent origin) =>
        Show(card, CardActionEnum.Buy, origin, offer);

    public static CardInfoPopup ShowTemporaryCard(SpellDefinition card, NComponent origin) =>
        Show(card, CardActionEnum.TemporaryCard, origin);

    public override void DisplayPopup(string? soundName = null)
    {
        base.DisplayPopup(soundName);
        cardRenderer.Data = spellDefinition;
        InvokeAfterSeconds(ReflectionDelay, cardRenderer.Animator.StartReflection);
    }

    /// <summary>The popup stays open until an upgrade that has been started is requested from the server.</summary>
    public override void PerformDefaultAction() => Close();

    protected override void OnStart()
    {
        base.OnStart();
        cardRenderer.ToggleUpgradeGroup();
        UpdateCurrencies();
    }

    protected override void Subscribe()
    {
        base.Subscribe();
        SafeSubscribe(CardModel.Instance, CardModel.CardUpgraded, OnCardUpgraded);
        SafeSubscribe(WalletModel.Instance, WalletModel.ModelUpdated, UpdateCurrencies);
    }

    private static CardInfoPopup Show(
        SpellDefinition card, CardActionEnum action, NComponent origin, SpellOfferInfo? offer = null)
    {
        var scope = new MenuScope().Backdrop();
        if (action == CardActionEnum.Upgrade && ApplicationHeaderController.Instance is { } header)
        {
            scope.SaveHeader();
            header.HideBackButton();
            header.HideUsername();
            header.HideRatingGroup();
        }
        return scope.Open<CardInfoPopup>(Folder + "CardInfoPopup", popup =>
        {
            PopupAnimationStrategyZl.AddButtonOrigin(popup.MyComponent, origin);
            popup.Fill(card, action, offer);
        });
    }

    private void Fill(SpellDefinition card, CardActionEnum action, SpellOfferInfo? offer)
    {
        spellDefinition = card;
        cardRenderer.CardAction = action;
        cardRenderer.SpellOfferInfo = offer;
        currenciesList.Parent!.Visible = cardRenderer.IsUpgradingCard;
        if (cardRenderer.IsJustLooking)
        {
            GuiUtil.InstantiateNComponent(cardRendererGroup, Folder + "CardInfoImage3DJustCard");
            cardRenderer.Height = justLookingHeight;
        }
        else
        {
            if (!cardRenderer.IsUpgradingCard)
                cardRenderer.Height = shopHeight;
            GuiUtil.InstantiateNComponent(cardRendererGroup, Folder + "CardInfoImage3D");
            GuiUtil.InstantiateNComponent(cardRenderer, Folder + "ProgressbarDrain3D");
        }
        MyComponent.ForceResize();
        cardRenderer.ForceResize();
        cardRendererGroup.ForceResize();
    }

    private void UpdateCurrencies()
    {
        if (cardRenderer.IsUpgradingCard)
        {
            currenciesList.DataProvider =
                WalletModel.Instance.GetUpgradeItems(spellDefinition.UpgradeClass).OrderBy(item => item.Tier).ToList();
        }
    }

    private void OnCardUpgraded()
    {
        if (Preferences.GetInt(FirstUpgradeKey) != 0)
            return;
        Preferences.Set(FirstUpgradeKey, 1);
        AppsFlyerWrapperZL.trackEvent("first_card_upgrade");
    }
}
