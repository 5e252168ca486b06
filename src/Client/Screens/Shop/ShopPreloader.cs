using System.Collections;
using System.Linq;

namespace Gloamcraft.Client;

/// <summary>Loads the files and pictures of the shop while the player is on the main screen.</summary>
public class ShopPreloader : SceneBehaviourProxy
{
    [Authored] private List<Texture> paintings = [];

    private readonly PreloadedPictures deals = new();

    protected override void EngineStart()
    {
        base.EngineStart();
        if (Host.Options.Mode != HostMode.None && !MainMenuController.IsScreenLocked(MainMenuController.ShopScreenIndex))
            StartRoutine(Preload());
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        deals.Release();
    }

    /// <summary>Loads one item per frame after the menu has appeared.</summary>
    private IEnumerator Preload()
    {
        yield return new WaitForSeconds(0.5f);
        var shop = ShopModel.Instance;
        _ = Texture.DrawAhead(
        [
            .. paintings, .. shop.GetGoldOffers().Select(ShopUtil.GetImage), .. shop.GetGemsOffers().Select(ShopUtil.GetImage),
            .. shop.GetChestOffers().Select(offer => ChestUtil.LoadChestTexture(offer.chestInfo!.type)),
        ]);
        yield return null;
        NResources.Load<SceneObject>("UIPrefabs/MainMenu/Screen/Shop");
        yield return null;
        deals.Hold(ShopOffersModel.Instance.GetOffers().Select(offer => offer.BackgroundImage).OfType<string>());
    }
}
