namespace Gloamcraft.Framework;

/// <summary>A detail that poor devices do without.</summary>
public sealed class ObjectDetailController : SceneBehaviourProxy
{
    [Authored] private int DetaiReductionlIndex = 1;

    protected override void EngineAwake()
    {
        base.EngineAwake();
        if (QualityController.Instance.AppliedSettings.ObjectDetailReduction >= DetaiReductionlIndex)
            Destroy(SceneObject);
    }
}
