/*
 * Mirrors events between two content holders by subscribing the same handlers to both. Each
 * handler finds the opposite panel from the event's current target. It then either dispatches the
 * event there again, moves the content by the same offset, or stops the movement. While an event
 * is repeated, its handler is detached from the receiving panel, since the two would otherwise
 * keep answering each other.
 */
namespace Gloamcraft.Framework;

/// <summary>
/// Synchronises two scrolling panels. Drags, presses, scrolling, movements and animation starts on one panel are repeated on the
/// other.
/// </summary>
public class PanelsSyncAddon : Addon<NDraggableContentHolder>
{
    public enum SyncAxis
    {
        BothAxis = 0,
        HorizontalOnly = 1,
        VerticalOnly = 2,
    }

    [Authored(Required = true)] private NDraggableContentHolder? otherPanel;
    [Authored] private SyncAxis syncAxis;

    /// <summary>
    /// Keeps the delegates, because unsubscribing needs the same instances and a newly written
    /// lambda wouldn't match. PassOn finds its entry by position, so the order must agree with the
    /// indexes passed to it.
    /// </summary>
    private (EventType Type, GenericEventListener Handler)[] handlers = [];

    public NDraggableContentHolder? OtherPanel => otherPanel;

    protected override void EngineStart()
    {
        handlers =
        [
            (NDraggableContentHolder.OnDraggableContentMoved, OnMoved),
            (NDraggableContentHolder.OnDragFinished, args => PassOn(0, args)),
            (NDraggableContentHolder.DraggableContentHolderDragged, args => PassOn(1, args)),
            (NDraggableContentHolder.DraggableContentHolderPressed, args => PassOn(2, args)),
            (NDraggableContentHolder.DraggableContentHolderScrolled, args => PassOn(3, args)),
            (NDraggableContentHolder.AnimationStartedEvent, args => OtherThan(args).StopMoving()),
        ];
        foreach (var (type, handler) in handlers)
            MyComponent.Subscribe(type, handler);
        // The other panel must be assigned by now, as it is used without a check.
        foreach (var (type, handler) in handlers)
            otherPanel!.Subscribe(type, handler);
    }

    protected override void EngineDestroy()
    {
        foreach (var (type, handler) in handlers)
        {
            // Either panel may already be gone when this addon is destroyed, so each is checked
            // separately.
            if (MyComponentExists)
                MyComponent.Unsubscribe(type, handler);
            otherPanel.OrNull()?.Unsubscribe(type, handler);
        }

        base.EngineDestroy();
    }

    private NDraggableContentHolder OtherThan(EventArgs args) =>
        ReferenceEquals(args.CurrentTarget, MyComponent) ? otherPanel! : MyComponent;

    /// <summary>Repeats an event on the other panel. The index is that of the handler, not counting the first one.</summary>
    private void PassOn(int index, EventArgs args)
    {
        // Index 0 leads to entry 1, OnDragFinished, because entry 0 is OnMoved.
        var (type, handler) = handlers[index + 1];
        var target = OtherThan(args);
        // Unsubscribes during the call, so that the repeated event isn't sent back.
        target.Unsubscribe(type, handler);
        target.Dispatch(type, args);
        target.Subscribe(type, handler);
    }

    private void OnMoved(EventArgs args)
    {
        if (args is not NDraggableContentHolder.DraggableContentMovedArgs { Offset: var offset } || offset.SquaredLength <= 0f)
            return;
        var target = OtherThan(args);
        target.Unsubscribe(NDraggableContentHolder.OnDraggableContentMoved, OnMoved);
        // Only the offset is limited to the chosen axis: (5, -20) becomes (0, -20) with
        // VerticalOnly. Events repeated by PassOn ignore the axis.
        target.MoveContent(
            new Vector3(syncAxis == SyncAxis.VerticalOnly ? 0f : offset.x, syncAxis == SyncAxis.HorizontalOnly ? 0f : offset.y),
            NDraggableContentHolder.ContentMovementReason.NotUserInput);
        target.Subscribe(NDraggableContentHolder.OnDraggableContentMoved, OnMoved);
    }
}
