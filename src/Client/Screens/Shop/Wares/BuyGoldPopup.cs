using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Sells a pack of gold. The gold then flies to the header.</summary>
public class BuyGoldPopup : GemPurchasePopup
{
    private const float ClosingDelay = 1.5f;

    [Authored(Required = true)] private NComponent GoldTexture;
    [Authored(Required = true)] private NComponent ContainsAmountLabel;
    [Authored(Required = true)] private NComponent ContainsLabel;

    private GoldPackage goldPackage = null!;

    protected override int PriceInGems => goldPackage.PriceInGems;
    protected override string SoundName => "GOLD";
    protected override float GlowDelay => 1f;

    public static BuyGoldPopup Show(GoldPackage pack) => new MenuScope()
        .Backdrop(MainMenuController.Instance!.MyComponent, fadesAway: true).CurrenciesOnly()
        .Open<BuyGoldPopup>("UIPrefabs/BuyGoldPopup", popup => popup.Fill(pack));

    protected override void Buy()
    {
        // Subscribing only now makes sure that the response to a previous, closed popup is not handled here.
        SafeSubscribe(ShopModel.Instance, ShopModel.BoughtGoldOffer, OnBoughtGold);
        SafeSubscribe(ShopModel.Instance, ShopModel.BoughtGoldFailed, () => Close(forceClose: true));
        MenuScope.Of(this).FreezeWallet();
        ShopModel.Instance.BuyGoldOffer(goldPackage);
    }

    private void Fill(GoldPackage pack)
    {
        goldPackage = pack;
        GoldTexture.Texture!.mainTexture = ShopUtil.GetImage(pack);
        ContainsAmountLabel.Label!.Text = pack.GoldAmount.ToAmountString();
        ContainsLabel.Label!.Text = NLocalization.Get("buy_gold_package_contains", [ShopUtil.GetLocalizedName(pack)]);
    }

    private void OnBoughtGold()
    {
        MenuScope.Of(this).ThawWallet();
        FlyingCurrency.ThrowGold(buyButton.PivotPosition(0.5f, 0.5f), goldPackage.GoldAmount);
        InvokeAfterSeconds(ClosingDelay, () => Close(forceClose: true));
    }
}
