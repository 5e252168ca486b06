using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// The content of the card info popup: description, statistics, and a button that upgrades, buys or opens the shop.
/// </summary>
public partial class CardInfoRenderer : BaseCardRenderer
{
    public enum CardActionEnum
    {
        Upgrade = 0,

        /// <summary>Only shows information.</summary>
        None = 1,
        Buy = 2,

        /// <summary>A card that a live event lends to the player.</summary>
        TemporaryCard = 4,
    }

    private const float GlowDelay = 0.3f;
    private const float StatsGap = 14f;
    private const int MostInAColumn = 4, FewestRows = 3;

    [Authored(Required = true)] public NComponent CardRarityLabel;
    [Authored(Required = true)] public NComponent CardClassLabel;
    [Authored(Required = true)] public NGroup CardDescriptionGroup;
    [Authored(Required = true)] private NComponent cardTitleLabel;
    [Authored(Required = true)] private NComponent cardDescriptionLabel;
    [Authored] private List<CardStatInfo> cardStatInfo = [];
    [Authored(Required = true)] private NGridLayout statsGrid;
    [Authored(Required = true)] private CardStage stage;
    [Authored] private Dimension stageWidth;
    [Authored] private Dimension narrowStageWidth;
    [Authored(Required = true)] private CardRendererLevel level;
    [Authored(Required = true)] private CardRendererDuplicateCount cardRendererOwnedLabel;
    [Authored(Required = true)] private CardRendererUpgradeGlow upgradeGlow;
    [Authored(Required = true)] private SpellUpgradeAnimator animator;
    [Authored(Required = true)] private NComponent closeButton;
    [Authored(Required = true)] private ButtonZl upgradeButton;
    [Authored(Required = true)] private NLocalizedLabel upgradeButtonLabel;
    [Authored(Required = true)] private NComponent costLabel;
    [Authored(Required = true)] private NComponent currencySprite;

    public CardActionEnum CardAction { get; set; }
    public bool IsJustLooking => CardAction == CardActionEnum.None;
    public bool IsUpgradingCard => CardAction == CardActionEnum.Upgrade;
    public ButtonZl UpgradeButton => upgradeButton;
    public SpellUpgradeAnimator Animator => animator;

    /// <summary>Added by the popup.</summary>
    public CardFrameExplosionAnimator Image3D => field ??= GetComponentInChildren<CardFrameExplosionAnimator>(true)!;

    private SpellDefinition Shown => SpellDefinition!;
    private bool IsOwned => CardModel.Instance.IsCardAlreadyFound(Shown.SpellType);

    public void ToggleUpgradeGroup()
    {
        var hasAction = !IsJustLooking && !Shown.IsMaxedOut;
        boughtGroup.Visible = CardAction == CardActionEnum.Buy && SpellOfferInfo is { bought: true };
        upgradeButton.Visible = hasAction && !boughtGroup.Visible;
        xpValueLabel.Parent!.VisibleAndEnabled = UpgradeProgressBar.VisibleAndEnabled = hasAction && IsUpgradingCard;
        foreach (var line in cardStatInfo)
            line.EnableUpgradableElements(IsOwned && !IsJustLooking);
    }

