using System.Collections;
using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// Loads the files and pictures of the deck editor while the player is on the main screen. Drawing the pictures of all cards
/// takes half a second, which would otherwise delay the first frame of the editor.
/// </summary>
public class EditDeckPreloader : SceneBehaviourProxy
{
    [Authored] private List<Texture> paintings = [];

    protected override void EngineStart()
    {
        base.EngineStart();
        if (Host.Options.Mode != HostMode.None)
            StartRoutine(Preload());
    }

    /// <summary>Loads one item per frame.</summary>
    private IEnumerator Preload()
    {
        yield return null;
        var cards = CardData.Instance.AllSpells.Select(type => CardResources.SpellTexture(SpellTypeUtil.SpellSettings(type)));
        _ = Texture.DrawAhead([.. paintings, .. cards], isShownSoon: true);
        yield return null;
        NResources.Load<SceneObject>(EditDeckController.TemplatePath);
        yield return null;
        NResources.Load<SceneObject>(EditDeckWizard.FigurePath(WizardModel.Instance.ActiveWizardType));
    }
}
