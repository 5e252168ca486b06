/*
 * Draws one token offer and reports a tap on its buy button as BuyGemsClicked, which it hands to
 * the base class through Clicked. DataChanged fills in the picture, title, amount, mark and old
 * price, then calls UpdateTimeLeft. That method also runs on the ticker's event, because the
 * button's colour, the price text and the time label depend on the time left.
 */
namespace Gloamcraft.Client;

/// <summary>A pack of the store. From its tap until the store has answered a spinner stands in place of its price.</summary>
public class ShopGemsPackRenderer : ShopWareRenderer
{
    public static readonly EventType BuyGemsClicked = EventManager.CreateEventType();

    /// <summary>Dark, as of all prices in the shop.</summary>
    private const string PriceSpriteName = "ui_btn_green_act";

    [Authored(Required = true)] private NComponent packImage;
    [Authored(Required = true)] private NLocalizedLabel title;
    [Authored(Required = true)] private NComponent amountLabel;
    [Authored(Required = true)] private SpinnerZl spinnerZl;

    /// <summary>On the cell's edge, for what makes the pack stand out.</summary>
    [Authored(Required = true)] private NGroup mark;
    [Authored(Required = true)] private NStrikethroughLabel oldPriceLabel;
    [Authored(Required = true)] private NComponent timeGroup;
    [Authored(Required = true)] private NLabel timeLabel;

    private Countdown countdown;

    public TokenOffer TokenOffer => (TokenOffer)Data!;

    protected override EventType Clicked => BuyGemsClicked;

    /// <summary>
    /// The first match wins, so a promotion that is also the most popular pack shows its
    /// percentage. An empty result hides the mark.
    /// </summary>
    private string? MarkText =>
        TokenOffer is { IsPromotion: true, PromotionInfo: var promotion } ? promotion!.Percentage
        : TokenOffer.MostPopular ? NLocalization.Get("shop_most_popular")
        : TokenOffer.BestValue ? NLocalization.Get("shop_best_value")
        : null;

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(Ticker.Instance, Ticker.TickEvent, UpdateTimeLeft);
    }

    protected override void OnBuyButtonClicked()
    {
        if (TokenOffer.Wait > TimeSpan.Zero)
        {
            Toaster.ToastLocalized("gems_pack_wait", TimeUtilsZl.GetRemainingTime(TokenOffer.Wait));
            return;
        }
        // DataChanged undoes this line and the next, so the pack needs its data set again once the
        // purchase has ended. Both come before the base call, so that a DataChanged during that
        // call isn't overwritten.
        spinnerZl.Show();
        BuyButton.PriceLabel.Visible = false;
        base.OnBuyButtonClicked();
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        spinnerZl.Hide();
        packImage.Texture!.mainTexture = ShopUtil.GetImage(TokenOffer);
        title.KeyTemplate = $"gems_pack_title_{TokenOffer.ImageId}";
        amountLabel.Label!.Text = "x" + TokenOffer.Amount.ToAmountString();
        BuyButton.PriceLabel.Visible = true;
        var text = MarkText;
        mark.Visible = text is { Length: > 0 };
        mark.MainLabel!.Label!.Text = text;
        // A store that charges nothing has no old price either.
        var oldPrice = TokenOffer.PromotionInfo?.OldValue;
        oldPriceLabel.Visible = TokenOffer.IsPromotion && oldPrice != TokenOffer.Price;
        oldPriceLabel.Label!.Text = oldPrice;
        // The row may now hold another offer, so the old countdown must not decide whether the
        // label is written.
        countdown = default;
        UpdateTimeLeft();
    }

    /// <summary>Until a promotion ends, or until the pack comes back.</summary>
    private void UpdateTimeLeft()
    {
        var isWaiting = TokenOffer.Wait > TimeSpan.Zero;
        BuyButton.Background!.Sprite!.SpriteName = isWaiting ? ButtonZl.GraySpriteName : PriceSpriteName;
        BuyButton.SetPrice(isWaiting ? NLocalization.Get("gems_pack_taken") : TokenOffer.Price);
        timeGroup.Visible = isWaiting || TokenOffer is { IsPromotion: true, PromotionInfo.IsExpiring: true };
        // A wait takes precedence over a promotion's end. The label is written only when Advance
        // returns true, and a hidden group doesn't advance the countdown.
        if (timeGroup.Visible
            && (isWaiting ? TokenOffer.Wait : TimeSpan.FromSeconds(TokenOffer.PromotionInfo!.SecondsUntilEnd)) is var left
            && countdown.Advance(left))
        {
            timeLabel.Label!.Text = TimeUtilsZl.GetRemainingTime(left);
        }
    }
}
