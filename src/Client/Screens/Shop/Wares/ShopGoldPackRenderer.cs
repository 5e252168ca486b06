using Gloamcraft.Battle;

namespace Gloamcraft.Client;

public class ShopGoldPackRenderer : ShopWareRenderer
{
    public static readonly EventType BuyGoldClicked = EventManager.CreateEventType();

    [Authored(Required = true)] private NComponent packImage;
    [Authored(Required = true)] private NLocalizedLabel title;
    [Authored(Required = true)] private NComponent amountLabel;

    public GoldPackage GoldOffer => (GoldPackage)Data!;

    protected override EventType Clicked => BuyGoldClicked;

    protected override void DataChanged()
    {
        base.DataChanged();
        packImage.Texture!.mainTexture = ShopUtil.GetImage(GoldOffer);
        title.LocalizationMethod = () => ShopUtil.GetLocalizedName(GoldOffer);
        amountLabel.Label!.Text = "x" + GoldOffer.GoldAmount.ToAmountString();
        BuyButton.SetPrice(CurrencyType.Hard, GoldOffer.PriceInGems);
    }
}
