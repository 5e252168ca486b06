namespace Gloamcraft.Client;

/// <summary>The common elements of all offers: picture, text, price and remaining time.</summary>
public abstract class SpecialOfferRendererBase : NRenderer
{
    [Authored(Required = true)] protected NLabel TimerLabel;
    [Authored] protected NComponent? Title;
    [Authored] protected NComponent? Description;
    [Authored] protected NComponent? LimitedOferLabel;

    /// <summary>Shows how many deals are left in the chain of the offer.</summary>
    [Authored] protected NComponent? NumAvailableOfferLabel;
    [Authored(Required = true)] protected NExternalImage BackgroundImage;
    [Authored(Required = true)] protected BuyButton PriceButton;

    /// <summary>The usual price, shown crossed out.</summary>
    [Authored(Required = true)] private NStrikethroughLabel OldPriceLabel;

    /// <summary>Shown instead of the price when the offer has been used up.</summary>
    [Authored] private NComponent? boughtGroup;
    [Authored] private SpinnerZl? Spinner;

    private Countdown countdown;

    protected SpecialOfferWrapper? Offer => Data as SpecialOfferWrapper;

    /// <summary>True while a purchase started in this cell is in progress.</summary>
    protected bool IsBuying { get; private set; }

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(Ticker.Instance, Ticker.TickEvent, OnTick);
        SafeSubscribe(this, MouseEvents.OnPress, AudioUtil.OnPress("UI_SHOP_SELECT_OFFER_PRESS"));
        SafeSubscribe(this, MouseEvents.OnClick, OnClick);
        SafeSubscribe(ShopModel.Instance, ShopModel.TransactionEvent, OnTransactionEvent);
    }

    protected override void BeforeDataChanged(object? oldValue, object? newValue)
    {
        base.BeforeDataChanged(oldValue, newValue);
        if (newValue is SpecialOfferWrapper offer)
            AnalyticsZlTracker.SendSpecialOfferAction(offer, "show");
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        if (Offer is not { } offer)
            return;
        UpdateImages(offer);
        UpdateLabels(offer);
        UpdatePrice(offer);
        UpdateDuration(offer);
    }

    /// <summary>Called when the player has tapped an offer that is still available.</summary>
    protected virtual void Buy(SpecialOfferWrapper offer)
    {
        if (offer.ShouldBuyForRealMoney)
            Purchase(offer);
        else
            BuyOfferConfirmationPopup.Open(offer);
    }

    /// <summary>Starts the purchase without confirmation.</summary>
    protected void Purchase(SpecialOfferWrapper offer)
    {
        ShowBuying(true);
        ShopOffersModel.Instance.Purchase(offer);
    }

    protected virtual void ShowBuying(bool isBuying)
    {
        IsBuying = isBuying;
        PriceButton.PriceLabel.Visible = !isBuying || Spinner == null;
        if (isBuying)
            Spinner?.Show();
        else
            Spinner?.Hide();
    }

    protected virtual void OnTransactionEvent(EventArgs args) => ShowBuying(false);

    protected virtual void UpdateLabels(SpecialOfferWrapper offer)
    {
        Title?.Label!.Text = offer.Localizations?.Title ?? "";
        Description?.Label!.Text = offer.Localizations?.Description ?? "";
        LimitedOferLabel?.Label!.Text = offer.Localizations?.LimitedOfferDescription ?? "";
        NumAvailableOfferLabel?.Label!.Text = offer.TotalPieces < 2
            ? ""
            : NLocalization.Get(
                "chest_offer_num_available", [offer.NumAvailalbeOrders.ToStringLookup(), offer.TotalPieces.ToStringLookup()]);
    }

    private void UpdateDuration(SpecialOfferWrapper offer)
    {
        var left = TimeUtils.TimeSpanBetweenEpochs(offer.EndTime, Game.Clock.CurrentTime);
        if (!countdown.Advance(left))
            return;
        TimerLabel.Label!.Text = left.Days < 1
            ? TimeUtilsZl.GetRemainingTime(left)
            : NLocalization.Get("shop_starter_pack_duration", [(left.Days + 1).ToStringLookup()]);
    }

    private void UpdatePrice(SpecialOfferWrapper offer)
    {
        if (offer.Price is { CurrencyItemType: CurrencyType.Soft or CurrencyType.Hard } price)
            PriceButton.SetPrice(price.CurrencyItemType, price.Amount);
        else if (offer is { ShouldBuyForRealMoney: true, MyTokenOffer: { } product })
            PriceButton.SetPrice(product.Price);
        PriceButton.Visible = boughtGroup == null || !offer.IsBought;
        boughtGroup?.Visible = offer.IsBought;
        OldPriceLabel.Visible = offer is { IsBought: false, MyOldPriceOffer: not null };
        OldPriceLabel.Label!.Text = offer.MyOldPriceOffer?.Price;
    }

    private void UpdateImages(SpecialOfferWrapper offer)
    {
        BackgroundImage.ImageUrl = offer.BackgroundImage;
        BackgroundImage.Texture!.GrayOutFactor = offer.IsBought ? 1f : 0f;
    }

    private void OnTick()
    {
        if (GlobalVisible && Offer is { } offer)
            UpdateDuration(offer);
    }

    private void OnClick()
    {
        if (IsBuying || Offer is not { } offer)
            return;
        AudioSystem.PostEvent("UI_SHOP_SELECT_OFFER_RELEASE");
        if (offer.IsBought)
            Toaster.ToastLocalized("special_offer_bought_toast");
        else
            Buy(offer);
        AudioSystem.PostEvent("UI_SHOP_SELECT_CHEST_RELEASE");
    }
}
