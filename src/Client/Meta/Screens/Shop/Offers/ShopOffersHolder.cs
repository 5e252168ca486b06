using System.Collections;

namespace Gloamcraft.Client;

/// <summary>The special offers. Without any the whole section is gone.</summary>
public class ShopOffersHolder : ShopContentHolder
{
    protected override IList GetContentData() => ShopOffersModel.Instance.GetOffers().FindAll(((ShopOffersList)itemList).CanShow);

    protected override void OnInit() => VisibleEnabledAndIncludeInLayout = HasItems;
}
