using System.Collections;

namespace Gloamcraft.Client;

/// <summary>The cards of the day and the time until the next ones.</summary>
public class ShopCardsHolder : ShopContentHolder
{
    private const float FetchingAlpha = 0.5f;

    [Authored] private Color32 remainingTimeColor = Color.White;
    [Authored(Required = true)] private NComponent nextSpellsRemainingTime;

    private Countdown countdown;

    protected override IList GetContentData() => ShopModel.Instance.SpellOfferInfos;

    protected override void OnInit() => UpdateRefreshTimeLabel();

    protected override void SubscribeToModels()
    {
        base.SubscribeToModels();
        SafeSubscribe(Ticker.Instance, Ticker.TickEvent, UpdateRefreshTimeLabel);
        SafeSubscribe(CardModel.Instance, CardModel.CardUpgraded, Refresh);
        SafeSubscribe(CardModel.Instance, CardModel.CardUnlocked, Refresh);
    }

    private void UpdateRefreshTimeLabel()
    {
        if (!nextSpellsRemainingTime.GlobalVisible)
            return;
        var shop = ShopModel.Instance;
        (Enabled, Alpha) = shop.FetchingNewSpells ? (false, FetchingAlpha) : (true, 1f);
        var label = nextSpellsRemainingTime.Label!;
        var left = shop.NextSpellOfferRemainingTime;
        if (shop.FetchingNewSpells)
        {
            label.Text = NLocalization.Get("shop_screen_fetching_new_cards");
            countdown = default;
        }
        else if (countdown.Advance(left))
        {
            label.Text = LabelZL.GetLocalizedTextWithClock("shop_screen_cards_refresh_time", left, remainingTimeColor);
        }
    }
}
