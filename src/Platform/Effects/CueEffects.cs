namespace Gloamcraft.Platform;

/// <summary>
/// Starts and stops the <see cref="EffectGroup"/>s below the state machine when its state begins. Outer groups come first.
/// </summary>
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
