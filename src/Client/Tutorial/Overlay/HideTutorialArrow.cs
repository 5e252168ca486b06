namespace Gloamcraft.Client;

/// <summary>Hides the arrows of the battle while it exists.</summary>
public sealed class HideTutorialArrow : SceneBehaviourProxy
{
    protected override void EngineStart() => BattleMaster.Instance.ViewController?.ShowArrows = false;

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        BattleMaster.Instance.ViewController?.ShowArrows = true;
    }
}
