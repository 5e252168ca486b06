/*
 * Defines the life cycle of an action: subclasses supply the update and the status text, and
 * override the empty hooks they need. Two results exist side by side: the phase kept in
 * CurrentState, and the Status that each Update returns. DoNothingAction is the simple case that
 * logs an error and finishes.
 */
namespace Gloamcraft.Battle;

/// <summary>An action that an agent performs over time, optionally on another agent.</summary>
public abstract class WizardAction
{
    public enum Type
    {
        DoNothingAction = 1,
    }

    public enum State
    {
        Initial = 0,
        GoingToTarget = 1,
        AtTheTarget = 2,
        LeavingTarget = 3,
        Finished = 4,
        Failed = 5,
        Interrupted = 6,
        Waiting = 7,
        GettingStationed = 8,
        RemovingFromStation = 9,
    }

    public enum Status
    {
        Running = 0,
        Finished = 1,
        Failed = 2,
    }

    public readonly Type ActionType;
    public readonly WizardAgent Owner;
    public readonly WizardAgent? Target;
    /// <summary>
    /// Starts as Initial and is not changed by this class, so a subclass or the caller must advance
    /// it.
    /// </summary>
    public State CurrentState;

    protected WizardAction(Type actionType, WizardAgent owner, WizardAgent? target)
    {
        ActionType = actionType;
        Owner = owner;
        Target = target;
        CurrentState = State.Initial;
    }

    /// <summary>
    /// Interrupted does not count as done.
    /// </summary>
    public bool IsDone => CurrentState is State.Finished or State.Failed;

    public override string ToString() => GetType().Name + ": " + ActionStatus();

    public virtual bool AtTarget => CurrentState == State.AtTheTarget;

    public abstract string ActionStatus();

    public virtual bool IsInterruptable => false;

    /// <summary>
    /// Without a target this is false, even in the state AtTheTarget.
    /// </summary>
    public virtual bool IsInside => Target != null && AtTarget;

    public virtual void Activate()
    {
    }

    public abstract Status Update();

    public virtual void Deactivate()
    {
    }

    public virtual void OnSuccess()
    {
    }

    /// <summary>
    /// False means that the action was not interrupted; a subclass that allows it must override
    /// this as well as IsInterruptable.
    /// </summary>
    public virtual bool Interrupt() => false;
}

/// <summary>
/// Takes its owner from the replaced action, which must therefore not be null, and has no target.
/// </summary>
public class DoNothingAction(WizardAction doNothing) : WizardAction(Type.DoNothingAction, doNothing.Owner, null)
{
    public readonly WizardAction didNothingAction = doNothing;

    public override string ActionStatus() => "Action is doing nothing";

    /// <summary>
    /// Returns Finished on the first call but leaves CurrentState alone, so callers must use the
    /// returned status and not IsDone.
    /// </summary>
    public override Status Update()
    {
        EngineLog.Error("An agent did nothing.");
        return Status.Finished;
    }
}
