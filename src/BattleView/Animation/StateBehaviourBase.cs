namespace Gloamcraft.BattleView;

/// <summary>A state behaviour that knows whether its state is active. Its view updates it every frame.</summary>
public abstract class StateBehaviourBase : StateBehaviour
{
    [NonSerialized] protected StateMachine? animator;
    [NonSerialized] protected StateInfo stateInfo;
    [NonSerialized] protected bool isInState;

    public BattleObjectView? ParentView { get; set; }

    /// <summary>Called when the view is reused. The state counts as inactive until it is entered again.</summary>
    public virtual void Reset() => isInState = false;

    /// <summary>Called once per frame by the view that owns the state machine.</summary>
    public virtual void OnUpdate()
    {
        if (isInState)
            OnUpdateActive();
    }

    protected virtual void OnUpdateActive()
    {
    }

    protected override void OnStateEnter(StateMachine machine, StateInfo state)
    {
        animator = machine;
        stateInfo = state;
        isInState = true;
    }

    protected override void OnStateExit(StateMachine machine, StateInfo state)
    {
        animator = machine;
        stateInfo = state;
        isInState = false;
    }
}
