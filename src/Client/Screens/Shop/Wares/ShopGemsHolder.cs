using System.Collections;
using System.Linq;

namespace Gloamcraft.Client;

/// <summary>The gem packs of the store. The section is hidden if there are none.</summary>
public class ShopGemsHolder : ShopContentHolder
{
    /// <summary>Returns null for a promotion.</summary>
    public ShopGemsPackRenderer? GemRendererByData(TokenOffer offer) => offer is { IsAvailable: true, IsPromotion: false }
        ? itemList.GetRendererForIndex(itemList.DataProvider?.IndexOf(offer) ?? -1) as ShopGemsPackRenderer
        : null;

    protected override IList GetContentData() => ShopModel.Instance.GetGemsOffers();

    protected override void OnInit() => Visible = IncludeInLayout = HasItems;

    protected override void SubscribeToModels()
    {
        base.SubscribeToModels();
        SafeSubscribe(Ticker.Instance, Ticker.TickEvent, LookForEndedPromotions);
    }

    private void LookForEndedPromotions()
    {
        if (itemList.DataProvider?.Cast<TokenOffer>().Any(offer => !offer.IsAvailable) == true)
            ShopModel.Instance.Dispatch(ShopModel.PaymentProviderEvent);
    }
}
