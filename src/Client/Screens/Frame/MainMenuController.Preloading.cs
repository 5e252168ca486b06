using System.Collections;
using System.Linq;

namespace Gloamcraft.Client;

public sealed partial class MainMenuController
{
    /// <summary>The paths of atlases that the main screen does not use, and of popups that the player can open from it.</summary>
    [Authored] private List<string> preloadedAtlases = [], preloadedPopups = [];

    /// <summary>
    /// Loads the other screens, one file per frame, and prepares their pictures. Screens that are still locked for a new
    /// player are skipped, because their files may not have been downloaded yet.
    /// </summary>
    private IEnumerator PreloadScreens()
    {
        _ = Texture.DrawAhead([WizardTextureUtil.GetDefaultBackground()]);
        foreach (var path in preloadedAtlases)
        {
            yield return null;
            _ = Texture.DrawAhead([NResources.Load<UIAtlas>(path)?.Texture]);
        }
        var screens = TutorialsModel.Instance.AreAllTutorialBattlesFinished ? screensTemplates : [];
        foreach (var path in screens.Select(name => ScreensFolder + name).Concat(preloadedPopups.Where(Platform.Content.Exists)))
        {
            yield return null;
            if (NResources.Load<SceneObject>(path) is not { } template)
                continue;
            var pictures = template.GetComponentsInChildren<UITexture>(true).Select(picture => picture.mainTexture);
            _ = Texture.DrawAhead([template.GetComponent<MenuScreenController>()?.Painting, .. pictures]);
        }
        yield return null;
        var quests = QuestModel.Instance.ActiveQuests.Select(quest => quest.Settings);
        _ = Texture.DrawAhead(quests.SelectMany(quest => new[] { quest.Texture, quest.ChestTexture }));
        yield return null;
        var avatars = Game.Settings.LevelSettings!.UnlockedAvatars(UserModel.Instance.Level);
        _ = Texture.DrawAhead(avatars.Select(AvatarUtils.GetTexture));
    }
}
