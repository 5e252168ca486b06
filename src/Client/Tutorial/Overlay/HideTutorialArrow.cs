namespace Gloamcraft.Client;

/// <summary>The battle's arrows are off for as long as this lives.</summary>
public sealed class HideTutorialArrow : SceneBehaviourProxy
{
    protected override void EngineStart() => BattleMaster.Instance.ViewController?.ShowArrows = false;

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        BattleMaster.Instance.ViewController?.ShowArrows = true;
    }
}
