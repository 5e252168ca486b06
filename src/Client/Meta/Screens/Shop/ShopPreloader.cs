using System.Collections;
using System.Linq;

namespace Gloamcraft.Client;

/// <summary>Gets the shop's files and pictures ready while the player looks at the main screen.</summary>
public class ShopPreloader : SceneBehaviourProxy
{
    [Authored] private List<Texture> paintings = [];

    /// <summary>The addresses of the deals' pictures, which stay loaded as long as somebody holds them.</summary>
    private string[] held = [];

    protected override void EngineStart()
    {
        base.EngineStart();
        if (Host.Options.Mode != HostMode.None && !MainMenuController.IsScreenLocked(MainMenuController.ShopScreenIndex))
            StartRoutine(Preload());
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        foreach (var address in held)
            TextureProvider.Instance.Release(address, DrawAhead);
    }

    private static void DrawAhead(Texture? picture) => _ = Texture.DrawAhead([picture]);

    /// <summary>One thing to a frame, once the menu has come in.</summary>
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
        held = [.. ShopOffersModel.Instance.GetOffers().Select(offer => offer.BackgroundImage).OfType<string>().Distinct()];
        foreach (var address in held)
            TextureProvider.Instance.Acquire(address, DrawAhead);
    }
}
