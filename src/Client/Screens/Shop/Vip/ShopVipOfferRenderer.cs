using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

public class ShopVipOfferRenderer : ShopWareRenderer
{
    public static readonly EventType VipOfferClicked = EventManager.CreateEventType();

    [Authored(Required = true)] private NLocalizedLabel titleLabel;
    [Authored(Required = true)] private NLabel durationLabel;
    [Authored(Required = true)] private NComponent6D vfxHolder;

    public VipOfferInfo VIPOffer => (VipOfferInfo)Data!;

    protected override EventType Clicked => VipOfferClicked;
    protected override string SoundName => "VIP";

    public static string EffectPath(int offerId) => $"UIVFX/VIP/ui_vipCardVfx{offerId}_prefab";

    protected override void OnBuyButtonClicked()
    {
        base.OnBuyButtonClicked();
        BuyVIPPopup.Show(VIPOffer);
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        var days = VIPOffer.durationDays.ToStringLookup();
        BuyButton.SetPrice(CurrencyType.Hard, VIPOffer.priceGems);
        titleLabel.SetLocalizationSettings($"shop_vip_offer_{VIPOffer.id}", days);
        durationLabel.Label!.Text = days;
        if (vfxHolder.Object3dRoot == null)
            vfxHolder.InstantiateTemplate(EffectPath(VIPOffer.id));
    }
}
