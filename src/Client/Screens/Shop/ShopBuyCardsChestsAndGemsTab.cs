namespace Gloamcraft.Client;

/// <summary>The main page of the shop: special offers, daily cards, chests, gems and gold.</summary>
public class ShopBuyCardsChestsAndGemsTab : UITab
{
    private const float ScrollDuration = 1f;
    private const float BuyingGemsAlpha = 0.6f;

    [Authored(Required = true)] private NDraggableContentHolder draggableContentHolder;
    [Authored(Required = true)] private ShopOffersHolder OffersHolder;
    [Authored(Required = true)] private ShopCardsHolder CardsHolder;
    [Authored(Required = true)] private ShopChestHolder ChestHolder;
    [Authored(Required = true)] private ShopGemsHolder GemsHolder;
    [Authored(Required = true)] private ShopGoldHolder GoldHolder;
    [Authored(Required = true)] private NComponent nextRefreshTimeGroup;

    public NComponent NextRefreshTimeGroup => nextRefreshTimeGroup;

    private static ApplicationHeaderController Header => ApplicationHeaderController.Instance!;
    private NGroup Page => draggableContentHolder.ContentGroup!;

    public void NavigateToGems() => ScrollTo(GemsHolder.Visible ? GemsHolder : GoldHolder);

    public void NavigateToGold() => ScrollTo(GoldHolder);

    public override void Selected()
    {
        base.Selected();
        if (OffersHolder.HasItems)
            AudioSystem.PostEvent("UI_SHOP_OFFER_STARTERPACK_IN");
    }

    protected override void OnInitialize() => UpdateLayout();

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(CardsHolder, ShopCardsRenderer.BuySpellClicked, OnCardClicked);
        SafeSubscribe(ChestHolder, ShopChestRenderer.BuyChestClicked,
            args => OpenChestPopup.ShowBuy(((ShopChestRenderer)args.OriginalTarget!).ChestOfferInfo));
        SafeSubscribe(GoldHolder, ShopGoldPackRenderer.BuyGoldClicked,
            args => BuyGoldPopup.Show(((ShopGoldPackRenderer)args.OriginalTarget!).GoldOffer));
        SafeSubscribe(GemsHolder, ShopGemsPackRenderer.BuyGemsClicked, OnGemsClicked);

        var shop = ShopModel.Instance;
        SafeSubscribe(shop, ShopModel.BuyingSpellOffer, CardsHolder.Refresh);
        SafeSubscribe(shop, ShopModel.BoughtSpellOffer, CardsHolder.Refresh);
        SafeSubscribe(shop, ShopModel.UpdatedSpellOffers, UpdateLayout);
        SafeSubscribe(shop, ShopModel.ChestOfferUpdated, ChestHolder.Init);
        SafeSubscribe(shop, ShopModel.TransactionEvent, OnTransactionEnded);
        SafeSubscribe(shop, ShopModel.PaymentProviderEvent, UpdateLayout);
        SafeSubscribe(ShopOffersModel.Instance, ShopOffersModel.OffersUpdated, UpdateLayout);
    }

    private static void OnCardClicked(EventArgs args)
    {
        var cell = (ShopCardsRenderer)args.OriginalTarget!;
        CardInfoPopup.ShowBuy(cell.SpellDefinition!, cell.SpellOfferInfo, cell);
    }

    private void UpdateLayout()
    {
        OffersHolder.Init();
        CardsHolder.Init();
        ChestHolder.Init();
        GemsHolder.Init();
        GoldHolder.Init();
        AutofitUtil.FitToVerticalLayout(Page);
        Page.ForceResize();
        draggableContentHolder.ContentChanged(constrainMovement: true);
    }

    /// <summary>Scrolls the section to the top, or as close to it as the length of the page allows.</summary>
    private void ScrollTo(ShopContentHolder section)
    {
        var top = Scalar.Clamp(section.Y, 0f, MathF.Max(0f, Page.Height - draggableContentHolder.Height));
        Page.StopAllAnimations(skipCallback: false);
        draggableContentHolder.AnimateContentMovement(
            new Vector3(0f, -top - Page.Y), ScrollDuration, EasingFunctions.EaseOutSine);
    }

    private void OnGemsClicked(EventArgs args)
    {
        // This must come before the purchase, because some stores respond immediately.
        GemsHolder.Enabled = false;
        GemsHolder.Alpha = BuyingGemsAlpha;
        Header.IgnoreWalletModel = true;
        ShopModel.Instance.BuyTokenOffer(((ShopGemsPackRenderer)args.OriginalTarget!).TokenOffer);
    }

    private void OnTransactionEnded(EventArgs args)
    {
        GemsHolder.Enabled = true;
        GemsHolder.Alpha = 1f;
        GemsHolder.Refresh();
        if (args is BuyGemsOfferEventArgs { SuccessBuy: true, TokenOffer: { IsPromotion: false } pack })
            ThrowGems(pack);
        else
            Header.IgnoreWalletModel = false;
    }

    private void ThrowGems(TokenOffer pack)
    {
        // A purchase that the store started by itself has not frozen the counters, so they already include the gems.
        if (Header.IgnoreWalletModel)
            Header.AddGemAmount(pack.Amount);
        var start = GemsHolder.GemRendererByData(pack) is { GlobalVisible: true } cell
            ? cell.BuyButton.PivotPosition(0.5f, 0.5f)
            : Vector3.Zero;
        FlyingCurrency.ThrowGems(
            start, pack.Amount, static () => ApplicationHeaderController.Instance?.IgnoreWalletModel = false);
    }
}
