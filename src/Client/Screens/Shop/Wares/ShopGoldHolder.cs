using System.Collections;

namespace Gloamcraft.Client;

public class ShopGoldHolder : ShopContentHolder
{
    protected override IList GetContentData() => ShopModel.Instance.GetGoldOffers();
}
