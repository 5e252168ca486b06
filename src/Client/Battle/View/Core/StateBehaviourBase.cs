namespace Gloamcraft.Client;

/// <summary>A state's behaviour that knows whether its state is in force, and works in every frame that its view gives it.</summary>
public abstract partial class StateBehaviourBase : StateBehaviour
{
    [NonSerialized] protected StateMachine? animator;
    [NonSerialized] protected StateInfo stateInfo;
    [NonSerialized] protected bool isInState;

    /// <summary>Called by the view that owns the state machine, once a frame.</summary>
    public virtual void OnUpdate()
    {
        if (isInState)
            OnActiveUpdate();
    }

    protected virtual void OnActiveUpdate()
    {
    }

    protected override void OnStateEnter(StateMachine machine, StateInfo state) => (animator, stateInfo, isInState) = (machine, state, true);

    protected override void OnStateExit(StateMachine machine, StateInfo state) => isInState = false;
}
