namespace Gloamcraft.Client;

/// <summary>Presents the live event with its rewards and sells the entry.</summary>
public sealed class LiveEventPopup : LiveEventPopupBase
{
    private const string Path = "UIPrefabs/LiveEvents/LiveEventPopup";

    [Authored(Required = true)] public ButtonZl StartEventButton;
    [Authored(Required = true)] public NLocalizedLabel JoinPriceLabel, DescriptionLabel;
    [Authored(Required = true)] public NComponent EventComingSoonGroup, JoinEventGroup;
    [Authored(Required = true)] public NExternalImage BackgroundExternalImage;
    [Authored(Required = true)] public LiveEventRewardRenderer GuaranteedPrize, TopPrize;

    [Authored(Required = true)] private LiveEventEmblem emblem;

    public static LiveEventPopup Show() =>
        new MenuScope().CurrenciesOnly().Backdrop().Open<LiveEventPopup>(Path, popup => popup.Initialize());

    protected override void Subscribe()
    {
        base.Subscribe();
        SafeSubscribe(StartEventButton, MouseEvents.OnClick, OnStartEventButton);
        SafeSubscribe(WalletModel.Instance, WalletModel.ModelUpdated, RefreshPrice);
    }

    /// <summary>Another event may have started in the meantime.</summary>
    protected override void OnModelUpdated() => Initialize();

    protected override void OnEventEnded()
    {
        Toaster.ToastLocalized(LiveEventUtil.HasEndedKey);
        Close();
    }

    private static string PriceText()
    {
        var price = Model.CurrentPrice;
        if (price.hardCurrency == 0)
            return NLocalization.Get("live_event_info_popup_enter_button_free");

        var key = WalletModel.Instance.CanAfford(price, showPopup: false)
            ? "live_event_info_popup_enter_button_price"
            : "live_event_info_popup_enter_button_price_red";
        return NLocalization.Get(key, [price.hardCurrency.ToStringLookup()]);
    }

    private void Initialize()
    {
        BackgroundExternalImage.ImageUrl = LiveEventUtil.GetEventBackgroundUrl(Model.Key);
        DescriptionLabel.KeyTemplate = Model.DescriptionKey;
        TitleLabelAsLocalizedLabel!.KeyTemplate = Model.TitleKey;
        EventComingSoonGroup.VisibleAndEnabled = Model.EventExpired;
        JoinEventGroup.VisibleAndEnabled = !Model.EventExpired;
        GuaranteedPrize.Show(0);
        TopPrize.Show(Model.MaxProgress);
        emblem.Refresh();
        RefreshPrice();
        StartEventButton.SetBlue(Model.EventCanStart);
    }

    /// <summary>Not updated after the entry, because the price would then be that of the next one.</summary>
    private void RefreshPrice()
    {
        if (!Model.IsActive)
            JoinPriceLabel.LocalizationMethod = PriceText;
    }

    private void OnStartEventButton()
    {
        // An earlier popup may have been closed before the server answered its request.
        if (Model.IsActive)
            OpenEventScreen();
        else if (!Model.EventCanStart)
            Toaster.Toast(LiveEventUtil.TimerString);
        else if (!Model.EventExpired && WalletModel.Instance.CanAfford(Model.CurrentPrice, showPopup: true))
            Model.StartEvent(OpenEventScreen);
    }

    /// <summary>Opens the event screen, unless the player has opened something else before the response arrived.</summary>
    private void OpenEventScreen()
    {
        if (!this.Alive() || PopupManager.Instance.TopPopupAddon != this)
            return;

        Close();
        LiveEventScreen.Show();
    }
}
