namespace Gloamcraft.BattleView;

/// <summary>Lets a clip or a handler bend the first shape of the skinned mesh below it.</summary>
public sealed class IgniteTwoStacksEffectView : SceneBehaviourProxy
{
    public float BlendShapeWeight
    {
        set => GetComponentInChildren<SkinnedRenderer>()?.SetShape(0, value);
    }
}
