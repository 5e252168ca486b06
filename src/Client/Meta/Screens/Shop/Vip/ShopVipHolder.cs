using System.Collections;

namespace Gloamcraft.Client;

public class ShopVipHolder : ShopContentHolder
{
    [Authored(Required = true)] private NLocalizedLabel heading;

    protected override IList GetContentData() => VipModel.Instance.Offers;

    protected override void OnInit() =>
        heading.KeyTemplate = VipModel.Instance.IsVip ? "shop_vip_extend_title" : "shop_vip_title";
}
