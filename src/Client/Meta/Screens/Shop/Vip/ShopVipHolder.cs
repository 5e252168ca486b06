using System.Collections;

namespace Gloamcraft.Client;

public class ShopVipHolder : ShopContentHolder
{
    protected override IList GetContentData() => VipModel.Instance.Offers;
}
