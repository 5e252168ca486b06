namespace Gloamcraft.Framework;

/// <summary>Raises events when something is dragged over its component and when it is dropped there.</summary>
public class DropTargetAddon : Addon<NComponent>
{
    public static readonly EventType DroppedOn = EventManager.CreateEventType("Draggable object dropped on DropTarget.");
    public static readonly EventType DragHoverTargetChanged = EventManager.CreateEventType("Drag hover target changed.");

    /// <summary>The component while something is dragged over it, otherwise null.</summary>
    private NComponent? lastDragHoveredNComponent;

    /// <summary>
    /// Returns whether the component may be dropped. The argument is the copy during the drag, and the source at the drop.
    /// </summary>
    protected virtual bool CanDropDraggableObject(NComponent? component) => true;

    protected override void EngineStart()
    {
        base.EngineStart();
        SafeSubscribe(MyComponent, DraggableAddon.DragDropped, OnDropped);
        SafeSubscribe(MyComponent, DraggableAddon.DragEnter, OnEnter);
        SafeSubscribe(MyComponent, DraggableAddon.DragExit, OnExit);
    }

    private static NComponent? CopyOf(NComponent source) => source.GetComponent<DraggableAddon>()?.DraggedObject.OrNull();

    private void OnEnter(EventArgs args)
    {
        var source = ((DragEnterEventArgs)args).SourceComponent;
        if (lastDragHoveredNComponent != null || !CanDropDraggableObject(CopyOf(source)))
            return;
        lastDragHoveredNComponent = MyComponent;
        Announce(MyComponent, source);
    }

    private void OnExit(EventArgs args)
    {
        // The event is also raised if the target would reject the component now.
        if (lastDragHoveredNComponent == null)
            return;
        lastDragHoveredNComponent = null;
        Announce(null, ((DragExitEventArgs)args).SourceComponent);
    }

    private void Announce(NComponent? hovered, NComponent source) => MyComponent.Dispatch(
        DragHoverTargetChanged, new DragHoverTargetChangedEventArgs(MyComponent, hovered, CopyOf(source), source));

    private void OnDropped(EventArgs args)
    {
        if (args is not DragDroppedEventArgs dropped)
            throw new ArgumentException("Incompatible event args.");
        if (!CanDropDraggableObject(dropped.SourceComponent))
            return;
        dropped.Consume();
        MyComponent.Dispatch(DroppedOn, new DroppedOnEventArgs(MyComponent, dropped.SourceComponent, dropped.DraggedComponent));
    }
}
