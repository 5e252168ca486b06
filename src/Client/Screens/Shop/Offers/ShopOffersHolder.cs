using System.Collections;

namespace Gloamcraft.Client;

/// <summary>The section of special offers. It is hidden if there are none.</summary>
public class ShopOffersHolder : ShopContentHolder
{
    protected override IList GetContentData() => ShopOffersModel.Instance.GetOffers().FindAll(((ShopOffersList)itemList).CanShow);

    protected override void OnInit() => VisibleEnabledAndIncludeInLayout = HasItems;
}
