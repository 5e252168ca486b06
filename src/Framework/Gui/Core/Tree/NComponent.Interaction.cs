/*
 * Tracks the interaction state of a component and announces it through UIStateChanged events.
 * InitializeUIState derives the state from the enabled flag and the last ray, and afterwards the
 * hover handlers move it between Normal, Over and Down. They are subscribed for clickable
 * components only, and OnHover is left out on touch devices. Both the property and ChangeState end
 * in UIStateChangedEventArgs.Dispatch, which reuses pooled argument objects.
 */
namespace Gloamcraft.Framework;

public partial class NComponent
{
    public enum UIState
    {
        Normal = 0,
        Over = 1,
        Down = 2,
        Disabled = 3,
        Dragged = 4,
        DraggedOver = 5,
    }

    /// <summary>Raised on the component itself. It doesn't bubble.</summary>
    public static readonly EventType UIStateChanged = EventManager.CreateEventType();

    /// <summary>
    /// Normal is the default, so initialising a new component to Normal raises no event.
    /// </summary>
    private UIState currentState;

    public UIState CurrentUIState
    {
        get => currentState;
        set
        {
            if (value == currentState)
                return;
            var old = currentState;
            // Stored before the dispatch, so handlers that read CurrentUIState already see the new
            // value.
            currentState = value;
            UIStateChangedEventArgs.Dispatch(this, value, old);
        }
    }

    /// <summary>Sets the initial state. If the pointer is already over the component, the state is Over.</summary>
    protected void InitializeUIState()
    {
        if (!GlobalIsEnabled)
        {
            CurrentUIState = UIState.Disabled;
        }
        else if (NApplication.IsPlaying && clickable && !InputEventManager.IsTouchInputDevice
            && CameraEventManager is { } manager && IsHitBy(manager.LastCastedRay))
        {
            CurrentUIState = UIState.Over;
        }
        else
        {
            CurrentUIState = UIState.Normal;
        }
    }

    protected void SubscribeForHoverEvents()
    {
        if (!clickable)
            return;
        Subscribe(MouseEvents.OnPressHover, OnPressHoverHandler);
        if (!InputEventManager.IsTouchInputDevice)
            Subscribe(MouseEvents.OnHover, OnHoverHandler);
    }

    /// <summary>
    /// Doesn't check clickable, because the Clickable setter has already made it false when it
    /// calls this.
    /// </summary>
    protected void UnsubscribeFromHoverEvents()
    {
        Unsubscribe(MouseEvents.OnPressHover, OnPressHoverHandler);
        Unsubscribe(MouseEvents.OnHover, OnHoverHandler);
    }

    private void OnHoverHandler(EventArgs args)
    {
        // The enabled check keeps a hover from overwriting Disabled.
        if (GlobalIsEnabled && args is HoverArgs hover && currentState != UIState.Dragged)
            ChangeState(hover.IsOver ? UIState.Over : UIState.Normal);
    }

    private void OnPressHoverHandler(EventArgs args)
    {
        // Both drag states are kept here, whereas OnHoverHandler keeps only Dragged.
        if (GlobalIsEnabled && args is PressHoverArgs hover && currentState is not (UIState.Dragged or UIState.DraggedOver))
            ChangeState(hover.IsOver ? UIState.Down : UIState.Normal);
    }

    // Raises the event even if the state is the same.
    private void ChangeState(UIState state)
    {
        var old = currentState;
        currentState = state;
        UIStateChangedEventArgs.Dispatch(this, state, old);
    }

    /// <summary>Instances are pooled, so a handler must not keep them.</summary>
    public sealed class UIStateChangedEventArgs : EventArgs
    {
        private static readonly Stack<UIStateChangedEventArgs> Pool = new();

        private UIStateChangedEventArgs()
            : base(null, false, false)
        {
        }

        public UIState NewState { get; private set; }
        public UIState OldState { get; private set; }

        public static void Dispatch(NComponent target, UIState newState, UIState oldState)
        {
            // The instance is out of the pool while handlers run, so a handler that changes a
            // state again gets another one and doesn't overwrite this one.
            if (!Pool.TryPop(out var args))
                args = new UIStateChangedEventArgs();
            args.OriginalTarget = target;
            args.NewState = newState;
            args.OldState = oldState;
            target.Dispatch(UIStateChanged, args);
            // A pooled object must not keep a destroyed screen in memory.
            args.OriginalTarget = null;
            args.CurrentTarget = null;
            Pool.Push(args);
        }
    }
}
