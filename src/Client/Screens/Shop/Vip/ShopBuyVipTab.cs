namespace Gloamcraft.Client;

/// <summary>The page of the shop with the VIP offers.</summary>
public class ShopBuyVipTab : UITab
{
    [Authored(Required = true)] private NDraggableContentHolder draggableContentHolder;
    [Authored(Required = true)] private ShopVipHolder shopVipHolder;

    protected override void OnInitialize()
    {
        shopVipHolder.Init();
        AutofitUtil.FitToVerticalLayout(draggableContentHolder.ContentGroup);
    }

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(VipModel.Instance, VipModel.OfferListUpdated, Initialize);
    }
}
