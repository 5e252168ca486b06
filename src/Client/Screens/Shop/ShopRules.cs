using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Checks that everything that the records offer for sale has a picture.</summary>
public static class ShopRules
{
    public static void Check(object value, Action<object, string> report)
    {
        if (value is EconomySettings economy)
        {
            foreach (var pack in economy.GoldPackageses)
                Expect<Texture>(ShopUtil.ImagePath(pack), economy, report);
        }
        if (value is not ShopSettings shop)
            return;
        for (var id = 0; id < shop.VipPacks.Count; id++)
        {
            Expect<SceneObject>(ShopVipOfferRenderer.EffectPath(id), shop, report);
            Expect<SceneObject>(BuyVIPPopup.FlagPath(id), shop, report);
        }
        foreach (var deal in shop.Deals)
            Expect<Texture>("Served/" + System.IO.Path.ChangeExtension(deal.Picture, null), shop, report);
    }

    private static void Expect<T>(string path, object record, Action<object, string> report)
        where T : class
    {
        if (Content.Load<T>(path) == null)
            report(record, $"The shop has nothing to show: there is no '{path}'.");
    }
}
