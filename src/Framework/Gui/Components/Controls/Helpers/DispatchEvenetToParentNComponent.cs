/*
 * Passes the start and end of an animation state from a state machine on to the GUI's event
 * system. Both hooks search the machine's parents for an NComponent and use it as dispatcher and
 * as target of the event. The search runs anew for each event and nothing is kept between calls,
 * so a machine may be moved to another component.
 */
namespace Gloamcraft.Framework;

/// <summary>Raises events on its parent component when a state of an animation state machine begins and ends.</summary>
public class DispatchEvenetToParentNComponent : StateBehaviour
{
    public static readonly EventType StateEnteredEvent = EventManager.CreateEventType();
    public static readonly EventType StateExitedEvent = EventManager.CreateEventType();

    protected override void OnStateEnter(StateMachine machine, StateInfo state)
    {
        // Without such a component the pattern doesn't match and no event is raised.
        if (machine.GetComponentInParents<NComponent>() is { } target)
            target.Dispatch(StateEnteredEvent, new StateEnteredArgs(target, machine, state));
    }

    protected override void OnStateExit(StateMachine machine, StateInfo state)
    {
        if (machine.GetComponentInParents<NComponent>() is { } target)
            target.Dispatch(StateExitedEvent, new StateExitedArgs(target, machine, state));
    }

    /// <summary>
    /// The two true arguments make the event bubble and cancelable.
    /// </summary>
    public class StateChangedArgs(IEventDispatcher? target, StateMachine animator, StateInfo stateInfo)
        : EventArgs(target, true, true)
    {
        public StateMachine Animator { get; set; } = animator;
        public StateInfo StateInfo { get; set; } = stateInfo;
        public int LayerIndex => StateInfo.Layer;
    }

    public class StateEnteredArgs(IEventDispatcher? target, StateMachine animator, StateInfo stateInfo)
        : StateChangedArgs(target, animator, stateInfo);

    public class StateExitedArgs(IEventDispatcher? target, StateMachine animator, StateInfo stateInfo)
        : StateChangedArgs(target, animator, stateInfo);
}
