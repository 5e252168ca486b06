using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>The pictures and names of packs.</summary>
public static class ShopUtil
{
    public static string ImagePath(GoldPackage pack) => $"UITextures/Shop/GoldOffers/ui_coins_quantity_{pack.Id}";

    public static Texture? GetImage(GoldPackage pack) => NResources.Load<Texture>(ImagePath(pack));

    public static Texture? GetImage(TokenOffer pack) =>
        NResources.Load<Texture>($"UITextures/Shop/ui_shop_gem_pack_{pack.ImageId}");

    public static string GetLocalizedName(GoldPackage pack) => NLocalization.Get($"gold_pack_title_{pack.Id}");
}
