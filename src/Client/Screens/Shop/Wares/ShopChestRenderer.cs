using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

public class ShopChestRenderer : ShopWareRenderer
{
    public static readonly EventType BuyChestClicked = EventManager.CreateEventType();

    [Authored(Required = true)] private NLocalizedLabel titleLabel;
    [Authored(Required = true)] private NComponent chestImage;

    public ChestOfferInfo ChestOfferInfo => (ChestOfferInfo)Data!;

    protected override EventType Clicked => BuyChestClicked;

    protected override void DataChanged()
    {
        base.DataChanged();
        var type = ChestOfferInfo.chestInfo!.type;
        chestImage.Texture!.mainTexture = ChestUtil.LoadChestTexture(type);
        titleLabel.LocalizationMethod = () => type.GetLocalizedName();
        BuyButton.SetPrice(ChestOfferInfo.GetProperCurrencyType(), ChestOfferInfo.Cost());
    }
}