    public void ToggleButtons(bool enable)
    {
        closeButton.Enabled = enable;
        if (CardAction == CardActionEnum.Buy)
            upgradeButton.Enabled = CanTryToBuy;
        else if (IsUpgradingCard)
            upgradeButton.Enabled = enable && Shown.IsReadyToUpgrade && !animator.IsAnimating;
    }

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(upgradeButton, MouseEvents.OnPress, OnUpgradeButtonPress);
        SafeSubscribe(upgradeButton, MouseEvents.OnClick, OnUpgradeButtonClicked);
        SafeSubscribe(CardModel.Instance, CardModel.CardUpgraded, Refresh);
        SafeSubscribe(CardModel.Instance, CardModel.CardUnlocked, () => resourcesHaveChanged = true);
        SafeSubscribe(WalletModel.Instance, WalletModel.ModelUpdated, () => resourcesHaveChanged = true);
        SafeSubscribe(ShopModel.Instance, ShopModel.BoughtSpellOffer, OnBoughtSpell);
        SafeSubscribe(ShopModel.Instance, ShopModel.BuyingSpellOffer, OnBuyingSpell);
    }

    protected override void EngineLateUpdate()
    {
        base.EngineLateUpdate();
        if (resourcesHaveChanged && !animator.IsAnimating)
            RefreshCosts();
    }

    /// <summary>An upgrade changes the existing card object, so the data is set again to update the texts and values.</summary>
    public override void Refresh() => Data = Data;

    protected override void DataChanged()
    {
        base.DataChanged();
        FillDescription();
        Image3D.SetData(Shown);
        missingCurrencyComponent.VisibleAndEnabled = linkToShopGroup.Visible = linkToShopLabel.Visible = false;
        upgradeButton.Clickable = true;
        switch (CardAction)
        {
            case CardActionEnum.Upgrade:
                FillUpgrade();
                break;
            case CardActionEnum.Buy:
                FillBuy();
                break;
            case CardActionEnum.TemporaryCard:
                FillTemporaryCard();
                break;
            default:
                FillJustLooking();
                break;
        }
        level.ShowUpgrades = !IsJustLooking;
        level.VisibleAndEnabled = IsUpgradingCard && IsOwned && !Shown.IsMaxedOut;
        FillStats();
        ToggleUpgradeGroup();
    }

    private void FillDescription()
    {
        cardTitleLabel.Label!.Text = Settings!.Title;
        cardDescriptionLabel.Label!.Text = Settings.Description;
        CardRarityLabel.Label!.Text = CardResources.LocalizedString(CardRarity);
        CardRarityLabel.Label.SetColorAndPreserveAlpha(CardResources.ToColor(CardRarity));
        CardClassLabel.Label!.Text =
            NLocalization.Get("card_info_popup_class_name", [SpellUpgradeUtil.GetLocalizedName(Settings.UpgradeClass)]);
    }

    /// <summary>
    /// Shows a demonstration of the card next to its statistics. These are arranged in one or two columns, depending on their
    /// number.
    /// </summary>
    private void FillStats()
    {
        var stats = SpellUpgradeDiff.Get(Shown.SpellType, Shown.LevelInfo).UpgradDiffs;
        var columns = stats.Count > MostInAColumn ? 2 : 1;
        var rows = Scalar.CeilToInt(stats.Count / (float)columns);
        stage.Width = columns == 1 ? stageWidth : narrowStageWidth;
        stage.Play(Shown.SpellType);
        statsGrid.CellsPerWidth = columns;
        statsGrid.CellHeight = (stage.Height + statsGrid.VerticalGap) / Math.Max(FewestRows, rows) - statsGrid.VerticalGap;
        var place = statsGrid.GetComponent<NLayoutSettings>()!;
        place.LeftOffset.SetAbsolute(stage.X + stage.Width + Dimension.ScaledPixelsToReal(StatsGap));
        place.TopOffset.SetAbsolute(stage.Y);
        ForceResize();
        statsGrid.GetComponent<NGroup>()!.ForceResize();
        for (var i = 0; i < cardStatInfo.Count; i++)
        {
            cardStatInfo[i].MyComponent.Visible = i < stats.Count;
            if (i < stats.Count)
                cardStatInfo[i].SetData(stats[i], readyToUpgrade: false);
        }
    }

    private void FillJustLooking()
    {
        HideCosts();
        upgradeGlow.VisibleAndEnabled = upgradeButton.VisibleAndEnabled = cardRendererOwnedLabel.VisibleAndEnabled = false;
    }

    /// <summary>Shows the price in red if the player cannot pay it.</summary>
    private void ShowPrice(Price price, string actionKey, bool enabled)
    {
        var amount = price.Amount == 0 ? NLocalization.Get("card_info_popup_no_gold") : price.Amount.ToAmountString();
        costLabel.Label!.Text =
            price.CanAfford() ? amount : GuiUtil.ColorLabelText(Game.GeneralSettings!.MissingCurrencyColor, amount);
        currencySprite.Sprite!.SpriteName = price.Type.GetSpriteName();
        upgradeButtonLabel.KeyTemplate = actionKey;
        upgradeButton.SetYellow(true);
        upgradeButton.Enabled = enabled;
        if (enabled)
            upgradeButton.Glow(GlowDelay, price.Type);
    }

    private void OnUpgradeButtonPress(EventArgs args)
    {
        if (args is not PressArgs { IsDown: true } || IsJustLooking)
            return;
        AudioSystem.PostEvent(
            !IsUpgradingCard ? "UI_SHOP_BUY_SPELL_PRESS"
            : Shown.NextUpgradeInfo.IsUpgrade ? "UI_NAV_BUTTON_SPELLUPGRADE_PRESS"
            : "UI_CARD_POWERUP_BUTTON_PRESS");
    }

    private void OnUpgradeButtonClicked()
    {
        if (animator.IsAnimating)
            return;
        if (CardAction == CardActionEnum.TemporaryCard)
            MainMenuController.Instance!.StartRoutine(GoToShop());
        else if (CardAction == CardActionEnum.Buy)
            StartBuyCard();
        else if (IsUpgradingCard && CanAffordUpgradeSpell(forceNotEnoughPopup: true))
            StartUpgrade();
    }
}
