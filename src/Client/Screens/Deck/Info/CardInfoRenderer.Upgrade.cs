using Gloamcraft.Battle;

namespace Gloamcraft.Client;

// A big upgrade increases the card's level and uses copies. A small upgrade increases the sub-level. The request is sent at a
// certain point of the animation and not at the click.
public partial class CardInfoRenderer
{
    [Authored(Required = true)] public NComponent XpSprite;

    /// <summary>The costs of the next upgrade except gold.</summary>
    [Authored(Required = true)] public NList UpgradeItemList;
    [Authored(Required = true)] public CardUpgradeProgressRenderer UpgradeProgressBar;
    [Authored(Required = true)] private NLocalizedLabel upgradeDescriptionLabel;
    [Authored(Required = true)] private NComponent levelUpGroup;
    [Authored(Required = true)] private NComponent rankUpGroup;
    [Authored(Required = true)] private NLabel xpValueLabel;
    [Authored(Required = true)] private MissingCurrencyComponent missingCurrencyComponent;

    private bool resourcesHaveChanged;
    private (int Copies, bool IsReady, bool HasGold) shownResources;

    /// <summary>The price in gold, or in gems if only gold is missing.</summary>
    public Price CardUpgradeCost { get; private set; }

    private (int Copies, bool IsReady, bool HasGold) Resources =>
        (Shown.Count, Shown.IsReadyToUpgrade, WalletModel.Instance.SoftCurrency.CanAfford(Shown.GoldUpgradeCost));

    /// <summary>The popup is shown only for missing gems.</summary>
    public bool CanAffordUpgradeSpell(bool forceNotEnoughPopup) =>
        CardUpgradeCost.CanAfford(forceNotEnoughPopup && CardUpgradeCost.Type == CurrencyType.Hard);

    public void StartSmallUpgrade() => StartUpgrade("UI_CARD_POWERUP_BUTTON_RELEASE", animator.PlaySmallUpgradeAnimation);

    public void StartBigUpgrade() => StartUpgrade("UI_NAV_BUTTON_SPELLUPGRADE_RELEASE", animator.StartExplosion);

    private void StartUpgrade()
    {
        if (Shown.NextUpgradeInfo.IsUpgrade)
            StartBigUpgrade();
        else
            StartSmallUpgrade();
    }

    private void StartUpgrade(string sound, Action<Action> animate)
    {
        if (animator.IsAnimating)
            return;
        missingCurrencyComponent.VisibleAndEnabled = false;
        AudioSystem.PostEvent(sound);
        ToggleButtons(false);
        var price = CardUpgradeCost;
        animate(() =>
        {
            if (Shown.IsReadyToUpgrade && price.CanAfford())
                CardModel.Instance.UpgradeCard(Shown.SpellType, price, ThrowExperienceFrom(XpSprite.PivotPosition(0.5f, 0.5f)));
            ToggleButtons(true);
        });
    }

    /// <summary>This card, or even the whole menu, may be closed when the server answers.</summary>
    private static Action<int> ThrowExperienceFrom(Vector3 position) => experience =>
        FlyingCurrency.ThrowExperience(position, ApplicationHeaderController.Instance?.XpCurrencyGroup, experience);

    /// <summary>The gold of a battle or the gift of a guild member may arrive while the card is shown.</summary>
    private void RefreshCosts()
    {
        resourcesHaveChanged = false;
        if (IsUpgradingCard && Resources != shownResources)
            Refresh();
    }

    private void FillUpgrade()
    {
        shownResources = Resources;
        var step = Shown.NextUpgradeInfo;
        var canRise = !Shown.IsMaxedOut;
        upgradeDescriptionLabel.LocalizationMethod = UpgradeTitle;
        rankUpGroup.VisibleAndEnabled = canRise && IsOwned && step.IsUpgrade;
        levelUpGroup.VisibleAndEnabled = canRise && IsOwned && !step.IsUpgrade;
        UpgradeItemList.VisibleAndEnabled = canRise;
        List<object> costs = step.IsUpgrade ? [new UpgradeItemCard(step.Cards, Shown)] : [];
        costs.AddRange(Shown.UpgradeItems);
        UpgradeItemList.DataProvider = costs;
        xpValueLabel.Label!.Text = NLocalization.Get("card_info_xp_gain", [step.XpGain.ToStringLookup()]);

        CardUpgradeCost = new Price(CurrencyType.Soft, step.Gold);
        if (Shown.IsReadyToUpgrade && !CardUpgradeCost.CanAfford())
            OfferGemsForGold();
        ShowPrice(
            CardUpgradeCost, step.IsUpgrade ? "card_info_popup_level_up_button" : "card_info_popup_upgrade_button",
            Shown.IsReadyToUpgrade);
    }

    private void OfferGemsForGold()
    {
        missingCurrencyComponent.VisibleAndEnabled = true;
        missingCurrencyComponent.SetData(CardUpgradeCost);
        CardUpgradeCost = Game.Settings.EconomySettings!.GoldToGems(CardUpgradeCost);
    }

    private void HideCosts() =>
        UpgradeItemList.Parent!.VisibleAndEnabled = rankUpGroup.VisibleAndEnabled = levelUpGroup.VisibleAndEnabled = false;

    private string UpgradeTitle()
    {
        const string Key = "card_info_popup_upgrade_currency_title_";
        if (Shown.IsMaxedOut)
            return NLocalization.Get(Key + "maxed_out");
        return Shown.NextUpgradeInfo.IsUpgrade
            ? NLocalization.Get(Key + "rank_up", [(Shown.DisplayedLevel + 1).ToStringLookup()])
            : NLocalization.Get(
                Key + "level_up",
                [(Shown.SubLevel + 1).ToStringLookup(), Shown.MyUpgradeTable.MaxSubLevel(Shown.Level).ToStringLookup()]);
    }
}
