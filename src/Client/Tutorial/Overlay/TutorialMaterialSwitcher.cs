namespace Gloamcraft.Client;

/// <summary>Shows a 3D model in the GUI in grey until the tutorial battles are won.</summary>
public sealed class TutorialMaterialSwitcher : SceneBehaviourProxy
{
    [Authored(Required = true)] private Material materialNormal, materialGrayed;
    [Authored(Required = true)] private Renderer meshRenderer;
    [Authored] private List<SceneObject> objectsToDisable = [];

    protected override void EngineStart()
    {
        var isOpen = TutorialsModel.Instance.AreAllTutorialBattlesFinished;
        meshRenderer.SharedMaterial = isOpen ? materialNormal : materialGrayed;
        if (!isOpen)
            objectsToDisable.ForEach(static part => part.Active = false);
        GetComponentInParents<NComponent6D>()?.UpdateRenderQueues();
    }
}
