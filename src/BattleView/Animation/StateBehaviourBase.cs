namespace Gloamcraft.BattleView;

/// <summary>
/// A state's behaviour that knows whether its state is in force, and works in every frame that its view gives it.
/// </summary>
public abstract class StateBehaviourBase : StateBehaviour
{
    [NonSerialized] protected StateMachine? animator;
    [NonSerialized] protected StateInfo stateInfo;
    [NonSerialized] protected bool isInState;

    public BattleObjectView? ParentView { get; set; }

    /// <summary>The view is used anew: the behaviour is outside its state until it hears otherwise.</summary>
    public virtual void Reset() => isInState = false;

    /// <summary>Called by the view that owns the state machine, once a frame.</summary>
    public virtual void OnUpdate()
    {
        if (isInState)
            OnUpdateActive();
    }

    protected virtual void OnUpdateActive()
    {
    }

    protected override void OnStateEnter(StateMachine machine, StateInfo state) =>
        (animator, stateInfo, isInState) = (machine, state, true);

    protected override void OnStateExit(StateMachine machine, StateInfo state) =>
        (animator, stateInfo, isInState) = (machine, state, false);
}
