namespace Gloamcraft.Framework;

/// <summary>The common base of all drag events. They bubble and can be consumed.</summary>
public abstract class DraggingEventArgs(IEventDispatcher target, NComponent source) : EventArgs(target, true, true)
{
    /// <summary>The component that has the <see cref="DraggableAddon"/>.</summary>
    public NComponent SourceComponent { get; } = source;
}

public class DragHoverEventArgs(IEventDispatcher target, NComponent source) : DraggingEventArgs(target, source);

public class DragEnterEventArgs(IEventDispatcher target, NComponent source) : DraggingEventArgs(target, source);

public class DragExitEventArgs(IEventDispatcher target, NComponent source) : DraggingEventArgs(target, source);

public class DragEndedEventArgs(IEventDispatcher target, NComponent source) : DraggingEventArgs(target, source);

public class DragStartedEventArgs(IEventDispatcher target, NComponent source, NComponent dragged)
    : DraggingEventArgs(target, source)
{
    /// <summary>The copy that follows the pointer.</summary>
    public NComponent DraggedComponent { get; } = dragged;
}

public class DragDroppedEventArgs(IEventDispatcher target, NComponent source, NComponent dragged, Vector2 position)
    : DraggingEventArgs(target, source)
{
    public NComponent DraggedComponent { get; } = dragged;

    /// <summary>The position at which the pointer was released, measured from the top left corner.</summary>
    public Vector2 DragEndedPosition { get; } = position;
}

public class DroppedOnEventArgs(NComponent dropTarget, NComponent source, NComponent dragged)
    : DraggingEventArgs(dropTarget, source)
{
    public NComponent DropTarget { get; } = dropTarget;
    public NComponent DraggedComponent { get; } = dragged;
}

public class DragHoverTargetChangedEventArgs(IEventDispatcher target, NComponent? hovered, NComponent? dragged, NComponent source)
    : EventArgs(target, true, true)
{
    /// <summary>Null when the pointer has left the target.</summary>
    public NComponent? HoveredDropTarget { get; } = hovered;
    public NComponent? DraggedNComponent { get; } = dragged;
    public NComponent SourceNComponent { get; } = source;
}
