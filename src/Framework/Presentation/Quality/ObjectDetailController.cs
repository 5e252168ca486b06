namespace Gloamcraft.Framework;

/// <summary>Destroys an object that is only a visual detail if the device is slow.</summary>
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
