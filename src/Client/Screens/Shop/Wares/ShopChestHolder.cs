using System.Collections;

namespace Gloamcraft.Client;

public class ShopChestHolder : ShopContentHolder
{
    protected override IList GetContentData() => ShopModel.Instance.GetChestOffers();
}
