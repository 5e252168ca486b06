namespace Gloamcraft.Client;

/// <summary>A gem pack of the store. After a tap, a spinner replaces the price until the store has responded.</summary>
public class ShopGemsPackRenderer : ShopWareRenderer
{
    public static readonly EventType BuyGemsClicked = EventManager.CreateEventType();

    [Authored(Required = true)] private NComponent packImage;
    [Authored(Required = true)] private NLocalizedLabel title;
    [Authored(Required = true)] private NComponent amountLabel;
    [Authored(Required = true)] private SpinnerZl spinnerZl;

    /// <summary>Replaces the price until the pack is available again.</summary>
    [Authored(Required = true)] private NComponent takenGroup;

    /// <summary>A mark on the edge of the cell that highlights a special pack.</summary>
    [Authored(Required = true)] private NGroup mark;
    [Authored(Required = true)] private NStrikethroughLabel oldPriceLabel;
    [Authored(Required = true)] private NComponent timeGroup;
    [Authored(Required = true)] private NLabel timeLabel;

    private Countdown countdown;

    public TokenOffer TokenOffer => (TokenOffer)Data!;

    protected override EventType Clicked => BuyGemsClicked;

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
        // In a store that charges nothing, the old price equals the current one and is hidden.
        var oldPrice = TokenOffer.PromotionInfo?.OldValue;
        oldPriceLabel.Visible = TokenOffer.IsPromotion && oldPrice != TokenOffer.Price;
        oldPriceLabel.Label!.Text = oldPrice;
        countdown = default;
        UpdateTimeLeft();
    }

    /// <summary>Shows the time until the promotion ends, or until the pack is available again.</summary>
    private void UpdateTimeLeft()
    {
        var isWaiting = TokenOffer.Wait > TimeSpan.Zero;
        BuyButton.Visible = !isWaiting;
        takenGroup.Visible = isWaiting;
        BuyButton.SetPrice(TokenOffer.Price);
        timeGroup.Visible = isWaiting || TokenOffer is { IsPromotion: true, PromotionInfo.IsExpiring: true };
        if (timeGroup.Visible
            && (isWaiting ? TokenOffer.Wait : TimeSpan.FromSeconds(TokenOffer.PromotionInfo!.SecondsUntilEnd)) is var left
            && countdown.Advance(left))
        {
            timeLabel.Label!.Text = TimeUtilsZl.GetRemainingTime(left);
        }
    }
}
