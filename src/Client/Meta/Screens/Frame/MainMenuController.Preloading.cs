using System.Collections;
using System.Linq;

namespace Gloamcraft.Client;

public sealed partial class MainMenuController
{
    /// <summary>Paths of atlases that the main screen does not show, and of popups that are a click or two away.</summary>
    [Authored] private List<string> preloadedAtlases = [], preloadedPopups = [];

    /// <summary>Reads the other screens, a file to a frame, and has their pictures drawn before the player comes.</summary>
    private IEnumerator PreloadScreens()
    {
        _ = Texture.DrawAhead([WizardTextureUtil.GetDefaultBackground()]);
        foreach (var path in preloadedAtlases)
        {
            yield return null;
            _ = Texture.DrawAhead([NResources.Load<UIAtlas>(path)?.Texture]);
        }
        foreach (var path in screensTemplates.Select(name => ScreensFolder + name).Concat(preloadedPopups))
        {
            yield return null;
            var pictures = NResources.Load<SceneObject>(path)?.GetComponentsInChildren<UITexture>(true) ?? [];
            _ = Texture.DrawAhead([.. pictures.Select(picture => picture.mainTexture)]);
        }
        yield return null;
        var avatars = Game.Settings.LevelSettings!.UnlockedAvatars(UserModel.Instance.Level);
        _ = Texture.DrawAhead(avatars.Select(AvatarUtils.GetTexture));
    }
}
