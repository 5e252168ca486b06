using Gloamcraft.Protocol;
using static Gloamcraft.Protocol.ChestInfo;

namespace Gloamcraft.Client;

/// <summary>The texts about the contents and the price of the chest.</summary>
public sealed partial class OpenChestPopup
{
    private const float GlowDelay = 0.6f;

    [Authored(Required = true)] private NLocalizedLabel titleLabel, chestContainsLabel, warningLabel;
    [Authored(Required = true)] private NLabel contentLabel, priceLabel, buyLabel;
    [Authored(Required = true)] private NGroup GoldGroup, containtsRarityLabel;
    [Authored(Required = true)] private NComponent rarityIcon, openCurrencySprite;

    private int Level => chestAction == ChestAction.Buy ? UserModel.Instance.ArenaLevel
        : chestRewards != null ? chestInfo.level
        : (Chests.GetSlot(chestInfo.slot) ?? chestInfo).level;

    private static string Words(string key, params int[] numbers) =>
        NLocalization.Get(key, Array.ConvertAll(numbers, static number => number.ToAmountString()));

    private static void SetShown(NComponent part, bool shown)
    {
        if (part.Visible == shown && part.IncludeInLayout == shown)
            return;
        part.VisibleAndIncludeInLayout = shown;
        part.Parent!.ForceResize();
    }

    private void DescribeChest()
    {
        var level = Level;
        contentLabel.Label!.Text = Words("open_chest_popup_card_content", chestInfo.cardCount);
        chestContainsLabel.LocalizationMethod = () => chestInfo.type == ChestType.WoodenChest
            ? Words("open_chest_popup_tutorial_chest_contains")
            : Words("open_chest_popup_chest_contains", level);
        GoldGroup.MainLabel!.Label!.Text = Words("open_chest_popup_gold_content", chestInfo.minGold, chestInfo.maxGold);
        SetShown(GoldGroup, chestInfo.maxGold > 0);
        SetShown(warningLabel, false);
        InitContainsLabel(chestInfo.minimumEpics, chestInfo.minimumRares);
        if (chestAction == ChestAction.Buy)
            InitChestBuy(chestOfferInfo!);
        else
            InitChestOpen();
    }

    private void InitContainsLabel(int epics, int rares)
    {
        SetShown(containtsRarityLabel, epics > 0 || rares > 0);
        containtsRarityLabel.MainLabel!.Label!.Text =
            epics > 0 ? Words("open_chest_popup_contains_epic", epics) : Words("open_chest_popup_contains_rare", rares);
        if (epics > 0)
            rarityIcon.Sprite!.SpriteName = CardResources.GetRewardSpriteIcon(CardRarity.Epic);
    }

    private void InitChestBuy(ChestOfferInfo offer)
    {
        var currency = offer.GetProperCurrencyType();
        openChestButton.SetYellow(true);
        // Missing gems can be bought, so the button stays enabled and leads to the shop.
        openChestButton.Enabled =
            currency != CurrencyType.Soft || ShopModel.Instance.CanAffordToBuyChest(offer, showPopup: false);
        ShowOnButton(offer.Cost().ToAmountString(), currency);
        if (!WalletModel.Instance.GetCurrency(currency).CanAfford(offer.Cost(), false))
            MarkPriceAsTooHigh();
        buyLabel.Label!.Text = Words("buy_chest_popup_buy");
        openChestButton.GlowIfEnabled(GlowDelay, currency);
    }

    private void InitChestOpen()
    {
        if (isOpeningChest)
            return;
        var currency = CurrencyType.UndefinedCurrency;
        if (chestInfo.state == ChestState.ReadyChest)
        {
            openChestButton.SetYellow(true);
            ShowOnButton(Words("open_chest_open"), currency);
        }
        else if (CanStartTimer)
        {
            openChestButton.SetBlue(true);
            ShowOnButton(Words("open_chest_button_begin"), currency);
            chest3D?.StartFilling();
        }
        else
        {
            openChestButton.SetGreen();
            currency = CurrencyType.Hard;
        }
        SetShown(warningLabel, false);
        RefreshBuyPriceLabel();
        openChestButton.Enabled = true;
        openChestButton.GlowIfEnabled(GlowDelay, currency);
    }

    private void RefreshBuyPriceLabel()
    {
        if (isOpeningChest)
            return;
        if (chestInfo.state == ChestState.ReadyChest)
        {
            buyLabel.Label!.Text = Words("open_chest_popup_ready");
            return;
        }
        var time = TimeUtilsZl.GetRemainingTime(Chests.GetOpeningAtTime(chestInfo));
        buyLabel.Label!.Text = NLocalization.Get("open_chest_popup_duration", [time]);
        if (!CanStartTimer)
            ShowPriceInGems();
    }

    private void ShowPriceInGems()
    {
        var affordable = Chests.CanAfford(chestInfo, out var gems, showPopup: false);
        var key = chestInfo.state == ChestState.OpeningChest
            ? "open_chest_button_speed_up"
            : "open_chest_button_open_immediate";
        if (gems < 1)
            ShowOnButton(Words("open_chest_button_speed_up_free"), CurrencyType.UndefinedCurrency);
        else
            ShowOnButton(Words(key, gems), CurrencyType.Hard);
        if (affordable)
            openChestButton.SetGreen();
        else
            MarkPriceAsTooHigh();
        SetShown(warningLabel, chestInfo.state == ChestState.ClosedChest && Chests.OpeningChest != null);
    }

    /// <summary>Shows the price in red with a dark outline, which is needed on the bright button.</summary>
    private void MarkPriceAsTooHigh()
    {
        var price = priceLabel.Label!;
        price.Color = Game.GeneralSettings!.MissingCurrencyColor;
        price.EffectStyle = UILabel.Effect.Outline;
        price.EffectColor = Color.Black;
        price.EffectDistance = new Vector2(2, 2);
    }

    private void ShowOnButton(string text, CurrencyType currency)
    {
        var costs = currency != CurrencyType.UndefinedCurrency;
        priceLabel.Label!.Text = text;
        if (costs)
            openCurrencySprite.Sprite!.SpriteName = currency.GetSpriteName();
        openCurrencySprite.VisibleAndIncludeInLayout = costs;
        openCurrencySprite.Parent!.ForceResize();
    }
}
