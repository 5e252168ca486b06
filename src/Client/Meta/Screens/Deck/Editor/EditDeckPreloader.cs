using System.Collections;
using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// Gets the deck editor's files and pictures ready while the player looks at the main screen. Drawing those of all cards takes
/// half a second, which its first frame would otherwise have to spend.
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

    /// <summary>One thing to a frame.</summary>
    private IEnumerator Preload()
    {
        yield return null;
        var cards = CardData.Instance.AllSpells.Select(type => CardResources.SpellTexture(SpellTypeUtil.SpellSettings(type)));
        _ = Texture.DrawAhead([.. paintings, .. cards]);
        yield return null;
        NResources.Load<SceneObject>(EditDeckController.TemplatePath);
        yield return null;
        NResources.Load<SceneObject>(EditDeckWizard.FigurePath(WizardModel.Instance.ActiveWizardType));
    }
}
