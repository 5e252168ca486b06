namespace Gloamcraft.Platform;

/// <summary>Tells the <see cref="EffectGroup"/>s of its machine's tree that its state has begun, the outer ones first.</summary>
public sealed class CueEffects : StateBehaviour
{
    private static readonly List<EffectGroup> Groups = [];

    protected internal override void OnStateEnter(StateMachine machine, StateInfo state)
    {
        machine.SceneObject.GetComponentsInChildren(Groups);
        foreach (var group in Groups)
            group.Cue(state);
        Groups.Clear();
    }
}
