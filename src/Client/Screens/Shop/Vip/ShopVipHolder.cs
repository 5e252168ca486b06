using System.Collections;

namespace Gloamcraft.Client;

public class ShopVipHolder : ShopContentHolder
{
    [Authored(Required = true)] private NLocalizedLabel heading;

    private static VipModel Model => VipModel.Instance;

    protected override IList GetContentData() => Model.Offers;

    protected override void SubscribeToModels()
    {
        base.SubscribeToModels();
        SafeSubscribe(Ticker.Instance, Ticker.TickEvent, () =>
        {
            if (Model.IsVip && GlobalVisible)
                heading.Localize();
        });
    }

    protected override void OnInit() => heading.LocalizationMethod = Heading;

    private static string Heading() => Model.IsVip
        ? NLocalization.Get("shop_vip_extend_title", [TimeUtilsZl.GetRemainingTime(Model.RemainingTimeSpan)])
        : NLocalization.Get("shop_vip_title");
}
