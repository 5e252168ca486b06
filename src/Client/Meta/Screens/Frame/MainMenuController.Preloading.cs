using System.Collections;
using System.Linq;

namespace Gloamcraft.Client;

public sealed partial class MainMenuController
{
    /// <summary>Reads the other screens, one to a frame, and has their paintings drawn before the player gets there.</summary>
    private IEnumerator PreloadScreens()
    {
        _ = Texture.DrawAhead([WizardTextureUtil.GetDefaultBackground()]);
        foreach (string name in screensTemplates)
        {
            yield return null;
            var pictures = NResources.Load<SceneObject>(ScreensFolder + name)?.GetComponentsInChildren<UITexture>(true) ?? [];
            _ = Texture.DrawAhead([.. pictures.Select(picture => picture.mainTexture)]);
        }
    }
}
