namespace Gloamcraft.BattleView;

/// <summary>Lets an animation clip or a handler set the first blend shape of the skinned mesh below it.</summary>
public sealed class IgniteTwoStacksEffectView : SceneBehaviourProxy
{
    public float BlendShapeWeight
    {
        set => GetComponentInChildren<SkinnedRenderer>()?.SetShape(0, value);
    }
}
